// How long the device has slept since it was started, in seconds. FrameLoop::Now() stands still meanwhile.
#pragma once

namespace Device {
double SecondsAsleep();
}
