#include "core/ServerClock.h"
#include "platform/FrameLoop.h"
#include <set>

namespace Game {

TimeSpan m_TimeOffset{0};

DateTime ServerNow() { return FrameLoop::UtcNow() + m_TimeOffset; }
std::chrono::sys_days Today() { return std::chrono::floor<std::chrono::days>(ServerNow()); }
std::chrono::sys_days NextDay() { return Today() + std::chrono::days(1); }

static std::set<std::pair<DateTime, const Event<> *>> ends;

static FrameLoop::Pending next;

static void TellEnds() {
    while (!ends.empty() && ends.begin()->first <= ServerNow()) (*ends.extract(ends.begin()).value().second)();
    constexpr double late = 0.01;  // rather slightly late than too early
    constexpr double longest = 60; // the clock may be set meanwhile, or the device sleep
    next = ends.empty()
               ? FrameLoop::Pending()
               : FrameLoop::After(std::min(ToSeconds(ends.begin()->first - ServerNow()) + late, longest), TellEnds);
}

void TellAt(DateTime end, const Event<> &news) {
    if (end <= ServerNow()) return;
    ends.emplace(end, &news);
    next = FrameLoop::After(0, TellEnds); // deferred, because the caller may still be reading a list
}

void ForgetEnds() { ends.clear(); }

} // namespace Game
