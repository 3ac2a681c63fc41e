// What the player asks of the battle of two alliances. What comes of a command is told to the player; what it changes
// for others comes back by pushes.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"

namespace Game {

// Who has been chosen for the battle, in Game::RegisteredUsers.
void RegisterUserToAvA(int userId, std::int64_t power); // these two raise OnUpdateAvAMembers
void UnRegisterUserFromAva(int userId, std::int64_t power);
void AddRegisteredMember(int userId, std::int64_t power); // one whom the servers know already

// With the members above. Without the alliance's id the registration that there is changes.
void RegisterToAvA(std::uint32_t slot, int allianceId);
void UnregisterFromAvA();
void SetAvATimeSlot(std::uint32_t slot);

// The player's city goes to the battlefield, or back home. Raises OnUpdateAvABattlefieldButton when that has failed.
void EnterBattlefield();
void LeaveBattlefield();

void CheckAvAKingdomPass(); // that lasts as long as the player is on the battlefield

} // namespace Game

namespace GameManager {
// That the player could fight at that time, or no longer.
Routine<bool> SetUserAvailableSlot(std::uint32_t slot, bool isDeleted);
Routine<Response> ClaimParticipationPrize(int prizeId); // and tells what was in it
} // namespace GameManager
