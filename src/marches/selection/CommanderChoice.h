// The default commander of an army. The city's defender is only chosen if no other commander is at home.
#pragma once
#include <cstdint>

class Commander;

// The recruited commander at home with the highest level, then rarity, then bonuses for a fight. Null if all are away.
const Commander *FindFreeCommander();
// The one with the best bonus for gathering the resource, then for march speed, then for load. Of equals, the weakest.
const Commander *FindCommanderByGatheringBonuses(int resourceType);
bool IsFree(const Commander &commander);
