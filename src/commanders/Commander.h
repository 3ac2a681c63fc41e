// The commanders, who lead marches and hold the city's offices. There is one record for each that the configuration
// document defines, recruited or not: what it can become, and how far the player has brought it.
#pragma once
#include "items/ItemRarity.h"
#include "platform/UnreadJson.h"
#include "research/ResearchTypes.h"
#include "state/PlayerSide.h"

// Grows with parts of its own. The first talent's first level is also the price of recruiting.
struct CommanderTalent {
    struct Level {
        int PartsRequired = 0;
        OrderedMap<int, int> ReceivedBonuses; // percent by bonus type
        OrderedMap<QString, int> ReceivedBenefits;
        void Read(Node json);
    };
    std::uint32_t TalentPartGameItemID = 0;
    std::vector<Level> Levels; // the first is level 1
    int CurrentLevel = 0;      // the player's

    void Read(Node json);
    const Level *GetLevelData(int level) const; // none for one that there is not
    bool CanUpgrade() const;                    // begun, and the player has the parts for the next level
};

struct CommanderRank {
    std::uint32_t LevelRequired = 0;                // as high as a commander of this rank can get
    std::uint32_t PointItemsRequiredForUpgrade = 0; // to the next rank
    void Read(Node json) { Fields{json}("level", LevelRequired)("pointsRequired", PointItemsRequiredForUpgrade); }
};

class Commander {
  public:
    static constexpr int MAX_TALENT_SLOTS = 4;
    static constexpr int skillCount = 61;

    enum class Status : std::int32_t { Resting, InMarch, Captured, InOffice };

    struct LevelReward {
        int sp = 0; // skill points
        std::uint32_t power = 0;
        void Read(Node json) { Fields{json}("sp", sp)("power", power); }
    };
    struct Level {
        std::uint64_t requiredXp = 0; // from the level below
        LevelReward levelReward;
        int totalSkillPoints = 0;
        std::uint32_t totalPower = 0;
        void Read(Node json);
    };
    struct Skill {
        int bonusType = 0;
        std::vector<float> levels;     // what it gives at level 1, 2 …
        OrderedMap<int, int> unlockBy; // other skills and the levels they must have
        int maxlevels = 0;
        int minLevelUnlock = 0; // the highest level that another skill asks of this one
    };
    struct LevelList : std::vector<Level> { // the first is level 1
        void Read(Node json);
    };
    struct SkillList : std::vector<Skill> { // the first is skill 1
        void Read(Node json);
    };
    // How the player gets the commander: for parts, or with a building or a research of some level.
    struct Source {
        enum class Kind { Item, Building, Research } kind = Kind::Item;
        int id = 0;
        int required = 0; // parts or level
    };

    struct StaticData {
        OnDemand<LevelList> LevelsDefinition;
        OnDemand<SkillList> SkillsDefinition;
        std::uint32_t MaxLevel = 0;
        std::vector<CommanderTalent> Talents; // always four
        std::vector<CommanderRank> Ranks;
        int MaxRanks = 0;
        QString CountryCode;
        ItemRarity CommanderRarity = ItemRarity::Unset;
        QString Specialization = "Aviation";
        Commander::Source Source;
        bool HasSide = true; // name and pictures differ between North and South
    };

    // How far the player has brought the commander.
    struct PlayerData {
        int Level = 0; // 0 before it is recruited
        int Rank = 0;
        std::uint32_t CurrentRankPoints = 0;
        std::uint64_t CurrentLevelXP = 0;
        int AvailableSkillPoints = 0, AvailableServerSkillPoints = 0; // the first counts changes not yet confirmed
        OrderedMap<int, int> SkillsCurrentLevel, SkillsServerLevel;
        Status CommanderStatus = Status::Resting;
        int LineUpPosition = 0; // in the player's profile; 0 for none
    };
    // Equipment and skills saved together, to be put on in one step.
    struct Preset {
        int Slot = 0;
        QString Name;
        OrderedMap<int, int> Equipments; // item and its slot
        OrderedMap<int, int> Skills;     // skill and its level
        void Read(Node json);
        int UsedSkillPoints() const;
        bool operator==(const Preset &) const = default;
    };

    Commander(std::uint32_t id, const UnreadJson &definition);

    std::uint32_t CommanderID = 0;
    StaticData staticData;
    PlayerData playerData;
    std::vector<Preset> Presets; // as the servers have them
    std::optional<Preset> Draft; // the one that the player edits; the saved one of its slot waits until it is saved

    void SetCommanderPlayerData(Node json); // what is absent stays
    void SetCommanderPresets(Node json);
    // Most look and are called otherwise in the South than in the North. None stands for the player's own side.
    QString NameWithSide(PlayerSide side) const;
    QString GetCommanderAvatarPathWithSide(PlayerSide side) const; // the portrait
    QString Name() const { return NameWithSide(PlayerSide::None); }
    QString Description() const;
    QString RarityName() const;
    QString SmallImagePath() const { return GetCommanderAvatarPathWithSide(PlayerSide::None); }
    QString LargeImagePath() const;                                    // half the screen, with a scene behind
    QString TalentImagePath(PlayerSide side = PlayerSide::None) const; // the medal that talents lie on
    bool IsUnlocked() const { return playerData.Level > 0; }
    bool IsHome() const {
        return playerData.CommanderStatus == Status::Resting || playerData.CommanderStatus == Status::InOffice;
    }
    bool IsSummonable() const; // the player has the parts to recruit it
    bool CanUpgradeAnyTalent() const;

    // A commander grows up to the highest level of its rank, and is promoted there.
    int GetMaxLevelForRank(int rank) const;
    bool CanBePromoted() const;
    int GetRankPointsNeededForRank(int rank) const;      // to the next one; 0 at the last
    std::int64_t GetLevelExperienceCap(int level) const; // from the level below; 0 for one that there is not
    std::int64_t GetMaxRemainingExperience() const;      // until the highest level of its rank
    int GetLevelSkillPoints(int level) const;            // that a commander of this level has in all
    int GetAllSkillPoints() const;                       // spent or not

    static float RewardAt(const std::vector<Skill> &skills, int skillId, int level); // 0 for what is not defined
    float GetSkillReward(int skillId, int level) const {
        return RewardAt(*staticData.SkillsDefinition, skillId, level);
    }
    float GetSkillValue(int skillId) const {
        return GetSkillReward(skillId, playerData.SkillsCurrentLevel.Get(skillId));
    }
    int GetSkillCurrentLevel(int skillId) const { return playerData.SkillsCurrentLevel.Get(skillId); }
    int GetSkillCurrentLevel(int skillId, int presetSlot) const; // as the preset has it
    int GetSkillMaxLevel(int skillId) const;
    // The draft, when it is of that slot. None for an empty slot.
    const Preset *GetPresetBySlot(int slot) const;
    const Preset *GetSavedPreset(int slot) const; // which the servers put on
    float GetBonusValue(int type) const;    // of talents, of what the commander wears and carries, and of the sets
    float GetSetBonusValue(int type) const; // of the sets of equipment worn: per set the highest tier reached
    OrderedMap<int, int> GetWornSets() const; // how many pieces of each

    // Levels by skill, a commander's or a preset's.
    using Levels = OrderedMap<int, int>;
    bool IsSkillUnlocked(int skillId, const Levels &levels) const;
    // What the skills before this one still need for it to unlock, and these and itself at their highest.
    Levels GetAllSkillsUnlockToHere(int skillId, const Levels &levels) const;
    Levels GetAllSkillsMaxToHere(int skillId) const;

  private:
    const Skill *FindSkill(int skillId) const;
    void ReadSource(Node json);
};

class CommandersHandler {
  public:
    std::vector<Commander> commanders; // in the document's order

    void LoadCommanders(const UnreadJson &json);
    Commander *GetCommander(std::uint32_t id);
    const Commander *GetCommander(std::uint32_t id) const {
        return const_cast<CommandersHandler *>(this)->GetCommander(id);
    }

    std::uint32_t UpdateCommander(Node json); // the player's data of one; gives its id, 0 without one
    // As lists show them: first those that can be recruited now, then the strongest and the rarest.
    std::vector<std::uint32_t> Sorted(const std::function<bool(const Commander &)> &isListed = {}) const;
    // The offices' holders; none when nobody fits.
    const Commander *GetMayor() const;
    const Commander *GetDefender() const; // the designated one when at home, else the best who is

    bool IsCommanderSeen(std::uint32_t id) const; // by the player, on this device, since it was recruited
    void SetCommandersAsSeen();                   // all that are recruited

    // The slot of the preset that the commander wears unchanged, as this device remembers it; 0 for none.
    int GetCommanderPresetIndex(std::uint32_t id) const;
    void SetCommanderPresetIndex(std::uint32_t id, int slot);
};

namespace Game {
extern ::CommandersHandler CommandersHandler;
extern bool MultipleHeroesEnabled; // the document defines commanders

void ResetCommanders();

} // namespace Game
