// The commanders, who lead marches and hold the city's offices. Each commander in the configuration document has a
// record, recruited or not, with its definition and the player's progress.
#pragma once
#include "items/ItemRarity.h"
#include "platform/UnreadJson.h"
#include "research/ResearchTypes.h"
#include "state/PlayerSide.h"

class CommanderEquipmentItem;

// Upgraded with parts, which are items for this talent only. The first level of the first talent is also the price of
// recruiting.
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
    const Level *GetLevelData(int level) const; // null if not defined
    bool CanUpgrade() const;                    // unlocked, and the player has the parts for the next level
};

struct CommanderRank {
    std::uint32_t LevelRequired = 0;                // for the promotion to this rank; until then the highest level
    std::uint32_t PointItemsRequiredForUpgrade = 0; // for the promotion to this rank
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
        int minLevelUnlock = 0; // the highest level that another skill requires of this one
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
        std::vector<CommanderTalent> Talents; // always four; those without parts don't exist
        std::vector<CommanderRank> Ranks;
        int MaxRanks = 0;
        QString CountryCode; // unused
        ItemRarity CommanderRarity = ItemRarity::Unset;
        QString Specialization = "Aviation";
        Commander::Source Source;
        bool HasSide = true; // name and pictures differ between North and South
    };

    // The player's progress with the commander.
    struct PlayerData {
        int Level = 0; // 0 before it is recruited
        int Rank = 0;
        std::uint32_t CurrentRankPoints = 0;
        std::uint64_t CurrentLevelXP = 0;
        int AvailableSkillPoints = 0, AvailableServerSkillPoints = 0; // the first includes unconfirmed changes
        OrderedMap<int, int> SkillsCurrentLevel, SkillsServerLevel;
        Status CommanderStatus = Status::Resting;
        int LineUpPosition = 0; // in the player's profile; 0 for none
    };
    // Equipment and skills saved together, to be applied in one step.
    struct Preset {
        int Slot = 0;
        QString Name;
        OrderedMap<int, int> Equipments; // item and its slot
        OrderedMap<int, int> Skills;     // skill and its level
        void Read(Node json);
        int UsedSkillPoints() const;
        bool IsEmpty() const { return Equipments.empty() && UsedSkillPoints() < 1; }
        bool operator==(const Preset &) const = default;
    };

    Commander(std::uint32_t id, const UnreadJson &definition);

    std::uint32_t CommanderID = 0;
    StaticData staticData;
    PlayerData playerData;
    std::vector<Preset> Presets; // as the servers have them
    std::optional<Preset> Draft; // being edited; replaces the saved preset of its slot only once saved

    void SetCommanderPlayerData(Node json); // absent values stay unchanged
    void SetCommanderPresets(Node json);
    // Most commanders have a different name and picture in the South than in the North. None: the player's own side.
    // One without a text, as the servers may add, is named by its number.
    QString NameWithSide(PlayerSide side) const;
    QString GetCommanderAvatarPathWithSide(PlayerSide side) const; // the portrait
    QString Name() const { return NameWithSide(PlayerSide::None); }
    QString Description() const;
    QString RarityName() const;
    QString SpecializationName() const;
    QString SpecializationIcon() const { return "specialization-" + staticData.Specialization.toLower(); }
    static QString RankName(int rank); // empty before the first one
    // All commanders come from the player's side.
    static QString CountryName();
    static QString CountryFlagSprite();
    QString SmallImagePath() const { return GetCommanderAvatarPathWithSide(PlayerSide::None); }
    QString LargeImagePath() const;                                    // fills half the screen, with a background
    QString TalentImagePath(PlayerSide side = PlayerSide::None) const; // the medal behind a talent's icon
    bool IsUnlocked() const { return playerData.Level > 0; }
    bool IsHome() const {
        return playerData.CommanderStatus == Status::Resting || playerData.CommanderStatus == Status::InOffice;
    }
    bool IsSummonable() const; // the player has the parts to recruit it
    Source PartsToRecruit() const;
    bool CanUpgradeAnyTalent() const;
    const CommanderTalent::Level *NextLevelOf(const CommanderTalent &talent) const; // null at the highest

    // A commander can reach the highest level of its rank, and can then be promoted.
    int GetMaxLevelForRank(int rank) const;
    bool CanBePromoted() const;
    int GetRankPointsNeededForRank(int rank) const;      // for the next one; 0 at the last
    std::int64_t GetLevelExperienceCap(int level) const; // from the level below; 0 if not defined
    std::int64_t GetMaxRemainingExperience() const;      // until the highest level of its rank
    int GetLevelSkillPoints(int level) const;            // the total at this level
    int GetAllSkillPoints() const;                       // spent or not

    static float RewardAt(const std::vector<Skill> &skills, int skillId, int level); // 0 if not defined
    float GetSkillReward(int skillId, int level) const {
        return RewardAt(*staticData.SkillsDefinition, skillId, level);
    }
    float GetSkillValue(int skillId) const {
        return GetSkillReward(skillId, playerData.SkillsCurrentLevel.Get(skillId));
    }
    int GetSkillCurrentLevel(int skillId) const { return playerData.SkillsCurrentLevel.Get(skillId); }
    int GetSkillCurrentLevel(int skillId, int presetSlot) const; // in that preset
    int GetSkillMaxLevel(int skillId) const;
    const Skill *FindSkill(int skillId) const; // null if the servers don't define it
    // The draft if it belongs to that slot, else the saved preset; null for an empty slot.
    const Preset *GetPresetBySlot(int slot) const;
    const Preset *GetSavedPreset(int slot) const; // the one that the servers would apply
    // Whether a bonus has no effect because it counts only for the mayor, who is somebody else.
    bool LacksOfficeFor(int bonusType) const;
    bool LacksOfficeForAny(const auto &bonuses) const { // by type
        return std::ranges::any_of(bonuses, [this](const auto &bonus) { return LacksOfficeFor(bonus.first); });
    }
    // The following count the equipment that the commander wears, or that of a preset.
    // Of talents, equipment, supplies, sets and new skills. HeroSkillTypes adds up the skills that this version knows.
    float GetBonusValue(int type, std::optional<int> presetSlot = {}) const;
    float GetSetBonusValue(int type, std::optional<int> presetSlot = {}) const; // per set the highest tier reached
    OrderedMap<int, int> GetWornSets(std::optional<int> presetSlot = {}) const; // number of pieces by set
    static float SetBonusOf(const OrderedMap<int, int> &pieces, int type);      // of that many of each set

    // Levels by skill, a commander's or a preset's.
    using Levels = OrderedMap<int, int>;
    bool IsSkillUnlocked(int skillId, const Levels &levels) const;
    // The levels that the skills before this one still need to unlock it; the highest levels of these and of itself.
    Levels GetAllSkillsUnlockToHere(int skillId, const Levels &levels) const;
    Levels GetAllSkillsMaxToHere(int skillId) const;

  private:
    bool Wears(const CommanderEquipmentItem &piece, std::optional<int> presetSlot) const;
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
    // The talent that is made of these parts, and its commander; null for other items.
    std::pair<const Commander *, const CommanderTalent *> FindTalent(int partId) const;

    std::uint32_t UpdateCommander(Node json); // reads the player's data of one; returns its id, or 0
    // In the order for lists: first those that can be recruited now, then by level and rarity.
    std::vector<std::uint32_t> Sorted(const std::function<bool(const Commander &)> &isListed = {}) const;
    // The holders of the offices; null if there is none.
    const Commander *GetMayor() const;
    const Commander *GetDefender() const; // the appointed one if at home, else the strongest who is

    bool IsCommanderSeen(std::uint32_t id) const; // by the player, on this device, since it was recruited
    void SetCommandersAsSeen();                   // all that are recruited

    // The slot of the applied preset, if nothing has been changed since; saved on this device. 0 for none.
    int GetCommanderPresetIndex(std::uint32_t id) const;
    void SetCommanderPresetIndex(std::uint32_t id, int slot);
};

namespace Game {
extern ::CommandersHandler CommandersHandler;
extern bool MultipleHeroesEnabled; // the document defines commanders

void ResetCommanders();

} // namespace Game
