#include "localization/Localization.h"
#include "research/Research.h"
#include <QMetaEnum>

namespace Game {
std::array<Research, 128> m_Researches;
}

namespace ResearchTypes {

const Entry entries[count] = {
    {"", "", "", ""},
    {"constructionSpeed", "research_construction_speed", "ResearchConstruction", "ResearchConstructionDetails"},
    {"stoneProduction", "research_cotton_production", "ResearchStoneProduction", "ResearchStoneProductionDetails"},
    {"foodProduction", "research_food_production", "ResearchFoodProduction", "ResearchFoodProductionDetails"},
    {"ironProduction", "research_iron_production", "ResearchIronProduction", "ResearchIronProductionDetails"},
    {"troopLoad", "research_troop_load", "ResearchTroopLoad", "ResearchTroopLoadDetails"},
    {"woodProduction", "research_wood_production", "ResearchWoodProduction", "ResearchWoodProductionDetails"},
    {"marchSpeed", "research_march_speed", "ResearchMarchSpeed", "ResearchMarchSpeedDetails"},
    {"gatheringSpeed", "research_gathering_speed", "ResearchGathering", "ResearchGatheringDetails"},
    {"goldGathering", "research_gold_gathering_speed", "ResearchGoldGathering", "ResearchGoldGatheringDetails"},
    {"scouting", "research_military_scouting", "ResearchScouting", "ResearchScoutingDetails"},
    {"trainingSpeed", "research_military_training_speed", "ResearchTrainingSpeed", "ResearchTrainingSpeedDetails"},
    {"infantryAttack", "research_infantry_attack", "ResearchInfantryAttack", "ResearchInfantryAttackDetails"},
    {"rangedAttack", "research_field_artillery_attack", "ResearchRangedAttack", "ResearchRangedAttackDetails"},
    {"cavalryAttack", "research_cavalry_attack", "ResearchCavalryAttack", "ResearchCavalryAttackDetails"},
    {"infantryDefense", "research_infantry_defense", "ResearchInfantryDefense", "ResearchInfantryDefenseDetails"},
    {"rangedDefense", "research_field_artillery_defense", "ResearchRangedDefense", "ResearchRangedDefenseDetails"},
    {"cavalryDefense", "research_cavalry_defense", "ResearchCavalryDefense", "ResearchCavalryDefenseDetails"},
    {"pikemen", "research_unlock_infantry_t2", "ResearchPikemen", "ResearchPikemenDetails"},
    {"longbowmen", "research_unlock_field_artillery_t2", "ResearchLongbowmen", "ResearchLongbowmenDetails"},
    {"heavyCavalry", "research_unlock_cavalry_t2", "ResearchHeavyCavalry", "ResearchHeavyCavalryDetails"},
    {"ballista", "research_unlock_siege_t2", "ResearchBallista", "ResearchBallistaDetails"},
    {"siegeAttack", "research_siege_attack", "ResearchSiegeAttack", "ResearchSiegeAttackDetails"},
    {"siegeDefense", "research_siege_defense", "ResearchSiegeDefense", "ResearchSiegeDefenseDetails"},
    {"armoredSwordsmen", "research_unlock_infantry_t3", "ResearchArmoredSwordsmen", "ResearchArmoredSwordsmenDetails"},
    {"crossbowmen", "research_unlock_field_artillery_t3", "ResearchCrossbowmen", "ResearchCrossbowmenDetails"},
    {"templars", "research_unlock_cavalry_t3", "ResearchTemplars", "ResearchTemplarsDetails"},
    {"catapult", "research_unlock_siege_t3", "ResearchCatapult", "ResearchCatapultDetails"},
    {"troopHealth", "research_troop_health", "ResearchTroopHealth", "ResearchTroopHealthDetails"},
    {"troopDefense", "research_troop_defense", "ResearchTroopDefense", "ResearchTroopDefenseDetails"},
    {"royalGuard", "research_unlock_infantry_t4", "ResearchRoyalGuard", "ResearchRoyalGuardDetails"},
    {"musketeers", "research_unlock_field_artillery_t4", "ResearchMusketeers", "ResearchMusketeersDetails"},
    {"warElephants", "research_unlock_cavalry_t4", "ResearchWarElephants", "ResearchWarElephantsDetails"},
    {"trebuchet", "research_unlock_siege_t4", "ResearchTrebuchet", "ResearchTrebuchetDetails"},
    {"advancedVault", "research_advanced_vault", "ResearchAdvancedVault", "ResearchAdvancedVaultDetails"},
    {"gatheringMarchSpeed", "research_gathering_march_speed", "ResearchGatheringMarchSpeed",
     "ResearchGatheringMarchSpeedDetails"},
    {"monsterMarchSpeed", "research_monster_march_speed", "ResearchMonsterMarchSpeed",
     "ResearchMonsterMarchSpeedDetails"},
    {"troopAttack", "research_troop_attack", "ResearchTroopAttack", "ResearchTroopAttackDetails"},
    {"marchSlot", "research_unlock_march_slot", "ResearchMarchSlot", "ResearchMarchSlotDetails"},
    {"equipmentSlot", "research_equipment_slot", "ResearchEquipmentSlot", "ResearchEquipmentSlotDetails"},
    {"equipmentSkillPreset", "research_commander_preset", "ResearchEquipmentSkillPreset",
     "ResearchEquipmentSkillPresetDetails"},
    {"marchPreset", "research_march_preset", "ResearchMarchPreset", "ResearchMarchPresetDetails"},
    {"troopDefenseDebuff", "research_enemy_defense_debuff", "ResearchTroopDefenseDebuff",
     "ResearchTroopDefenseDebuffDetails"},
    {"troopHealthDebuff", "research_enemy_health_debuff", "ResearchTroopHealthDebuff",
     "ResearchTroopHealthDebuffDetails"},
    {"troopAttackDebuff", "research_enemy_attack_debuff", "ResearchTroopAttackDebuff",
     "ResearchTroopAttackDebuffDetails"},
    {"wonderRallyCapacity", "research_wonder_rally_capacity", "ResearchWonderRallyCapacity",
     "ResearchWonderRallyCapacityDetails"},
    {"attackRallyCapacity", "research_attack_rally_capacity", "ResearchAttackRallyCapacity",
     "ResearchAttackRallyCapacityDetails"},
    {"unlockSupplySlot", "research_equipment_slot", "ResearchSuppliesSlot1", "ResearchSuppliesSlot1Details"},
    {"suppliesActiveTime", "research_supply_active_time", "ResearchSuppliesActiveTime",
     "ResearchSuppliesActiveTimeDetails"},
    {"troopAttack2", "research_troop_attack", "ResearchTroopAttack", "ResearchTroopAttackDetails"},
    {"troopDefense2", "research_troop_defense", "ResearchTroopDefense", "ResearchTroopDefenseDetails"},
    {"troopHealth2", "research_troop_health", "ResearchTroopHealth", "ResearchTroopHealthDetails"},
    {"equipmentSlot2", "research_equipment_slot", "ResearchEquipmentSlot2", "ResearchEquipmentSlot2Details"},
    {"gatheringMarchSpeed2", "research_gathering_march_speed", "ResearchGatheringMarchSpeed",
     "ResearchGatheringMarchSpeedDetails"},
    {"monsterMarchSpeed2", "research_monster_march_speed", "ResearchMonsterMarchSpeed",
     "ResearchMonsterMarchSpeedDetails"},
    {"rallyMarchSpeedDebuff2", "research_rally_march_speed_debuff", "HeroSkillRallyMarchSpeedDebuff",
     "HeroSkillRallyMarchSpeedDebuffTooltip"},
    {"troopAttackDebuff2", "research_enemy_attack_debuff", "ResearchTroopAttackDebuff",
     "ResearchTroopAttackDebuffDetails"},
    {"troopHealthDebuff2", "research_enemy_health_debuff", "ResearchTroopHealthDebuff",
     "ResearchTroopHealthDebuffDetails"},
    {"troopDefenseDebuff2", "research_enemy_defense_debuff", "ResearchTroopDefenseDebuff",
     "ResearchTroopDefenseDebuffDetails"},
    {"unlockSupplySlot2", "research_equipment_slot", "ResearchSuppliesSlot2", "ResearchSuppliesSlot2Details"},
    {"suppliesActiveTime2", "research_supply_active_time", "ResearchSuppliesActiveTime2",
     "ResearchSuppliesActiveTime2Details"},
    {"cavalryHealth", "research_cavalry_health", "ResearchCavalryHealth", "ResearchCavalryHealthDetails"},
    {"cavalryHealthDebuff", "research_cavalry_health_debuff", "ResearchCavalryHealthDebuff",
     "ResearchCavalryHealthDebuffDetails"},
    {"cavalryTier5", "research_unlock_cavalry_t5", "ResearchCavalryTier5", "ResearchCavalryTier5Details"},
    {"infantryHealth", "research_infantry_health", "ResearchInfantryHealth", "ResearchInfantryHealthDetails"},
    {"infantryHealthDebuff", "research_infantry_health_debuff", "ResearchInfantryHealthDebuff",
     "ResearchInfantryHealthDebuffDetails"},
    {"infantryTier5", "research_unlock_infantry_t5", "ResearchInfantryTier5", "ResearchInfantryTier5Details"},
    {"rangedHealth", "research_field_artillery_health", "ResearchRangedHealth", "ResearchRangedHealthDetails"},
    {"rangedHealthDebuff", "research_field_artillery_health_debuff", "ResearchRangedHealthDebuff",
     "ResearchRangedHealthDebuffDetails"},
    {"rangedTier5", "research_unlock_field_artillery_t5", "ResearchRangedTier5", "ResearchRangedTier5Details"},
    {"siegeTier5", "research_unlock_siege_t5", "ResearchSiegeTier5", "ResearchSiegeTier5Details"},
};

static const Entry &Of(int type) { return entries[type > 0 && type < count ? type : 0]; }

static QString Translated(const char *term) { return *term ? Localization::Text(term) : QString(); }
QString names(int type) { return Translated(Of(type).name); }
QString details(int type) { return Translated(Of(type).details); }

// "Combat_MarchSlot" is MarchSlot in the tree Combat.
static QString PartOfName(int type, int part) {
    return QString(QMetaEnum::fromType<Type>().valueToKey(type)).section('_', part, part);
}

Type GetResearchType(const QString &key) {
    if (key.isEmpty()) return None;
    const auto isKey = [&key](const QString &name) { return name.compare(key, Qt::CaseInsensitive) == 0; };
    for (int type = 1; type < count; ++type)
        if (isKey(PartOfName(type, 1))) return static_cast<Type>(type);
    for (int type = 1; type < count; ++type)
        if (isKey(entries[type].stringId)) return static_cast<Type>(type);
    return None;
}

QString GetCategoryString(int type) { return PartOfName(type, 0); }
Category GetCategory(int type) {
    const int category = QMetaEnum::fromType<Category>().keyToValue(GetCategoryString(type).toLatin1());
    return category < 0 ? Category::None : static_cast<Category>(category);
}

} // namespace ResearchTypes

#include "moc_ResearchTypes.cpp"
