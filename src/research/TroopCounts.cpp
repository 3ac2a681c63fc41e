#include "research/TroopCounts.h"
#include "marches/OwnMarches.h"
#include "research/PlayerTroops.h"
#include "research/Troop.h"

namespace Game {

using namespace TroopTypes;

std::int64_t CalculateTotalTroops(std::uint32_t tier, std::uint32_t type, bool inBarracks) {
    std::int64_t total = UserTroops.Value().Count(tier, type);
    if (inBarracks) return total;
    total += Army.m_UserInjuredTroops.Count(tier, type);
    for (const auto &march : Marches.Armies) total += march.Troops.Count(tier, type);
    for (const auto &gathering : Marches.Gatherings) total += gathering.Troops.Count(tier, type);
    return total;
}

std::int64_t CalculateTotalTroops(bool inBarracks) {
    std::int64_t total = 0;
    for (int tier = 1; tier <= MaxTroopsTierLevel; ++tier)
        for (const std::uint32_t type : {INFANTRY, RANGED, CAVALRY, SIEGE})
            total += CalculateTotalTroops(static_cast<std::uint32_t>(tier), type, inBarracks);
    return total;
}

} // namespace Game
