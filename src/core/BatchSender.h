// Sends the player's changes in batches: one second after the last change, but not before the previous batch is
// answered, and immediately when the session is about to end.
//
//     static BatchSender sending(ISendChanges);
//     sending.Changed();
//
// Keep it with the data that changes, not in the window that shows the data.
#pragma once
#include "core/ChangeEvents.h"
#include "platform/Routine.h"

class BatchSender {
  public:
    explicit BatchSender(std::function<Routine<>()> send) : send_(std::move(send)) {}
    BatchSender(const BatchSender &) = delete;

    void Changed() {
        later_ = FrameLoop::After(1, [this] { sending_.IsIdle() ? sending_.Start(send_()) : Changed(); });
    }
    bool IsWaiting() const { return later_.IsWaiting(); }
    void SendNow() { // sends pending changes, if any, before a command that depends on them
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
