// Counts seconds and raises an event for each.
#pragma once
#include "platform/Routine.h"

class SimpleTimer {
  public:
    int Seconds = 0;
    Event<> Elapsed;

    void Start() {
        Stop();
        counting_.Start(ICount());
    }
    void Stop() { counting_.StopAll(); }

  private:
    Routine<> ICount() {
        for (;;) {
            ++Seconds;
            Elapsed();
            co_await ::Seconds(1);
        }
    }

    routine::Owner counting_;
};
