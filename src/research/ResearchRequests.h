// Requests of the university, barracks, hospital and prison camp.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

inline constexpr Operation Research("city.researchHandler.start", Digits<int>("researchType"), Digits<int>("level"));
Routine<Response> InstantResearch(int researchId, int level, int realTime, int gold);

// With a goldCost, the troops are ready at once. upgradeFrom is the tier of the troops to upgrade, 0 for new troops.
Routine<Response> Train(uint tier, uint type, uint amount, uint goldCost = 0, uint upgradeFrom = 0);

// Troops by tier and type, their numbers as texts: {"1":{"2":"30"}}.
inline constexpr Operation StartHeal("city.cityHandler.startHeal", JsonText("troops"), Flag("instant"));
inline constexpr Operation StartLiberate("city.cityHandler.startLiberate", JsonText("troops"), Flag("instant"));

} // namespace RequestManager
