// News of attacks on the player's city and troops while they were away.
#pragma once
#include "city/scene/CityNews.h"
#include "platform/Routine.h"

namespace Reports {

// What the unread reports say about attacks since then: what the city has lost, or else the worst defeat of troops
// elsewhere, or that the walls have held. So nobody is told of what they have read on another device. If the city has
// fallen, it burns.
Routine<std::optional<CityNews>> FindAttack(DateTime since);

// The player knows of the reports until then, unless nobody has touched the game for a minute. After a short absence, a
// notice tells of later attacks.
void CountAsKnown(DateTime newest);

// If nobody has touched the game for a minute, the notice of an attack comes again at the next touch or login, or one
// for all attacks since then.
void RepeatIfUnseen();

} // namespace Reports
