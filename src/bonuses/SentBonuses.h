// The kinds of bonus, how each is shown, and the player's percentages as the servers send them. Bonuses.h adds what
// commanders, the alliance and events contribute.
#pragma once
#include "platform/Json.h"
#include <array>

class SentBonuses {
  public:
    enum Type : std::int32_t {
        None,
        TroopTraining,
        Research,
        Construction,
        FoodProduction,
        StoneProduction,
        IronProduction,
        WoodProduction,
        TroopLoad,
        MarchSpeed,
        Gathering,
        GoldGatheringSpeed,
        SilverProduction,
        TroopAttack,
        TroopHealth,
        TroopDefense,
        RangedAttack,
        SiegeAttack,
        CavalryAttack,
        InfantryAttack,
        TrapBuilding,
        TrapAttack,
        RangedDefense,
        SiegeDefense,
        CavalryDefense,
        InfantryDefense,
        UpkeepReduction,
        MarchSize,
        TradeMarchSpeed,
        Antiscout,
        GatheringMarchSpeed,
        MonsterMarchSpeed,
        TroopDefenseDebuff,
        TroopHealthDebuff,
        TroopAttackDebuff,
        ResourceProduction,
        ResourceCapacity,
        InfantryHealth,
        CavalryHealth,
        RangedHealth,
        RallyTroopAttack,
        RallyMarchSpeedDebuff,
        CommanderXp,
        SuppliesActiveTime,
        CavalryHealthDebuff,
        InfantryHealthDebuff,
        RangedHealthDebuff,
        AllianceHelp,
        GreaterAlliance,
        MonsterAttack,
        FoodGathering,
        WoodGathering,
        StoneGathering,
        IronGathering,
        SilverGathering,
        TroopHealing,
        ScoutMarchSpeed,
        RallyMarchSpeed,
        SiegeHealth,
        SiegeHealthDebuff,
        FasterRallyPreparation,
        AttackRallyCapacity,
        HospitalCapacity,
        StaminaRecoverySpeed,
        TrainCapacity,
        AllianceDonateBonus,
        StaminaCostReductionSuper,
        VaultCapacity,
        PrisonCapacity,
        MonsterDefense,
        NotUsed3,
        MonumentTroopAttack,
        MonumentTroopHealth,
        MonumentTroopDefense,
        MonumentInfantryHealth,
        MonumentCavalryHealth,
        MonumentRangedHealth,
        MonumentMarchSize,
        MonumentSuppliesActiveTime,
        MonumentCavalryHealthDebuff,
        MonumentInfantryHealthDebuff,
        MonumentRangedHealthDebuff,
        MonumentTroopLoad,
        MonumentGatheringSpeed,
        MonumentMonsterMarchSpeed,
        MonumentRallyMarchSpeed,
        MonumentResourceProduction,
        ReducedOccupationTimer,
        WonderMarchSpeed = 90,
        ReturningMarchSpeed
    };
    static constexpr int count = 92; // ids run from 0 to 91, with a gap

    enum class CategoryTypes { EconomySpeed, EconomyResources, TroopsMilitary, TroopsResources, Lord };
    static const std::vector<Type> &Categories(CategoryTypes category); // in the order in which they are listed

    SentBonuses() = default;
    explicit SentBonuses(Node json); // percent by type

    // How a bonus is shown.
    static QString GetBonusLocalizedName(int id);
    static QString GetBonusValueText(int id, float value);      // "+7.5%"
    static QString GetBonusUnit(int id, double value);          // "%", or " seconds" for one of them
    static std::optional<QString> GetBonusImageDetails(int id); // the icon's name; none without an icon
    static std::optional<QString> GetBonusFlatImageDetails(int id);

    static bool IsKnown(int id);
    // For definitions, which may have bonuses that only a newer version of the game knows.
    template<class Value> static void RemoveUnknown(OrderedMap<int, Value> &bonuses) {
        for (const auto &[id, value] : OrderedMap(bonuses))
            if (!IsKnown(id)) bonuses.Remove(id);
    }

    // Whether the mayor, the defender or a global buff adds to the bonus.
    static bool isMayorBonus(int id);
    static bool isDefenderBonus(int id);
    static bool isGlobalBuff(int id);

    float GetSuppliesActiveTimeBonus() const { return static_cast<float>(Sent(SuppliesActiveTime)) / 100.f; }
    float GetAllianceDonationsCapacityBonus() const { return static_cast<float>(percent_[AllianceDonateBonus]); }
    int GetStaminaRecoverySpeedBonus() const { return static_cast<int>(percent_[StaminaRecoverySpeed]); }

  protected:
    int Sent(Type type) const;
    std::array<double, count> percent_{};
};

namespace Game {
extern const SentBonuses &SentBonuses; // a part of m_Bonuses
}
