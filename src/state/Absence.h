// Tells what has changed for players who return after an hour or more. Each subsystem adds what the player knows when
// they leave, and compares it with what the servers say afterwards:
//
//     const Subscription leaving = Absence::Begins.Subscribe([](json::object &known) { known["keys"] = Game::Keys; });
//     … Absence::Ended.Subscribe([](const JsonPtr &known) { const int before = ToInt32(Node(known)["keys"]); … });
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"
#include <boost/json/object.hpp>

namespace Absence {

inline Event<json::object &> Begins; // the player leaves; the game may never run again
// A login without Ended, such as after a look at another app or a break of the line. The first one knows nothing.
inline Event<const JsonPtr &> WasShort;
// The same player has logged in again. Raised once for each absence, or again if the session ends before the player can
// have seen what has changed. `known` also has its beginning, "time", in Unix seconds.
inline Event<const JsonPtr &> Ended;
// The servers say how long ago the last login was. A device that doesn't know the player, such as a new phone, then
// raises Ended with nothing but the time.
void SetLastLogin(int daysAgo);

} // namespace Absence
