// What the player can do with armies. A refusal is told, and everything else comes by pushes. What may go wrong
// beforehand is asked in MilitaryManager.h.
#pragma once
#include "marches/MarchType.h"
#include "platform/Json.h"
#include "platform/Routine.h"
#include <QPoint>

class Item;
class WorldTile;
namespace March {
struct Plan;
}

namespace GameManager {

// Places are of the world's grid, durations seconds. Those who wait learn whether the army has set out.
Routine<bool> StartMarch(const March::Plan &plan);
Routine<bool> StartRally(const March::Plan &plan);
Routine<bool> StartTradeMarch(QPoint coordFinished, double duration, json::object resources); // amounts by type
void StartScout(QPoint place);
void CancelRally();                                                                           // the player's own

// Home again: a march by an item, owned or bought at once, what gathers for nothing.
void StartMarchRecall(const Item &itemMarchRecall, std::uint64_t marchId, bool getAndUse, bool isAllianceMarch);
void StartGatheringRecall(std::uint64_t gatheringId);
void RecallAllianceGather();                           // the player's part of it
void RecallReinforcements(int playerId, int wonderId); // wonder 0: they stand in that player's city

// Sends allies home. Wonder 0 means the player's own city.
void SendReinforcementsHome(int wonderId); // all of them; asks first
Routine<> ISendReinforcementsHome(int wonderId);
void ReleaseReinforcingMember(int memberId, int wonderId);
void ReleaseRallyMember(int memberId); // of the player's rally

// Opens the choice of troops, or says why no army can leave.
void ShowSelectMarchTroopsWindowUIButton(March::Type type, const WorldTile &target,
                                         bool isResourceCenterGather = false);
void ShowSelectMarchForMonumentGathering(const WorldTile &monument, int neededLoad, std::int64_t end); // Unix seconds

} // namespace GameManager
