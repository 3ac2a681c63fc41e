// What a talent gives at one level, and what it will give at the next.
#pragma once
#include "commanders/Commander.h"
#include "ui/controls/ScrollList.h"

// Fills rows of the class BonusItem. Without a next level there is nothing to come.
void FillTalentBonuses(FilledRows &rows, const CommanderTalent::Level *now, const CommanderTalent::Level *next);

// The same of one level as lines of text.
QString DescribeTalent(const CommanderTalent::Level &level);
