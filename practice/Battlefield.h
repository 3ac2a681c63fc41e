// The battle of two alliances in the practice world: assets/practice/battlefield.json is its entry in the list of
// events. The player's alliance registers, is matched with the Ravens a minute later, and fights them for buildings in
// a separate kingdom.
#pragma once
#include "practice/Land.h"
#include "practice/World.h"

namespace practice {

class Server;
struct Fighter;

// Starts the stage "registration", "matchmaking", "preparation", "battle" or "claim", as if the earlier ones had taken
// place. False for any other name.
bool BeginBattleStage(Server &server, std::string_view stage);

void ScheduleBattles(Server &server); // for the login: from now on, one battle follows the other

json::object &BattleOf(World &world);
const json::object &BattleOf(const World &world);
std::vector<WonderPlace> BuildingsOf(const World &world); // on the battlefield
json::object FreeBuilding(GridPosition place, int type);  // one that nobody holds

// The cities on the battlefield, without the player's.
struct FighterPlace {
    GridPosition place;
    json::object castle;
};
std::vector<FighterPlace> FightersOf(const World &world);
std::vector<GridPosition> WagonsOf(const World &world);

// Hands a wonder or a battlefield building to the player or ally who has won the fight for it.
void TakeBuilding(Server &server, GridPosition place, const json::object &victor);
// A move on the battlefield takes one of the alliance's teleports; false if there is none. Others are free, but one
// away from the battlefield ends the battle for the player.
bool SpendAllianceTeleport(Server &server, GridPosition destination);
void AddBattlePoints(Server &server, int points); // the player's own, not the alliance's
void RewardWounds(Server &server, const std::vector<Fighter> &own, const std::vector<Fighter> &opponents);
void DescribeFighters(Server &server, json::array &members); // adds their registration and available times

void LeaveBattle(Server &server); // when the player leaves the alliance: the next battle begins

// The battle has three prize tracks: the player's, the alliance's, and one for taking part. The best ten players win
// one more prize.
json::object ClaimBattlePrize(Server &server, Node body);
json::object ClaimParticipation(Server &server);
json::object ClaimPrizeOfPlace(Server &server);

} // namespace practice
