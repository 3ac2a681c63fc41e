// Events for changes in the university, barracks, hospital and prison camp. core/ChangeEvents.h describes how to use
// them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

inline Event<> UpdateResearchTree, UpdateInjuredTroops, UpdateHealTroopsTimer, UpdateImprisonedTroops,
    UpdateLiberatedTroopsTimer, OnUpdateBarracksWindow;
inline Event<std::uint32_t> OnUpdatePrisonCampTroops, OnUpdatePrisonCampCapacity;
inline Event<std::uint32_t, bool> OnUpdateHospitalTroops; // number of wounded troops; true for the field hospital

// Not in use: never raised, or without subscribers.
inline Event<> OnUpdatePrisonCampWindow;

} // namespace GameManager
