// The player leaves the game for a moment, to pay or the like. While an errand lasts, whoever comes back finds the same
// session and the same screens, wherever it was begun.
#pragma once

class Errand {
  public:
    Errand() { ++running_; }
    ~Errand() { --running_; }
    Errand(const Errand &) = delete;
    Errand &operator=(const Errand &) = delete;

    static bool IsRunning() { return running_ > 0; }

  private:
    static inline int running_ = 0;
};
