// Keeps the session and the open screens while the player leaves the game for a moment, for instance to pay. Hold one
// for as long as that may take.
#pragma once

class SessionLock {
  public:
    SessionLock() { ++locks_; }
    ~SessionLock() { --locks_; }
    SessionLock(const SessionLock &) = delete;
    SessionLock &operator=(const SessionLock &) = delete;

    static bool IsHeld() { return locks_ > 0; }

  private:
    static inline int locks_ = 0;
};
