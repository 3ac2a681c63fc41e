#include "platform/DeviceSleep.h"
#include "platform/FrameLoop.h"
#include <ctime>

static double Read(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

double Device::SecondsAsleep() { return Read(CLOCK_BOOTTIME) - Read(CLOCK_MONOTONIC); }

DateTime Device::StartTime() { return FrameLoop::UtcNow() - FromSeconds(FrameLoop::Now() + SecondsAsleep()); }
