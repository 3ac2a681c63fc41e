// Selections of troops that the player has saved, each in a slot of its own. Research opens more slots.
#pragma once
#include "marches/OwnMarches.h"

namespace MarchPresets {

inline constexpr int Slots = 10; // that there are, from 1
int Unlocked();
int Shown(); // the unlocked ones, and the next that research opens
const MarchPreset *Find(int slot); // none for an empty slot

} // namespace MarchPresets

namespace GameManager {

void SaveMarchPreset(int slot, const QString &name, json::object troops, std::uint32_t commanderId);
void AskToResetMarchPreset(int slot); // which takes an item

} // namespace GameManager
