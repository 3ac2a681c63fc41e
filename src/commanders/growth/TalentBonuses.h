// What a talent gives at one level, and what the next level adds.
#pragma once
#include "commanders/Commander.h"
#include "ui/controls/ScrollList.h"

// Fills rows of the class BonusItem. `next` may be null.
void FillTalentBonuses(FilledRows &rows, const CommanderTalent::Level *now, const CommanderTalent::Level *next);

// The same for one level, as lines of text.
QString DescribeTalent(const CommanderTalent::Level &level);
