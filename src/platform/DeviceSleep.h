// Clocks that go on while the device sleeps. FrameLoop::Now() stands still meanwhile.
#pragma once
#include "platform/Time.h"

namespace Device {
double Uptime();                  // seconds since the device was started
inline double simulatedSleep = 0; // in tests, which move FrameLoop's clock, too
DateTime StartTime();             // by the device's clock: changes only when that is set
} // namespace Device
