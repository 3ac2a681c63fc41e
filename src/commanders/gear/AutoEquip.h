// The best that the player has for a purpose.
#pragma once
#include "commanders/Commander.h"
#include "commanders/CommanderItem.h"

namespace AutoEquip {

// Slots by piece, for each place that is open. What others wear counts only if it may be taken, and then only while its
// wearer is at home.
OrderedMap<int, int> ChooseEquipment(const Commander &commander, const CommanderPurpose &purpose, bool fromOthers);
// The skills that so many points raise, with their new levels.
Commander::Levels ChooseSkills(const Commander &commander, const CommanderPurpose &purpose,
                               const Commander::Levels &levels, int points);

QString NameOf(const CommanderPurpose &purpose);

} // namespace AutoEquip
