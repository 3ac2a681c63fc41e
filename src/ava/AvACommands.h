// The player's commands for the battle of two alliances. Their results are reported to the player; changes that concern
// others come back as pushes.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"
#include "state/Positions.h"

namespace Game {

// Edit the members chosen for the battle (Game::RegisteredUsers).
void RegisterUserToAvA(int userId, std::int64_t power); // these two raise OnUpdateAvAMembers
void UnRegisterUserFromAva(int userId, std::int64_t power);
void AddRegisteredMember(int userId, std::int64_t power); // for members already registered at the servers

// These return whether the servers have agreed.
Routine<bool> RegisterToAvA(std::uint32_t slot, int allianceId); // with allianceId 0, changes the registration
Routine<bool> UnregisterFromAvA();
Routine<bool> SetAvATimeSlot(std::uint32_t slot);

// Move the player's city to the battlefield or back home, then raise OnUpdateAvABattlefieldButton, even after a
// failure.
void EnterBattlefield();
void LeaveBattlefield(int eventId); // of this battle, or the current one for 0; there is no way back

// Why the player can't teleport to that place on the battlefield now: title and text, empty if possible.
std::pair<QString, QString> BattlefieldTeleportRefusal(GridPosition place);

void CheckAvAKingdomPass(); // updates the pass that is valid while the player is on the battlefield

} // namespace Game

namespace GameManager {
// Sets whether the player is available at that time.
Routine<bool> SetUserAvailableSlot(std::uint32_t slot, bool isDeleted);
Routine<Response> ClaimParticipationPrize(int eventId, int prizeId); // and shows its contents

// The score, and who has won the most points for the alliance.
void ShowBattleOutcome(int eventId);
// For players who return: the ids of battles that were undecided when they left, and the victory in one of them.
json::value UndecidedBattles();
void CelebrateMissedVictory(Node id);
} // namespace GameManager
