// The default commander of an army. The city's defender is only chosen if no other commander is at home.
#pragma once
#include <cstdint>

class Commander;

// The recruited commander at home with the highest level, then the highest rarity. Null if all are away.
const Commander *FindFreeCommander();
// The one with the highest bonus for gathering the resource, then for the march's speed, then for the troops' load.
const Commander *FindCommanderByGatheringBonuses(int resourceType);
bool IsFree(const Commander &commander);
