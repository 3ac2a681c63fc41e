// The events by which university, barracks, hospital and prison camp tell of changes.
// core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateResearchTree, UpdateInjuredTroops, UpdateHealTroopsTimer, UpdateImprisonedTroops,
    UpdateLiberatedTroopsTimer, OnUpdateBarracksWindow;
CHANGE_EVENT Event<std::uint32_t> OnUpdatePrisonCampTroops, OnUpdatePrisonCampCapacity;
CHANGE_EVENT Event<std::uint32_t, bool> OnUpdateHospitalTroops; // who lies there; true in the field hospital

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<> OnUpdatePrisonCampWindow;

} // namespace GameManager

#undef CHANGE_EVENT
