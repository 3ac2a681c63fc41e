// What each level of each building costs, requires and gives, as defined in the configuration document.
//
// Levels above the castle's highest count as undefined, even if the document lists them.
#pragma once
#include "city/BuildingsTypes.h"
#include "platform/UnreadJson.h"
#include "state/LevelRewards.h"

struct BuildRequirementLevel : LevelRewards {
    int Time = -1; // seconds to build
    int MarchCapacity = -1, ActiveMarchesCapacity = -1, ActiveScoutsCapacity = -1, MaxAllianceHelp = -1;
    int TotalPower = -1, TrapCapacity = -1, Production = -1, Capacity = -1, TotalScout = -1, TotalTax = -1;
    float KingTax = -1;
    int TotalResourceHelpCapacity = -1, TotalCollectionLimit = -1, TotalReinforceCapacity = -1, TotalRallyCapacity = -1;
    std::uint32_t ImprisonedKilledPercentage = 0, LiberateCapacity = 0, LiberateTime = 0;

    OrderedMap<int, int> Buildings; // required type and its level
    OrderedMap<int, int> Resources; // to pay
    OrderedMap<int, int> ItemsRequired;
    OrderedMap<int, int> RewardResources;
    OrderedMap<int, int> StoreCapacity;             // by resource
    OrderedMap<QString, int> Bonuses, TotalBonuses; // percent

    void Read(Node json);
};

struct BuildRequirement {
    bool CanDemolish = false, CanBuildMoreThanOne = false;
    OrderedMap<int, BuildRequirementLevel> Levels;

    void Read(Node json);
};

class BuildRequirementsData {
  public:
    BuildRequirementsData() = default;
    explicit BuildRequirementsData(const UnreadJson &buildings);

    OrderedMap<int, OnDemand<BuildRequirement>> Buildings;

    bool HasBuildingOfType(int type) const { return Buildings.Contains(type); }
    bool HasBuildingOfLevel(int type, int level) const { return Find(type, level) != nullptr; }
    std::uint8_t GetMaxLevel(int type) const; // as the servers define it
    int GetHighestLevel(int type) const;      // that players can reach: no building outgrows the castle
    bool CanDemolish(int type) const;
    bool CanBuildMultiple(int type) const;

    // Tables: null if the level is not defined, empty if it has no entries.
    const OrderedMap<int, int> *GetResourcesNeeded(int type, int level) const {
        return Table(&Level::Resources, type, level);
    }
    const OrderedMap<int, int> *GetBuildingsNeeded(int type, int level) const {
        return Table(&Level::Buildings, type, level);
    }
    const OrderedMap<int, int> *GetItems(int type, int level) const {
        return Table(&Level::ItemsRequired, type, level);
    }
    const OrderedMap<int, int> *GetRewardItems(int type, int level) const {
        return Table(&Level::RewardItems, type, level);
    }
    const OrderedMap<int, int> *GetResourcesRewards(int type, int level) const {
        return Table(&Level::RewardResources, type, level);
    }
    const OrderedMap<QString, float> *GetRewards(int type, int level) const {
        return Table(&Level::Rewards, type, level);
    }
    const OrderedMap<QString, int> *GetBonuses(int type, int level) const {
        return Table(&Level::Bonuses, type, level);
    }

    // Numbers: 0 if the level is not defined, -1 if it is defined without this value.
    int GetTimeNeeded(int type, int level) const { return Value(&Level::Time, type, level); }
    int GetTotalPower(int type, int level) const { return Value(&Level::TotalPower, type, level); }
    int GetProduction(int type, int level) const { return Value(&Level::Production, type, level); }
    int GetMarchSize(int level) const { return Value(&Level::MarchCapacity, BuildingsTypes::CASTLE, level); }
    int GetMaxAllianceHelp(int level) const { return Value(&Level::MaxAllianceHelp, BuildingsTypes::CASTLE, level); }
    int GetActiveMarchesCapacity(int level) const {
        return Value(&Level::ActiveMarchesCapacity, BuildingsTypes::CASTLE, level);
    }
    int GetResourceHelpCapacity(int level) const {
        return Value(&Level::TotalResourceHelpCapacity, BuildingsTypes::MARKETPLACE, level);
    }
    int GetTradeTax(int level) const { return Value(&Level::TotalTax, BuildingsTypes::MARKETPLACE, level); }
    float GetKingTax(int level) const { return Value(&Level::KingTax, BuildingsTypes::MARKETPLACE, level); }
    int GetTotalCollectionLimit(int level) const {
        return Value(&Level::TotalCollectionLimit, BuildingsTypes::GOLD_MINE, level);
    }
    int GetEmbassyReinforceCapacity(int level) const {
        return Value(&Level::TotalReinforceCapacity, BuildingsTypes::EMBASSY, level);
    }
    int GetScoutCost(int level) const { return Value(&Level::TotalScout, BuildingsTypes::WATCHTOWER, level); }
    int GetHallOfWarRallyCapacity(int level) const {
        return Value(&Level::TotalRallyCapacity, BuildingsTypes::HALL_OF_WAR, level);
    }
    std::uint32_t GetRewardPower(int type, int level) const { return Value(&Level::RewardPower, type, level); }
    std::uint32_t GetImprisonedKilledPercentage(int type, int level) const {
        return Value(&Level::ImprisonedKilledPercentage, type, level);
    }
    std::uint32_t GetLiberateCapacity(int type, int level) const {
        return Value(&Level::LiberateCapacity, type, level);
    }
    std::uint32_t GetLiberateTime(int type, int level) const { return Value(&Level::LiberateTime, type, level); }

    float GetReward(int type, int level, const QString &key) const;
    int GetBonusesValue(const QString &bonus, int level, int type) const; // note the parameter order
    int GetTotalBonusesValue(int type, int level, const QString &bonusKey) const;
    bool DisplayDetailsAsBonus(int type, int level) const;

    // Including the player's capacity bonuses; 0 if the level defines no capacity.
    std::uint32_t GetCapacity(int type, int level) const;
    std::uint32_t GetVaultCapacity(int resourceType, int level) const;

  private:
    using Level = BuildRequirementLevel;
    const Level *Find(int type, int level) const;
    template<class Record, class T> T Value(T Record::*value, int type, int level) const {
        const Level *found = Find(type, level);
        return found ? found->*value : T();
    }
    template<class Record, class T> const T *Table(T Record::*table, int type, int level) const {
        const Level *found = Find(type, level);
        return found ? &(found->*table) : nullptr;
    }
};

namespace Game {
extern std::uint8_t constructionMaxLevel; // the castle's highest level
}
