// Exists while the player may have to leave the game for a moment, for instance to pay. On return, the session and the
// open screens are kept, whichever screen started the errand.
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
