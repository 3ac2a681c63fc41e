// Whom the player may attack.
#pragma once
#include "marches/MarchType.h"

namespace Game {
// Ten castle levels up or down. A refusal is measured.
bool CanAttackTargetBasedOnLevelLimit(int targetLevel, March::Type marchType);
} // namespace Game
