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
    Fields{json}("staminaCost", StaminaCost)("levels", Details);
}

const FortLevelDetails &FortDetails::GetLevelDetails(int level) const {
    static const FortLevelDetails none;
    const FortLevelDetails *found = Details.Find(level);
    return found ? *found : none;
}

void FortsHandler::Read(Node json) { Fields::ReadInto(json, forts); }

const FortDetails &FortsHandler::GetDetails(int type) const {
    static const FortDetails none;
    const FortDetails *found = forts.Find(type);
    return found ? *found : none;
}
