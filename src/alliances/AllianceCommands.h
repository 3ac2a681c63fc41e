// What the player asks of the own alliance and of others.
#pragma once
#include <QString>

namespace GameManager {

// The reply raises UpdateAllianceMembers. 0 stands for the player's own alliance and for no event.
void GetAllianceMembers(int allianceId, int eventId);

void JoinAlliance(const QString &acronym); // a pop-up tells what came of it

} // namespace GameManager
