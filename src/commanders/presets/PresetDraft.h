// The preset that the player is filling. There is one at a time; the saved one of its slot stays as it is until the
// draft is saved in its place.
#pragma once
#include "commanders/Commander.h"

namespace PresetDraft {

// The commander's draft of that slot; begun from the saved preset, or empty, when there is none yet.
Commander::Preset &Edit(Commander &commander, int slot);
QString DefaultName(int slot);

// Another piece in that place goes.
void Equip(Commander::Preset &preset, int itemId, int slotId);
bool IsWorthSaving(const Commander::Preset &preset);
// All places that are open are filled, and all points spent.
bool IsComplete(const Commander::Preset &preset, const Commander &commander);
int AvailableSkillPoints(const Commander::Preset &preset, const Commander &commander);

} // namespace PresetDraft
