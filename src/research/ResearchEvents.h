// Events for changes in the university, barracks, hospital and prison camp. core/ChangeEvents.h describes how to use
// them.
#pragma once
#include "platform/Event.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateResearchTree, UpdateInjuredTroops, UpdateHealTroopsTimer, UpdateImprisonedTroops,
    UpdateLiberatedTroopsTimer, OnUpdateBarracksWindow;
CHANGE_EVENT Event<std::uint32_t> OnUpdatePrisonCampTroops, OnUpdatePrisonCampCapacity;
CHANGE_EVENT Event<std::uint32_t, bool> OnUpdateHospitalTroops; // number of wounded troops; true for the field hospital

// Not in use: never raised, or without subscribers.
CHANGE_EVENT Event<> OnUpdatePrisonCampWindow;

} // namespace GameManager

#undef CHANGE_EVENT
