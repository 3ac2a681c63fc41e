// A research that the members of an alliance pay for together: costs and bonuses of its levels, from the configuration
// document, and the alliance's progress.
#pragma once
#include "platform/OrderedMap.h"
#include "platform/UnreadJson.h"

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

// The price of one donation. Of several resources in the JSON, the last one counts.
struct Donation {
    int ResourceId = 0, Amount = 0;
    void Read(Node json);
};

// A temporary bonus that the alliance can activate once enough points are donated.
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
    // The costs of starting the level.
    struct Requirements {
        int ResearchPointsRequirements = 0;
        OrderedMap<QString, int> ResourceRequirements; // from the alliance's storage
        void Read(Node json);
    };
    Donation Donate;
    int TimeToComplete = 0; // seconds
    int Bonus = 0, Benefit = 0, TotalBonus = 0, TotalBenefit = 0;
    int BonusId = 0; // type of the bonus
    Requirements LevelRequirements;
    std::optional<AllianceExpertise> Expertise;
    OrderedMap<int, int> PrerequisitesRequirements; // required level by research type

    bool HasBenefit() const { return Benefit != 0; }
    bool HasBonus() const { return Bonus != 0; }
    void Read(Node json);
};

struct AllianceResearchConfig {
    std::vector<OnDemand<AllianceResearchLevel>> Levels; // in the document's order: level 1 first
    int MaxLevel = 0;
    std::uint32_t ResearchId = 0;
    AllianceResearchType Type = AllianceResearchType::None;

    static QString GetAllianceResearchIconName(int type); // for reports
};

// The alliance's progress in a research.
struct AllianceResearchPlayer {
    int CurrentLevel = 0, CurrentResearchPoints = 0;
    int CurrentExpertiseLevel = 0, CurrentExpertiseResearchPoints = 0;
    bool ResearchInProgress = false, ResearchAtMaxLevel = false, ExpertiseAtMaxLevel = false;
    DateTime ExpertiseActivatedAt, ResourceCenterExpireAt;
    int ExpertiseResourceId = 0;
};

enum class ResearchState { Active, Locked, InProgress, MaxLevel };

// What members donate for: the next level of a research, or the next activation of its expertise.
struct DonationGoal {
    int Points = 0, Needed = 0;
    Donation Price;

    bool IsReached() const { return Points >= Needed; }
    double Part() const { return IsReached() ? 1 : static_cast<double>(Points) / Needed; }
};

class AllianceResearch {
  public:
    enum class ResearchType { None, Economy, Military, Expertise }; // its tab in the research window

    AllianceResearch() = default;
    AllianceResearch(const UnreadJson &json, int id); // throws if it has no levels

    AllianceResearchConfig Config;
    AllianceResearchPlayer Player;

    static QString GetResearchTitle(AllianceResearchType type); // a general one if only newer versions know it
    static QString GetResearchDescription(AllianceResearchType type);
    QString GetResearchTitle() const { return GetResearchTitle(Config.Type); }
    QString GetBonusEquivalent() const; // name of the bonus that it increases; empty if none
    QString GetIconName() const;

    // Levels.
    ResearchState GetState() const;
    bool IsLocked() const;                                     // the next level requires other researches first
    bool AreRequirementsMet() const;                           // its current level's requirements are met
    const AllianceResearchLevel *GetResearchNextLevel() const; // null after the last one
    const AllianceResearchLevel &GetCurrentResearchLevel() const;
    int CurrentLevelBonus() const; // sum over the completed levels, like the benefit
    int CurrentLevelBenefit() const;
    bool CanStartResearch() const; // enough has been donated for its next level
    bool TakesDonations(bool isExpertise) const; // for its next level, or for the expertise
    DonationGoal GoalOfLevel() const;

    // Expertise; only eight researches have one.
    bool HasExpertise() const;
    const AllianceExpertise &GetCurrentExpertiseLevel() const;
    DonationGoal GoalOfExpertise() const;
    bool IsExpertiseActive() const;
    bool IsExpertiseInCooldown() const; // also true while it is active
    DateTime GetExpertiseExpireAt() const;
    DateTime GetExpertiseCooldownExpireAt() const;

  private:
    static bool AreMet(const OrderedMap<int, int> &prerequisites);
};

namespace AllianceExpertiseExtensions {
// Name and amount of the bonus, as markup. The amount may be empty.
std::pair<QString, QString> GetBonusValue(const AllianceExpertise &expertise, int bonusId, AllianceResearchType type,
                                          const AllianceResearchPlayer &player);
} // namespace AllianceExpertiseExtensions

namespace Game {
extern OrderedMap<int, AllianceResearch> AllianceResearchDefinitions; // by type
const AllianceResearch *FindAllianceResearchInProgress();             // only one runs at a time; null if none does
} // namespace Game
