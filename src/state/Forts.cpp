#include "state/Forts.h"

namespace Game {
FortsHandler Forts;
}

void FortLevelDetails::AttackRecommendedTroops::Read(Node json) {
    *this = {};
    Fields{json}("tier", Tier)("amount", Amount);
}

void FortLevelDetails::Read(Node json) {
    RecommendedTroops = {};
    AllianceGiftLevel = 0;
    Rewards.clear();
    Fields{json}("recommendedTroops",
                 RecommendedTroops)("allianceGift", AllianceGiftLevel)("staminaCost", StaminaCost)("rewards", Rewards);
    Fields{json["monument"]}("type", MonumentId);
}

void FortDetails::Read(Node json) {
    *this = {};
    Fields{json}("staminaCost", StaminaCost);
    for (const auto &[level, details] : json["levels"].Members()) Details[ConvertJson::KeyTo<int>(level)].Read(details);
}

const FortLevelDetails &FortDetails::GetLevelDetails(int level) const {
    static const FortLevelDetails none;
    const FortLevelDetails *found = Details.Find(level);
    return found ? *found : none;
}

void FortsHandler::Read(Node json) {
    forts.clear();
    for (const auto &[type, details] : json.Members()) forts[ConvertJson::KeyTo<int>(type)].Read(details);
}

const FortDetails &FortsHandler::GetDetails(int type) const {
    static const FortDetails none;
    const FortDetails *found = forts.Find(type);
    return found ? *found : none;
}
