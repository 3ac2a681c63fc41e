// Alliance definitions from the configuration document: shared research, costs and rewards of donations, gifts, and
// resource centres.
#pragma once
#include "alliances/research/AllianceResearch.h"
#include "items/ItemRarity.h"

struct AllianceResearchSettings {
    struct Gold {
        int Amount = 0, IncreaseBy = 0;
        void Read(Node json) { Fields{json}("amount", Amount)("increaseBy", IncreaseBy); }
    };
    struct DefaultRewards {
        int ResearchPoints = 0;
        std::int64_t LoyaltyPoints = 0;
        void Read(Node json) { Fields{json}("researchPoints", ResearchPoints)("loyaltyPoints", LoyaltyPoints); }
    };
    struct DefaultStorageCapacity {
        std::int64_t Iron = 0, Food = 0, Wood = 0, Stone = 0, Silver = 0;
        void Read(Node json) {
            Fields{json}("iron", Iron)("food", Food)("wood", Wood)("stone", Stone)("silver", Silver);
        }
    };
    float StoragePercent = 0;
    int MaxDonateChances = 0; // at a time, before bonuses
    Gold GoldToDonate;
    DefaultRewards AllianceDefaultRewards; // of one donation
    DefaultStorageCapacity AllianceDefaultStorageCapacity;
    OrderedMap<std::uint32_t, std::uint32_t> CriticalChances; // points multiplier by chance

    int GetMaxDonateChances() const; // including the player's bonuses
    void Read(Node json);
};

struct DonationPrizes {
    OrderedMap<std::uint32_t, std::vector<QString>> DailyPrizes, WeeklyPrizes; // item ids by rank
    void Read(Node json);
};

// A type of gift box that members receive when one of them buys a store pack.
struct AllianceGiftItem {
    std::uint32_t Points = 0, Level = 0;
    int Type = 0;
    ItemRarity Rarity = ItemRarity::Unset;
    QString Icon;

    AllianceGiftItem() = default;
    AllianceGiftItem(Node json, int type);
    QString GetName() const;

  private:
    QString name_; // a localization term; for types unknown to the client, the text itself
};

struct ResourceCenterLevel {
    int Level = 0;
    std::uint32_t InitialAmount = 0, GatheringSpeed = 0;
};
struct AllianceBuildingResources {
    std::vector<ResourceCenterLevel> StoneLevels, FoodLevels, WoodLevels, IronLevels, SilverLevels;
    void Read(Node json); // keeps lists that are missing from the object
};

namespace Game {

extern ::AllianceResearchSettings AllianceResearchSettings;
extern DonationPrizes DonationPrizesConfig;
extern OrderedMap<int, AllianceGiftItem> AllianceGifts; // by type
extern AllianceBuildingResources ResourceCenterResources;

} // namespace Game
