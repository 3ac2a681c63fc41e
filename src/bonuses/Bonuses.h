// The player's bonuses in percent, and what they make of a base time, speed, load or march size.
//
// The servers send the sums of research, buildings, items, boosts and VIP; what commanders, hero, alliance research and
// running events add is added here. Boosts are in the servers' sums already.
#pragma once
#include "marches/MarchType.h"
#include "platform/Json.h"
#include <array>

class Commander;

class Bonuses {
  public:
    enum Type : std::int32_t {
        None, TroopTraining, Research, Construction, FoodProduction, StoneProduction, IronProduction, WoodProduction,
        TroopLoad, MarchSpeed, Gathering, GoldGatheringSpeed, SilverProduction, TroopAttack, TroopHealth, TroopDefense,
        RangedAttack, SiegeAttack, CavalryAttack, InfantryAttack, TrapBuilding, TrapAttack, RangedDefense, SiegeDefense,
        CavalryDefense, InfantryDefense, UpkeepReduction, MarchSize, TradeMarchSpeed, Antiscout, GatheringMarchSpeed,
        MonsterMarchSpeed, TroopDefenseDebuff, TroopHealthDebuff, TroopAttackDebuff, ResourceProduction,
        ResourceCapacity, InfantryHealth, CavalryHealth, RangedHealth, RallyTroopAttack, RallyMarchSpeedDebuff,
        CommanderXp, SuppliesActiveTime, CavalryHealthDebuff, InfantryHealthDebuff, RangedHealthDebuff, AllianceHelp,
        GreaterAlliance, MonsterAttack, FoodGathering, WoodGathering, StoneGathering, IronGathering, SilverGathering,
        TroopHealing, ScoutMarchSpeed, RallyMarchSpeed, SiegeHealth, SiegeHealthDebuff, FasterRallyPreparation,
        AttackRallyCapacity, HospitalCapacity, StaminaRecoverySpeed, TrainCapacity, AllianceDonateBonus,
        StaminaCostReductionSuper, VaultCapacity, PrisonCapacity, MonsterDefense, NotUsed3, MonumentTroopAttack,
        MonumentTroopHealth, MonumentTroopDefense, MonumentInfantryHealth, MonumentCavalryHealth, MonumentRangedHealth,
        MonumentMarchSize, MonumentSuppliesActiveTime, MonumentCavalryHealthDebuff, MonumentInfantryHealthDebuff,
        MonumentRangedHealthDebuff, MonumentTroopLoad, MonumentGatheringSpeed, MonumentMonsterMarchSpeed,
        MonumentRallyMarchSpeed, MonumentResourceProduction, ReducedOccupationTimer, WonderMarchSpeed = 90,
        ReturningMarchSpeed
    };
    static constexpr int count = 92; // ids run from 0 to 91, with a gap

    enum class CategoryTypes { EconomySpeed, EconomyResources, TroopsMilitary, TroopsResources, Lord };
    static const std::vector<Type> &Categories(CategoryTypes category); // in the order in which they are listed

    Bonuses() = default;
    explicit Bonuses(Node json); // percent by type

    // How a bonus is shown.
    static QString GetBonusLocalizedName(int id);
    static std::optional<QString> GetBonusImageDetails(int id);     // the icon's name; none without an icon
    static std::optional<QString> GetBonusFlatImageDetails(int id);
    static QString GetLandmarkTileBonus(std::uint32_t landmarkId);

    // Which bonuses these three add to.
    static bool isMayorBonus(int id);
    static bool isDefenderBonus(int id);
    static bool isGlobalBuff(int id);

    float GetBonusValue(Type type, bool includeHero) const;
    float GetBonusValue(Type type, const Commander *commander) const; // for the commander's march
    // What the sets of equipment give that a commander wears: per set the highest tier reached.
    static float GetSetBonusValue(Type type, const Commander &commander);
    static float GetBonusOnCommanderFromSkills(const Commander &commander, Type type);

    float GetCommanderMarchRealSpeed(float speed, const Commander *commander, March::Type march, bool isWonderMarch) const;
    float GetMarchRealSpeed(float speed, bool includeHero, March::Type march) const;

    // Seconds in, seconds out.
    float GetHealTroopsBonus() const { return GetBonusValue(TroopHealing, true); }
    int GetHealingRealTime(float seconds) const;
    float GetBonusTrainingSpeed() const;
    int GetTrainingRealTime(float seconds) const;
    float GetBonusResearchSpeed() const;
    int GetNewResearchRealTime(int seconds) const;
    float GetBonusConstructionSpeed() const;
    int GetNewConstructionRealTime(int seconds) const;

    // Troops of a march, and what they carry.
    float GetBonusMarchSize(const Commander *commander) const;
    std::uint32_t GetRealMarchSize(std::uint32_t size, const Commander *commander) const;
    float GetBonusTroopLoad(bool includeHero) const;
    int GetRealTroopLoad(int load, bool includeHero) const;
    int GetRealTroopFromLoad(int load, float perTroop, bool includeHero) const;
    float GetBonusTroopLoad(const Commander *commander) const;
    float GetRealTroopLoad(float load, const Commander *commander) const;
    int GetRealTroopFromLoad(int load, float perTroop, const Commander *commander) const; // enough to carry all of it

    float GetSuppliesActiveTimeBonus() const { return static_cast<float>(Sent(SuppliesActiveTime)) / 100.f; }
    float GetAllianceDonationsCapacityBonus() const { return static_cast<float>(percent_[AllianceDonateBonus]); }
    int GetStaminaRecoverySpeedBonus() const { return static_cast<int>(percent_[StaminaRecoverySpeed]); }

  private:
    int Sent(Type type) const;
    int Stored(Type type) const;
    float SpeedWithMayor(Type type, int skills) const;

    std::array<double, count> percent_{};
};

namespace Game {
extern Bonuses m_Bonuses;
}
