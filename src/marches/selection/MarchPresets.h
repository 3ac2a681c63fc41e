// Troop selections saved by the player, one per slot. Research unlocks more slots.
#pragma once
#include "marches/OwnMarches.h"

namespace MarchPresets {

inline constexpr int Slots = 10; // numbered from 1
int Unlocked();
const MarchPreset *Find(int slot); // null for an empty slot

} // namespace MarchPresets

namespace GameManager {

void SaveMarchPreset(int slot, const QString &name, json::object troops, std::uint32_t commanderId);
void AskToResetMarchPreset(int slot); // uses up an item

} // namespace GameManager
