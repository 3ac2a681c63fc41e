#include "marches/AttackRules.h"
#include "city/City.h"
#include "net/RequestManager.h"

bool Game::CanAttackTargetBasedOnLevelLimit(int targetLevel, March::Type marchType) {
    const int userLevel = GetBuildingLevel(BuildingsTypes::CASTLE);
    if (targetLevel >= userLevel - 10 && targetLevel <= userLevel + 10) return true;
    RequestManager::LogMetric(
        "AttackLimit",
        {{"userLevel", userLevel}, {"targetLevel", targetLevel}, {"marchType", March::NameOf(marchType)}});
    return false;
}
