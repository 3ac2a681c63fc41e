// The preset that the player is filling. There is one at a time; the saved one of its slot stays as it is until the
// draft is saved in its place. What is half filled when the session ends is there again in the next one.
#pragma once
#include "commanders/Commander.h"

struct CommanderExtraItemSlot;

namespace PresetDraft {

// The commander's draft of that slot; begun from the saved preset, or empty, when there is none yet.
Commander::Preset &Edit(Commander &commander, int slot);
QString DefaultName(int slot);

// What is saved stays until the preset is reset, which takes an item: neither such a piece nor its place can be
// changed.
bool IsFixed(const Commander &commander, int slot, int itemId, int slotId);
bool IsFixed(const Commander &commander, int slot, const CommanderExtraItemSlot &place);
void TellFixed();

// Another piece in that place goes.
void Equip(Commander::Preset &preset, int itemId, int slotId);
bool IsWorthSaving(const Commander::Preset &preset);
// All places that are open are filled, and all points spent.
bool IsComplete(const Commander::Preset &preset, const Commander &commander);
int AvailableSkillPoints(const Commander::Preset &preset, const Commander &commander);

} // namespace PresetDraft
