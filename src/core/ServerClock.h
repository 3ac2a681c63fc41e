// The time that the servers keep. Everything that they date is compared with it, never with the device's own clock.
#pragma once
#include "platform/Time.h"

namespace Game {

extern TimeSpan m_TimeOffset; // add it to the device's UTC clock for the servers' time

DateTime ServerNow();

} // namespace Game
