// The player's researches, numbered as the servers number them. The part of a name before the underscore is its tree.
#pragma once
#include <QObject>

namespace ResearchTypes {
Q_NAMESPACE

enum Type : std::int32_t {
    None = 0,
    Economy_Construction,
    Economy_StoneProduction,
    Economy_FoodProduction,
    Economy_IronProduction,
    Economy_TroopLoad,
    Economy_WoodProduction,
    Economy_MarchSpeed,
    Economy_Gathering,
    Economy_GoldGathering,
    Military_Scout,
    Military_TrainingSpeed,
    Military_InfantryAttack,
    Military_RangedAttack,
    Military_CavalryAttack,
    Military_InfantryDefense,
    Military_RangedDefense,
    Military_CavalryDefense,
    Military_Pikemen,
    Military_Longbowmen,
    Military_HeavyCavalry,
    Military_Ballista,
    Military_SiegeAttack,
    Military_SiegeDefense,
    Military_ArmoredSwordsmen,
    Military_Crossbowmen,
    Military_Templars,
    Military_Catapult,
    Military_TroopHealth,
    Military_TroopDefense,
    Military_RoyalGuard,
    Military_Musketeers,
    Military_WarElephants,
    Military_Trebuchet,
    Combat_AdvancedVault,
    Combat_GatheringMarchSpeed,
    Combat_MonsterMarchSpeed,
    Combat_TroopAttack,
    Combat_MarchSlot,
    Combat_EquipmentSlot,
    Combat_EquipmentSkillPreset,
    Combat_MarchPreset,
    Combat_TroopDefenseDebuff,
    Combat_TroopHealthDebuff,
    Combat_TroopAttackDebuff,
    Combat_WonderRallyCapacity,
    Combat_AttackRallyCapacity,
    Supply_UnlockSupplySlot,
    Supply_SuppliesActiveTime,
    Supply_TroopAttack2,
    Supply_TroopDefense2,
    Supply_TroopHealth2,
    Supply_EquipmentSlot2,
    Supply_GatheringMarchSpeed2,
    Supply_MonsterMarchSpeed2,
    Supply_RallyMarchSpeedDebuff2,
    Supply_TroopAttackDebuff2,
    Supply_TroopHealthDebuff2,
    Supply_TroopDefenseDebuff2,
    Supply_UnlockSupplySlot2,
    Supply_SuppliesActiveTime2,
    Military_CavalryHealth,
    Military_CavalryHealthDebuff,
    Military_CavalryTier5,
    Military_InfantryHealth,
    Military_InfantryHealthDebuff,
    Military_InfantryTier5,
    Military_RangedHealth,
    Military_RangedHealthDebuff,
    Military_RangedTier5,
    Military_SiegeTier5
};
Q_ENUM_NS(Type)
inline constexpr int count = 71; // with None

enum class Category { None, Economy, Military, Combat, Supply };
Q_ENUM_NS(Category)

struct Entry {
    const char *stringId; // its name in quests and items
    const char *icon;
    const char *name, *details; // text terms
};
extern const Entry entries[count];

QString names(int type); // translated, as are the details; empty for an invalid type
QString details(int type);
Type GetResearchType(const QString &key); // a string id or the name behind the underscore, in any case; None for others
Category GetCategory(int type);
QString GetCategoryString(int type); // its name

} // namespace ResearchTypes
