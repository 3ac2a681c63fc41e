// What the configuration document says of alliances: the researches that the members pay for together, what donations
// cost and bring, the gifts, the resource centres.
#pragma once
#include "items/BaseItem.h"

enum class AllianceResearchType : std::int32_t {
    None = 0,
    AllianceHelp,
    GreaterAlliance,
    Construction,
    Research,
    MonsterAttack,
    CommanderXp,
    MonsterMarchSpeed,
    FoodGathering,
    WoodGathering,
    StoneGathering,
    IronGathering,
    SilverGathering,
    TroopLoad,
    GatheringMarchSpeed,
    MonsterAttack2,
    MonsterMarchSpeed2,
    TroopHealing,
    FoodGathering2,
    WoodGathering2,
    StoneGathering2,
    IronGathering2,
    SilverGathering2,
    GreaterAlliance2,
    InfantryAttack,
    RangedAttack,
    CavalryAttack,
    SiegeAttack,
    MonsterMarchSpeed3,
    InfantryDefense,
    RangedDefense,
    CavalryDefense,
    SiegeDefense,
    RallyMarchSpeed,
    InfantryHealth,
    RangedHealth,
    CavalryHealth,
    SiegeHealth,
    RallyMarchSpeed2,
    InfantryHealthDebuff,
    RangedHealthDebuff,
    CavalryHealthDebuff,
    SiegeHealthDebuff,
    AllRallyCapacity,
    FasterRallyPreparation,
    TroopAttackExpertise,
    MonsterMarchSpeedExpertise,
    HospitalCapacityExpertise,
    TroopDefenseExpertise,
    MoreLordXpExpertise,
    GatheringSpeedExpertise,
    ResourcePointExpertise,
    AllianceShieldExpertise
};

// The price of one donation. An object of several resources means the last.
struct Donation {
    int ResourceId = 0, Amount = 0;
    void Read(Node json);
};

// A bonus that the alliance switches on for some time, once its points are donated.
struct AllianceExpertise {
    struct ExpertiseActivateData {
        int AlliancePoints = 0, ResearchPoints = 0;
        OrderedMap<int, int> ResourceRequirements; // from the alliance's storage
        void Read(Node json);
    };
    Donation Donate;
    int Bonus = 0;                            // percent
    std::uint32_t Duration = 0, Cooldown = 0; // seconds
    ExpertiseActivateData ActivateData;

    void Read(Node json);
};

struct AllianceResearchLevel {
    // What starting it takes.
    struct Requirements {
        int ResearchPointsRequirements = 0;
        OrderedMap<QString, int> ResourceRequirements; // from the alliance's storage
        void Read(Node json);
    };
    Donation Donate;
    int TimeToComplete = 0; // seconds
    int Bonus = 0, Benefit = 0, TotalBonus = 0, TotalBenefit = 0;
    int BonusId = 0; // the type of bonus
    Requirements LevelRequirements;
    std::optional<AllianceExpertise> Expertise;
    OrderedMap<int, int> PrerequisitesRequirements; // other researches and their levels

    bool HasBenefit() const { return Benefit != 0; }
    bool HasBonus() const { return Bonus != 0; }
    void Read(Node json);
};

struct AllianceResearchConfig {
    std::vector<AllianceResearchLevel> Levels; // in the document's order, which is that of the levels
    int MaxLevel = 0;
    std::uint32_t ResearchId = 0;
    AllianceResearchType Type = AllianceResearchType::None;
};

// How far the alliance has come with a research.
struct AllianceResearchPlayer {
    int CurrentLevel = 0, CurrentResearchPoints = 0;
    int CurrentExpertiseLevel = 0, CurrentExpertiseResearchPoints = 0;
    bool ResearchInProgress = false, ResearchAtMaxLevel = false, ExpertiseAtMaxLevel = false;
    int CurrentLevelBonus = 0, CurrentLevelBenefit = 0; // of the levels completed
    DateTime ExpertiseActivatedAt, ResourceCenterExpireAt;
    int ExpertiseResourceId = 0;

    // The next level's own share is not reached yet; -1 stands for none.
    void SetCurrentLevelBonus(int totalBonus, int nextBonus) {
        CurrentLevelBonus = totalBonus - (nextBonus == -1 ? 0 : nextBonus);
    }
    void SetCurrentLevelBenefit(int totalBenefit, int nextBenefit) {
        CurrentLevelBenefit = totalBenefit - (nextBenefit == -1 ? 0 : nextBenefit);
    }
};

class AllianceResearch {
  public:
    AllianceResearch() = default;
    AllianceResearch(Node json, int id); // an error when it has no levels

    AllianceResearchConfig Config;
    AllianceResearchPlayer Player;

    static QString GetResearchTitle(AllianceResearchType type); // empty for what has none
    static QString GetResearchDescription(AllianceResearchType type);
    QString GetBonusEquivalent() const; // the name of the bonus that it adds to, empty for what adds to none
};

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

extern OrderedMap<int, AllianceResearch> AllianceResearchDefinitions;
extern ::AllianceResearchSettings AllianceResearchSettings;
extern DonationPrizes DonationPrizesConfig;
extern OrderedMap<int, AllianceGiftItem> AllianceGifts; // by type
extern AllianceBuildingResources ResourceCenterResources;

} // namespace Game
