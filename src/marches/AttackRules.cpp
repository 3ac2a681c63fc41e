#include "marches/AttackRules.h"
#include "city/City.h"
#include "core/MetricsManager.h"

bool Game::CanAttackTargetBasedOnLevelLimit(int targetLevel, March::Type marchType) {
    const int userLevel = GetBuildingLevel(BuildingsTypes::CASTLE);
    if (targetLevel >= userLevel - 10 && targetLevel <= userLevel + 10) return true;
    MetricsManager::LogEvent("AttackLimit", {{"userLevel", QString::number(userLevel)},
                                             {"targetLevel", QString::number(targetLevel)},
                                             {"marchType", March::NameOf(marchType)}});
    return false;
}
