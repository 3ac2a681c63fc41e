#include "core/ServerClock.h"
#include "platform/FrameLoop.h"
#include <set>

namespace Game {

TimeSpan m_TimeOffset{0};

DateTime ServerNow() { return FrameLoop::UtcNow() + m_TimeOffset; }
std::chrono::sys_days Today() { return std::chrono::floor<std::chrono::days>(ServerNow()); }
std::chrono::sys_days NextDay() { return Today() + std::chrono::days(1); }

static std::set<std::pair<DateTime, const Event<> *>> scheduled;

static FrameLoop::Pending next;

static void RaiseDueEvents() {
    while (!scheduled.empty() && scheduled.begin()->first <= ServerNow())
        (*scheduled.extract(scheduled.begin()).value().second)();
    constexpr double late = 0.01;  // rather slightly late than too early
    constexpr double longest = 60; // the clock may be set meanwhile, or the device sleep
    next = scheduled.empty()
               ? FrameLoop::Pending()
               : FrameLoop::After(std::min(ToSeconds(scheduled.begin()->first - ServerNow()) + late, longest),
                                  RaiseDueEvents);
}

void ScheduleEvent(DateTime time, const Event<> &event) {
    if (time <= ServerNow()) return;
    scheduled.emplace(time, &event);
    next = FrameLoop::After(0, RaiseDueEvents); // deferred, because the caller may still be reading a list
}

void CancelScheduledEvents() { scheduled.clear(); }

} // namespace Game
