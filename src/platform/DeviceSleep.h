// How long the device has slept since it was started, in seconds. FrameLoop::Now() stands still meanwhile.
#pragma once
#include "platform/Time.h"

namespace Device {
double SecondsAsleep();
DateTime StartTime(); // by the device's clock: changes only when that is set
} // namespace Device
