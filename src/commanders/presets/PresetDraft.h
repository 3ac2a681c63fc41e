// The preset that the player is editing. A commander has at most one draft. The saved preset of its slot stays
// unchanged until the draft replaces it. A draft that is unsaved when the session ends is restored in the next one.
#pragma once
#include "commanders/Commander.h"

struct CommanderExtraItemSlot;

namespace PresetDraft {

// The commander's draft of that slot. If there is none, starts one from the saved preset, or an empty one.
Commander::Preset &Edit(Commander &commander, int slot);
QString DefaultName(int slot);

// Saved pieces and their slots can't be changed until the preset is reset, which costs an item.
bool IsFixed(const Commander &commander, int slot, int itemId, int slotId);
bool IsFixed(const Commander &commander, int slot, const CommanderExtraItemSlot &place);
void ShowFixedNotice();

// Replaces another piece in that slot.
void Equip(Commander::Preset &preset, int itemId, int slotId);
bool IsWorthSaving(const Commander::Preset &preset);
// Ends a draft that isn't worth saving, since it would keep the player from editing other presets.
void DropIfEmpty(Commander &commander);
// All unlocked slots are filled, and all points spent.
bool IsComplete(const Commander::Preset &preset, const Commander &commander);
int AvailableSkillPoints(const Commander::Preset &preset, const Commander &commander);

} // namespace PresetDraft
