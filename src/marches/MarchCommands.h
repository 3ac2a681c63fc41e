// Commands for the player's armies. They report refusals to the player; all else arrives as pushes. For checks and
// confirmations beforehand, see MilitaryManager.h.
#pragma once
#include "marches/MarchType.h"
#include "platform/Routine.h"
#include "state/Positions.h"

class Item;
class WorldTile;
namespace March {
struct Plan;
}

namespace GameManager {

// Durations are seconds. The routines return whether the army has set out.
Routine<bool> StartMarch(const March::Plan &plan);
Routine<bool> StartRally(const March::Plan &plan);
Routine<bool> StartTradeMarch(GridPosition coordFinished, double duration, json::object resources); // amounts by type
Routine<bool> StartScout(GridPosition place);
void CancelRally(); // the player's own; asks first

// Call armies back: marches with an item, which getAndUse buys first; gatherings for free.
void StartMarchRecall(const Item &itemMarchRecall, std::uint64_t marchId, bool getAndUse, bool isAllianceMarch);
void StartGatheringRecall(std::uint64_t gatheringId);
void RecallAllianceGather();                           // only the player's own troops
void RecallReinforcements(int playerId, int wonderId); // wonderId 0: from that player's city

// Send allies' troops home. wonderId 0 is the player's own city.
void SendReinforcementsHome(int wonderId); // all of them; asks first
Routine<> ISendReinforcementsHome(int wonderId);
void ReleaseReinforcingMember(int memberId, int wonderId);
void ReleaseRallyMember(int memberId); // of the player's rally

// Opens the selection of troops, or tells why no army can leave.
void ShowSelectMarchTroopsWindowUIButton(March::Type type, const WorldTile &target,
                                         bool isResourceCenterGather = false);
void ShowSelectMarchForMonumentGathering(const WorldTile &monument, int neededLoad, std::int64_t end); // Unix seconds

} // namespace GameManager
