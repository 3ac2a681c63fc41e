// The battle of two alliances in the sample world: assets/practice/battlefield.json is its entry in the list of events.
// The player's alliance registers, meets the Ravens a minute later and fights them for buildings, in a kingdom of its
// own.
#pragma once
#include "practice/Land.h"
#include "practice/World.h"

namespace practice {

class Server;
struct Fighter;

// "registration", "matchmaking", "preparation", "battle" or "claim" begins now, as if all before it had happened. False
// for any other word.
bool BeginBattleStage(Server &server, std::string_view stage);

json::object &BattleOf(World &world);
const json::object &BattleOf(const World &world);
std::vector<WonderPlace> BuildingsOf(const World &world); // on the battlefield
json::object FreeBuilding(QPoint place, int type);        // that nobody holds

// Those who are there: their cities, beside the player's.
struct FighterPlace {
    QPoint place;
    json::object castle;
};
std::vector<FighterPlace> FightersOf(const World &world);
std::vector<QPoint> WagonsOf(const World &world);

// The player, or an ally, has won the fight for a wonder or a building of the battlefield.
void TakeBuilding(Server &server, QPoint place, const json::object &victor);
void GainPoints(Server &server, int points); // the player, and so the alliance
void RewardWounds(Server &server, const std::vector<Fighter> &own, const std::vector<Fighter> &opponents);
void DescribeFighters(Server &server, json::array &members); // who is registered, and who has time

// Its prizes lie on tracks of their own: the player's, the alliance's, and one for having taken part.
json::object ClaimBattlePrize(Server &server, Node body);
json::object ClaimParticipation(Server &server);

} // namespace practice
