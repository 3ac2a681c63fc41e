// The player's troops by location, and the tavern's chests.
#pragma once
#include "platform/Event.h"
#include "platform/Observable.h"
#include "research/Research.h"
#include "research/TroopsData.h"
#include <array>

// A chest that can be opened for free several times a day, with a waiting time in between.
struct TavernChestState {
    DateTime AvailableDate;
    int OpenedCount = 0, DailyCount = 0;
    bool IsAvailableFree() const;
};

class TavernState {
  public:
    enum class ChestKind { Secret = 1, Mystery = 2 };

    std::array<std::optional<TavernChestState>, 3> Chests; // by kind
    static inline Event<> OnRefresh;                       // one of them has changed

    void Read(Node crates);
    void UpdateChest(Node crate);
};

struct TroopComparisonData {
    int TroopType;
    std::vector<int> AgainstIds;
};

// The player's injured and imprisoned troops, and the kill counters. Each session begins with a new record.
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

extern ::TavernState TavernState;

void ResetResearch();

} // namespace Game
