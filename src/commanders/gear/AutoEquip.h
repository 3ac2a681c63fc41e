// Chooses the best equipment and skills for a purpose.
#pragma once
#include "commanders/Commander.h"
#include "commanders/CommanderItem.h"

namespace AutoEquip {

// Chooses a piece for each unlocked slot and returns the slots, by the pieces' item ids. With fromOthers, also
// considers what other commanders wear if they are at home.
OrderedMap<int, int> ChooseEquipment(const Commander &commander, const CommanderPurpose &purpose, bool fromOthers);
// Distributes the points. Returns the raised skills with their new levels.
Commander::Levels ChooseSkills(const Commander &commander, const CommanderPurpose &purpose,
                               const Commander::Levels &levels, int points);

// One that this version has no text for is named after its main bonus or its first skill.
QString NameOf(const CommanderPurpose &purpose);

} // namespace AutoEquip
