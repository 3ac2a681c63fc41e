// The time that the servers keep. Everything that they date is compared with it, never with the device's own clock.
#pragma once
#include "platform/Event.h"
#include "platform/Time.h"

namespace Game {

extern TimeSpan m_TimeOffset; // add it to the device's UTC clock for the servers' time
extern Event<> ClockSet;      // there is another offset: ends that were reckoned before are wrong

DateTime ServerNow();
std::chrono::sys_days Today();
std::chrono::sys_days NextDay(); // begins for all players at once, with new tasks, goods and chances

// Raises the news once that moment has come. Who reads when something ends asks for it, so that whoever shows the thing
// need not watch the time. A moment that has passed tells nobody.
void TellAt(DateTime end, const Event<> &news);
void ForgetEnds(); // a new session reads them anew

} // namespace Game
