// Sends what the player has changed: a second after the last change, and at once when the session is about to end.
//
//     static Soon sending(SendChanges);
//     sending.Changed();
//
// It belongs to what is changed, not to the window that shows it.
#pragma once
#include "core/ChangeEvents.h"
#include "platform/FrameLoop.h"

class Soon {
  public:
    explicit Soon(std::function<void()> send) : send_(std::move(send)) {}
    Soon(const Soon &) = delete;

    void Changed() { later_ = FrameLoop::After(1, send_); }
    bool IsWaiting() const { return later_.IsWaiting(); }

  private:
    std::function<void()> send_;
    FrameLoop::Pending later_;
    Subscription end_ = GameManager::BeforeSessionEnds.Subscribe([this] {
        if (!IsWaiting()) return;
        later_.Cancel();
        send_();
    });
};
