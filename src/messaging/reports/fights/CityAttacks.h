// News of attacks on the player's city and troops while they were away.
#pragma once
#include "platform/Json.h"
#include "platform/Time.h"
#include "state/Absence.h"

namespace Reports {

// For players who return: the time of the newest report that they knew of, and what the unread ones after it say about
// attacks. A notice tells of all. A sign above the city tells what the city has lost, or else the worst defeat of
// troops elsewhere, or that the walls have held. If the city has fallen, it burns.
json::value KnownUntil();
void NotifyOfAttacks(Node knownUntil);
void PutUpAttacks(Node knownUntil);

// The player knows of the reports until then once no notice shares this object any more, unless nobody has touched the
// game for a minute.
Absence::Unseen KnownOnceSeen(DateTime newest);

// If nobody has touched the game for a minute, the notice of an attack comes again at the next touch or login, or one
// for all attacks since then.
void RepeatIfUnseen();

} // namespace Reports
