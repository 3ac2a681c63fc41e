// Who leads an army unless the player says otherwise: the city's defender only when nobody else is at home.
#pragma once
#include <cstdint>

class Commander;

// At home and recruited; the highest level first, then the rarest. None when all are away.
const Commander *FindFreeCommander();
// Who gathers most of the resource, then who is back soonest, then whose troops carry most.
const Commander *FindCommanderByGatheringBonuses(int resourceType);
bool IsFree(const Commander &commander);
