// The player's troops by location, and the kill counters.
#pragma once
#include "platform/Observable.h"
#include "research/Research.h"
#include "research/TroopsData.h"

struct TroopComparisonData {
    int TroopType;
    std::vector<int> AgainstIds;
};

// The player's injured and imprisoned troops, and the kill counters. Changes raise UpdateInjuredTroops,
// UpdateImprisonedTroops, or OnRefreshUser for the counters. Each session begins with a new record.
struct PlayerArmy {
    TroopsData m_UserInjuredTroops, UserAvAInjuredTroops, UserImprisonedTroops;
    std::int64_t m_TotalTroopsKilled = 0, m_TotalMonstersKilled = 0;
};

namespace Game {

extern Observable<TroopsData> UserTroops; // in the city
extern PlayerArmy Army;
void SetKillCounters(Node json); // as the servers send them
extern const std::vector<TroopComparisonData> TroopStrongAgainst, TroopWeakAgainst;

inline int CalculateInjuredTroops(std::uint32_t tier, std::uint32_t type) {
    return Army.m_UserInjuredTroops.Count(tier, type);
}
inline int CalculateAvAInjuredTroops(std::uint32_t tier, std::uint32_t type) {
    return Army.UserAvAInjuredTroops.Count(tier, type);
}
inline int CalculateImprisonedTroops(std::uint32_t tier, std::uint32_t type) {
    return Army.UserImprisonedTroops.Count(tier, type);
}

void ResetResearch();

} // namespace Game
