// Sends what the player has changed: a second after the last change, once the change before has its answer, and at once
// when the session is about to end.
//
//     static Soon sending(ISendChanges);
//     sending.Changed();
//
// It belongs to what is changed, not to the window that shows it.
#pragma once
#include "core/ChangeEvents.h"
#include "platform/Routine.h"

class Soon {
  public:
    explicit Soon(std::function<Routine<>()> send) : send_(std::move(send)) {}
    Soon(const Soon &) = delete;

    void Changed() {
        later_ = FrameLoop::After(1, [this] { sending_.IsIdle() ? sending_.Start(send_()) : Changed(); });
    }
    bool IsWaiting() const { return later_.IsWaiting(); }
    void SendNow() { // what has been changed, if anything: something else that is sent rests on it
        if (!IsWaiting()) return;
        later_.Cancel();
        sending_.Start(send_());
    }

  private:
    std::function<Routine<>()> send_;
    FrameLoop::Pending later_;
    routine::Owner sending_;
    Subscription end_ = GameManager::BeforeSessionEnds.Subscribe([this] { SendNow(); });
};
