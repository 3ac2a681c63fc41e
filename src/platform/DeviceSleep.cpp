#include "platform/DeviceSleep.h"
#include "platform/FrameLoop.h"
#include <cmath>
#include <ctime>

static double Read(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// Rounded, as a moment passes between the two readings.
double Device::Uptime() {
    return FrameLoop::Now() + std::round(Read(CLOCK_BOOTTIME) - Read(CLOCK_MONOTONIC)) + simulatedSleep;
}

DateTime Device::StartTime() { return FrameLoop::UtcNow() - FromSeconds(Uptime()); }
