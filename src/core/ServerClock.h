// The servers' time. Compare all dates from the servers with it, never with the device's own clock.
#pragma once
#include "platform/Event.h"
#include "platform/Time.h"

namespace Game {

extern TimeSpan m_TimeOffset; // server time minus the device's UTC time
inline Event<> ClockSet;      // the offset has changed, so end times calculated before are wrong

DateTime ServerNow();
std::chrono::sys_days Today();
std::chrono::sys_days NextDay(); // starts for all players at the same time, with new tasks, goods and chances

// Raises the event at the given time. Called when an end time is read from the servers, so that views only need to
// subscribe instead of watching the clock. Does nothing if the time has passed.
void ScheduleEvent(DateTime time, const Event<> &event);
void CancelScheduledEvents(); // a new session schedules its own

} // namespace Game
