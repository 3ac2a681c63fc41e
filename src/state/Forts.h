// Monster forts on the kingdom map: the requirements and rewards of each type and level.
#pragma once
#include "platform/Json.h"

struct FortLevelDetails {
    struct AttackRecommendedTroops {
        int Tier = 0, Amount = 0;
        void Read(Node json);
    };
    int AllianceGiftLevel = 0; // level of the gift for destroying the fort
    int StaminaCost = 0;
    int MonumentId = 0;
    AttackRecommendedTroops RecommendedTroops;
    std::vector<int> Rewards; // item ids

    void Read(Node json); // keeps the stamina cost and the monument if the object has none
};

struct FortDetails {
    enum class Type : std::int32_t {
        Normal = 1,
        SuperWonder = 2,
        FortsAssaultHalloween = 3,
        Guardian = 4,
        FortsAssaultGeneric = 20
    };

    int StaminaCost = 0;
    OrderedMap<int, FortLevelDetails> Details;

    void Read(Node json);
    const FortLevelDetails &GetLevelDetails(int level) const;
};

class FortsHandler {
  public:
    OrderedMap<int, FortDetails> forts;

    void Read(Node json);

    // Both return an empty record for unknown types and levels.
    const FortDetails &GetDetails(int type) const;
    const FortLevelDetails &GetFortLevelDetails(int type, int level) const {
        return GetDetails(type).GetLevelDetails(level);
    }
};

// One item of the loot in a rally member's report.
struct FortRallyMemberReward {
    int ItemId = 0, ItemAmount = 1;
    void Read(Node json) { Fields{json}("id", ItemId)("amount", ItemAmount); }
};

namespace Game {
extern FortsHandler Forts;
}
