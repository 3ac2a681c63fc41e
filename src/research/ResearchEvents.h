// Events for changes in the university, barracks, hospital and prison camp. core/ChangeEvents.h describes how to use
// them.
#pragma once
#include "platform/Event.h"

namespace GameManager {

inline Event<> UpdateResearchTree;                                // Game::m_Researches
inline Event<> UpdateInjuredTroops, UpdateImprisonedTroops;       // Game::Army
inline Event<> UpdateHealTroopsTimer, UpdateLiberatedTroopsTimer; // Game::Jobs
inline Event<> OnUpdateBarracksWindow;                            // a training has begun
// What the prison camp's window shows: all prisoners, and the chosen ones.
inline Event<std::uint32_t> OnUpdatePrisonCampTroops, OnUpdatePrisonCampCapacity;
inline Event<std::uint32_t, bool> OnUpdateHospitalTroops; // number of wounded troops; true for the field hospital

// Not in use: never raised, or without subscribers.
inline Event<> OnUpdatePrisonCampWindow;

} // namespace GameManager
