// What the configuration document says of alliances: the researches that the members pay for together, what donations
// cost and bring, the gifts, the resource centres.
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
    int MaxDonateChances = 0; // a day, before bonuses
    Gold GoldToDonate;
    DefaultRewards AllianceDefaultRewards; // of one donation
    DefaultStorageCapacity AllianceDefaultStorageCapacity;
    OrderedMap<std::uint32_t, std::uint32_t> CriticalChances; // chance and amount

    int GetMaxDonateChances() const; // the same with the player's bonuses
    void Read(Node json);
};

struct DonationPrizes {
    OrderedMap<std::uint32_t, std::vector<QString>> DailyPrizes, WeeklyPrizes; // item ids by rank
    void Read(Node json);
};

// A kind of box that members receive when somebody of the alliance buys a store pack.
struct AllianceGiftItem {
    std::uint32_t Points = 0, Level = 0;
    int Type = 0;
    ItemRarity Rarity = ItemRarity::Unset;
    QString Icon;

    AllianceGiftItem() = default;
    AllianceGiftItem(Node json, int type);
    QString GetName() const;

  private:
    QString name_; // a text term, or the text itself for a kind that the client does not know
};

struct ResourceCenterLevel {
    int Level = 0;
    std::uint32_t InitialAmount = 0, GatheringSpeed = 0;
};
struct AllianceBuildingResources {
    std::vector<ResourceCenterLevel> StoneLevels, FoodLevels, WoodLevels, IronLevels, SilverLevels;
    void Read(Node json); // keeps the lists that the object does not name
};

namespace Game {

extern ::AllianceResearchSettings AllianceResearchSettings;
extern DonationPrizes DonationPrizesConfig;
extern OrderedMap<int, AllianceGiftItem> AllianceGifts; // by type
extern AllianceBuildingResources ResourceCenterResources;

} // namespace Game
