// The costs, requirements and rewards of each research level, as defined in the configuration document, and what the
// player's completed researches unlock.
#pragma once
#include "platform/UnreadJson.h"
#include "state/LevelRewards.h"
#include <optional>

struct ResearchRequirementLevel : LevelRewards {
    int TimeToComplete = 0;        // seconds
    int Bonus = 0, TotalBonus = 0; // percent
    int TotalPower = 0;
    int Benefits = 0, TotalBenefits = 0; // a count: slots, presets, capacity
    OrderedMap<int, int> BuildingsRequired, ResourcesRequired, ResearchesRequired;
    std::vector<std::uint32_t> Commanders;

    void Read(Node json);
};

class ResearchRequirementsData {
  public:
    ResearchRequirementsData() = default;
    explicit ResearchRequirementsData(const UnreadJson &researches);

    OrderedMap<int, OnDemand<OrderedMap<int, ResearchRequirementLevel>>> Researches; // by type, then by level

    bool HasResearchOfType(int type) const { return type != 0 && Researches.Contains(type); }
    bool HasResearchOfLevel(int type, int level) const { return Find(type, level) != nullptr; }

    // Tables: null if the level isn't defined, empty if it needs nothing.
    const OrderedMap<int, int> *GetResourcesNeeded(int type, int level) const {
        return Table(&Level::ResourcesRequired, type, level);
    }
    const OrderedMap<int, int> *GetBuildingsNeeded(int type, int level) const {
        return Table(&Level::BuildingsRequired, type, level);
    }
    const OrderedMap<int, int> *GetResearchesNeeded(int type, int level) const {
        return Table(&Level::ResearchesRequired, type, level);
    }
    const OrderedMap<QString, float> *GetRewards(int type, int level) const {
        return Table(&Level::Rewards, type, level);
    }
    const OrderedMap<int, int> *GetRewardItems(int type, int level) const {
        return Table(&Level::RewardItems, type, level);
    }
    const std::vector<std::uint32_t> *GetCommanders(int type, int level) const {
        return Table(&Level::Commanders, type, level);
    }

    // Numbers: 0 if the level isn't defined.
    std::uint32_t GetRewardPower(int type, int level) const { return Value(&Level::RewardPower, type, level); }
    int GetTimeNeeded(int type, int level) const { return Value(&Level::TimeToComplete, type, level); }
    int GetBonus(int type, int level) const { return Value(&Level::Bonus, type, level); }
    int GetTotalBonus(int type, int level) const { return Value(&Level::TotalBonus, type, level); }
    int GetBenefits(int type, int level) const { return Value(&Level::Benefits, type, level); }
    int GetTotalBenefits(int type, int level) const { return Value(&Level::TotalBenefits, type, level); }

    // The level's bonus, with the research's description as the key; none without a bonus.
    std::optional<OrderedMap<QString, int>> GetBonuses(int type, int level) const;

    // What the player has unlocked so far.
    int GetExtraVaultCapacity() const;
    int GetExtraMarchSlot() const;
    bool ExtraEquipmentSlotUnlocked() const { return ExtraEquipmentSlotUnlockedNo() > 0; }
    int ExtraEquipmentSlotUnlockedNo() const;
    int GetUnlockedHeroPresets() const;
    int GetUnlockedMarchPresets() const;
    int GetWonderRallyCapacity() const;
    int GetAttackRallyCapacity() const;
    bool SuppliesSlotUnlocked(int research) const;
    std::uint32_t GetVipLevelExtraMarchSlots() const; // also while VIP is inactive: the caller has to check that

  private:
    using Level = ResearchRequirementLevel;
    const Level *Find(int type, int level) const;
    int Unlocked(int type) const;
    template<class Record, class T> T Value(T Record::*value, int type, int level) const {
        const Level *found = Find(type, level);
        return found ? found->*value : T();
    }
    template<class Record, class T> const T *Table(T Record::*table, int type, int level) const {
        const Level *found = Find(type, level);
        return found ? &(found->*table) : nullptr;
    }
};
