// A research that the members of an alliance pay for together: what its levels take and bring, as the configuration
// document says, and how far the alliance has come with it.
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
    std::vector<OnDemand<AllianceResearchLevel>> Levels; // in the document's order, which is that of the levels
    int MaxLevel = 0;
    std::uint32_t ResearchId = 0;
    AllianceResearchType Type = AllianceResearchType::None;

    static QString GetAllianceResearchIconName(int type); // in reports
};

// How far the alliance has come with a research.
struct AllianceResearchPlayer {
    int CurrentLevel = 0, CurrentResearchPoints = 0;
    int CurrentExpertiseLevel = 0, CurrentExpertiseResearchPoints = 0;
    bool ResearchInProgress = false, ResearchAtMaxLevel = false, ExpertiseAtMaxLevel = false;
    DateTime ExpertiseActivatedAt, ResourceCenterExpireAt;
    int ExpertiseResourceId = 0;
};

enum class ResearchState { Active, Locked, InProgress, MaxLevel };

// What members donate for: the next level of a research, or the next time that its expertise is active.
struct DonationGoal {
    int Points = 0, Needed = 0;
    Donation Price;

    bool IsReached() const { return Points >= Needed; }
    double Part() const { return IsReached() ? 1 : static_cast<double>(Points) / Needed; }
};

class AllianceResearch {
  public:
    enum class ResearchType { None, Economy, Military, Expertise }; // where it stands in the research window

    AllianceResearch() = default;
    AllianceResearch(const UnreadJson &json, int id); // an error when it has no levels

    AllianceResearchConfig Config;
    AllianceResearchPlayer Player;

    static QString GetResearchTitle(AllianceResearchType type); // empty for what has none
    static QString GetResearchDescription(AllianceResearchType type);
    QString GetResearchTitle() const { return GetResearchTitle(Config.Type); }
    QString GetBonusEquivalent() const; // the name of the bonus that it adds to, empty for what adds to none
    QString GetIconName() const;

    // Its levels.
    ResearchState GetState() const;
    bool IsLocked() const;                                     // other researches come before its next level
    bool LeadsOn() const;                                      // none does before the level that it has
    const AllianceResearchLevel *GetResearchNextLevel() const; // none after the last one
    const AllianceResearchLevel &GetCurrentResearchLevel() const;
    int CurrentLevelBonus() const; // of the levels completed, as is the benefit
    int CurrentLevelBenefit() const;
    bool CanStartResearch() const; // enough has been donated for its next level
    DonationGoal GoalOfLevel() const;

    // Its expertise, which eight of them have.
    bool HasExpertise() const;
    const AllianceExpertise &GetCurrentExpertiseLevel() const;
    DonationGoal GoalOfExpertise() const;
    bool IsExpertiseActive() const;
    bool IsExpertiseInCooldown() const; // also while it is active
    DateTime GetExpertiseExpireAt() const;
    DateTime GetExpertiseCooldownExpireAt() const;

  private:
    static bool AreMet(const OrderedMap<int, int> &prerequisites);
};

namespace AllianceExpertiseExtensions {
// What it gives, and how much: markup, and empty where there is no figure.
std::pair<QString, QString> GetBonusValue(const AllianceExpertise &expertise, int bonusId, AllianceResearchType type,
                                          const AllianceResearchPlayer &player);
} // namespace AllianceExpertiseExtensions

namespace Game {
extern OrderedMap<int, AllianceResearch> AllianceResearchDefinitions; // by type
const AllianceResearch *FindAllianceResearchInProgress();             // there is one at a time, or none
} // namespace Game
