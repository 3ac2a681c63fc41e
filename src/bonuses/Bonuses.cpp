#include "bonuses/Bonuses.h"
#include "alliances/AllianceState.h"
#include "commanders/Hero.h"
#include "commanders/HeroSkillTypes.h"
#include "commanders/PlayerItems.h"
#include "events/GlobalBuffs.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "platform/Numbers.h"
#include "state/Game.h"
#include "state/User.h"

namespace Game {
Bonuses m_Bonuses;
}

namespace {

namespace Text = ScriptLocalization;

enum Role { Nobody = 0, Mayor = 1, Defender = 2, GlobalBuff = 4 }; // who adds to the bonus

struct Entry {
    Bonuses::Type type;
    QString (*name)();
    const char *icon; // none: nullptr; an empty name is a picture that shows nothing
    int roles = Nobody;
};
constexpr Entry catalogue[] = {
    {Bonuses::None, nullptr, ""},
    {Bonuses::TroopTraining, Text::ResearchTrainingSpeed, "trainingSpeedBooster", Mayor},
    {Bonuses::Research, Text::ResearchSpeedBonus, "researchSpeedBooster", Mayor},
    {Bonuses::Construction, Text::ResearchConstruction, "constructionSpeedBooster", Mayor},
    {Bonuses::FoodProduction, Text::FoodProduction, "foodProductionBooster", Mayor},
    {Bonuses::StoneProduction, Text::StoneProduction, "stoneProductionBooster", Mayor},
    {Bonuses::IronProduction, Text::IronProduction, "ironProductionBooster", Mayor},
    {Bonuses::WoodProduction, Text::WoodProduction, "woodProductionBooster", Mayor},
    {Bonuses::TroopLoad, Text::ResearchTroopLoad, "troopLoad"},
    {Bonuses::MarchSpeed, Text::ResearchMarchSpeed, "marchSpeedBooster", GlobalBuff},
    {Bonuses::Gathering, Text::ResearchGathering, "gatheringSpeedBooster"},
    {Bonuses::GoldGatheringSpeed, Text::ResearchGoldGathering, "goldSpeed"},
    {Bonuses::SilverProduction, Text::SilverProduction, "silverProductionBooster", Mayor},
    {Bonuses::TroopAttack, Text::HeroSkillTroopAttack, "troopAttackBooster", Defender},
    {Bonuses::TroopHealth, Text::HeroSkillTroopHealth, "troopHealthBooster", Defender},
    {Bonuses::TroopDefense, Text::HeroSkillTroopDefense, "troopDefenseBooster_special", Defender},
    {Bonuses::RangedAttack, Text::HeroSkillRangedAttack, "rangedAttack", Defender},
    {Bonuses::SiegeAttack, Text::HeroSkillSiegeAttack, "siegeAttack", Defender},
    {Bonuses::CavalryAttack, Text::HeroSkillCavalryAttack, "cavalryAttack", Defender},
    {Bonuses::InfantryAttack, Text::HeroSkillInfantryAttack, "infantryAttack", Defender},
    {Bonuses::TrapBuilding, Text::HeroSkillTrapBuilding, "trapBuilding"},
    {Bonuses::TrapAttack, Text::HeroSkillTrapAttack, "trapAttack"},
    {Bonuses::RangedDefense, Text::HeroSkillRangedDefense, "rangedDefense", Defender},
    {Bonuses::SiegeDefense, Text::ResearchSiegeDefense, "siegeDefense", Defender},
    {Bonuses::CavalryDefense, Text::HeroSkillCavalryDefense, "cavalryDefense", Defender},
    {Bonuses::InfantryDefense, Text::HeroSkillInfantryDefense, "infantryDefense", Defender},
    {Bonuses::UpkeepReduction, Text::HeroSkillUpkeepReduction, "upkeepReductionBooster", Mayor},
    {Bonuses::MarchSize, Text::HeroSkillMarchSize, "marchSizeBooster"},
    {Bonuses::TradeMarchSpeed, Text::HeroSkillTradeMarchSpeed, "", Mayor},
    {Bonuses::Antiscout, Text::antiscoutBoosterTitle, "antiscoutBooster"},
    {Bonuses::GatheringMarchSpeed, Text::ResearchGatheringMarchSpeed, "gatheringMarchSpeed"},
    {Bonuses::MonsterMarchSpeed, Text::ResearchMonsterMarchSpeed, "monsterMarchSpeed"},
    {Bonuses::TroopDefenseDebuff, Text::ResearchTroopDefenseDebuff, "troopDefenseDebuff", Defender},
    {Bonuses::TroopHealthDebuff, Text::ResearchTroopHealthDebuff, "troopHealthDebuff", Defender},
    {Bonuses::TroopAttackDebuff, Text::ResearchTroopAttackDebuff, "troopAttackDebuff", Defender},
    {Bonuses::ResourceProduction, Text::HeroSkillAllResources, "resourceProduction", Mayor},
    {Bonuses::ResourceCapacity, Text::HeroSkillResourceCapacity, "resourceCapacity", Mayor},
    {Bonuses::InfantryHealth, Text::HeroSkillInfantryHealth, "infantryHealth", Defender},
    {Bonuses::CavalryHealth, Text::HeroSkillCavalryHealth, "cavalryHealth", Defender},
    {Bonuses::RangedHealth, Text::HeroSkillRangedHealth, "rangedHealth", Defender},
    {Bonuses::RallyTroopAttack, Text::HeroSkillRallyTroopAttack, "rallyTroopAttack"},
    {Bonuses::RallyMarchSpeedDebuff, Text::HeroSkillRallyMarchSpeedDebuff, "rallyMarchSpeedDebuff", Defender},
    {Bonuses::CommanderXp, Text::LordXpBonus, "lordXpBooster"},
    {Bonuses::SuppliesActiveTime, Text::ResearchSuppliesActiveTime, "suppliesActiveTime"},
    {Bonuses::CavalryHealthDebuff, Text::ResearchCavalryHealthDebuff, nullptr, Defender},
    {Bonuses::InfantryHealthDebuff, Text::ResearchInfantryHealthDebuff, nullptr, Defender},
    {Bonuses::RangedHealthDebuff, Text::ResearchRangedHealthDebuff, nullptr, Defender},
    {Bonuses::AllianceHelp, Text::ResearchAllianceHelp, nullptr},
    {Bonuses::GreaterAlliance, Text::ResearchGreaterAlliance, nullptr},
    {Bonuses::MonsterAttack, Text::ResearchMonsterAttack, nullptr},
    {Bonuses::FoodGathering, Text::ResearchFoodGathering, nullptr},
    {Bonuses::WoodGathering, Text::ResearchWoodGathering, nullptr},
    {Bonuses::StoneGathering, Text::ResearchStoneGathering, nullptr},
    {Bonuses::IronGathering, Text::ResearchIronGathering, nullptr},
    {Bonuses::SilverGathering, Text::ResearchSilverGathering, nullptr},
    {Bonuses::TroopHealing, Text::ResearchTroopHealing, nullptr, Mayor},
    {Bonuses::ScoutMarchSpeed, Text::FeatureUnavailable, nullptr},
    {Bonuses::RallyMarchSpeed, Text::AllianceResearchRallyMarchSpeedTitle, nullptr},
    {Bonuses::SiegeHealth, Text::AllianceResearchSiegeHealthTitle, nullptr, Defender},
    {Bonuses::SiegeHealthDebuff, Text::AllianceResearchSiegeHealthDebuffTitle, nullptr, Defender},
    {Bonuses::FasterRallyPreparation, Text::AllianceResearchFasterRallyPreparationTitle, nullptr},
    {Bonuses::AttackRallyCapacity, Text::ResearchAttackRallyCapacity, nullptr},
    {Bonuses::HospitalCapacity, Text::hospitalCapacity, nullptr, Mayor | GlobalBuff},
    {Bonuses::StaminaRecoverySpeed, Text::staminaRecoverySpeedBoosterTitle, nullptr},
    {Bonuses::TrainCapacity, Text::trainingCapacityBoosterTitle, nullptr, Mayor},
    {Bonuses::AllianceDonateBonus, Text::allianceDonationsCapacityTitle, nullptr},
    {Bonuses::StaminaCostReductionSuper, Text::StaminaCostReductionSuperTitle, nullptr},
    {Bonuses::VaultCapacity, Text::SwBuffsVaultCapacityBuffTitle, nullptr},
    {Bonuses::PrisonCapacity, Text::SwBuffsPrisonCapacityBuffTitle, nullptr, Mayor | GlobalBuff},
    {Bonuses::MonsterDefense, Text::MonsterDefense, nullptr},
    {Bonuses::NotUsed3, nullptr, nullptr},
    {Bonuses::MonumentTroopAttack, Text::HeroSkillTroopAttack, "troopAttackBooster"},
    {Bonuses::MonumentTroopHealth, Text::HeroSkillTroopHealth, "troopHealthBooster"},
    {Bonuses::MonumentTroopDefense, Text::HeroSkillTroopDefense, "troopDefenseBooster_special"},
    {Bonuses::MonumentInfantryHealth, Text::HeroSkillInfantryHealth, "infantryHealth"},
    {Bonuses::MonumentCavalryHealth, Text::HeroSkillCavalryHealth, "cavalryHealth"},
    {Bonuses::MonumentRangedHealth, Text::HeroSkillRangedHealth, "rangedHealth"},
    {Bonuses::MonumentMarchSize, Text::HeroSkillMarchSize, "marchSizeBooster"},
    {Bonuses::MonumentSuppliesActiveTime, Text::ResearchSuppliesActiveTime, "suppliesActiveTime"},
    {Bonuses::MonumentCavalryHealthDebuff, Text::ResearchCavalryHealthDebuff, "research_cavalry_health_debuff"},
    {Bonuses::MonumentInfantryHealthDebuff, Text::ResearchInfantryHealthDebuff, "research_infantry_health_debuff"},
    {Bonuses::MonumentRangedHealthDebuff, Text::ResearchRangedHealthDebuff, "rangedHealthDebuff"},
    {Bonuses::MonumentTroopLoad, Text::ResearchTroopLoad, "troopLoad"},
    {Bonuses::MonumentGatheringSpeed, Text::ResearchGathering, "gatheringSpeedBooster"},
    {Bonuses::MonumentMonsterMarchSpeed, Text::ResearchMonsterMarchSpeed, "monsterMarchSpeed"},
    {Bonuses::MonumentRallyMarchSpeed, Text::AllianceResearchRallyMarchSpeedTitle, "rallyMarchSpeed"},
    {Bonuses::MonumentResourceProduction, Text::HeroSkillAllResources, "resourceProduction"},
    {Bonuses::ReducedOccupationTimer, nullptr, nullptr},
    {Bonuses::WonderMarchSpeed, Text::BonusWonderMarchSpeed, "wonderMarchSpeed"},
    {Bonuses::ReturningMarchSpeed, Text::BonusReturnMarchSpeed, "returnMarchSpeed"},
};

const Entry *Find(int id) {
    for (const Entry &entry : catalogue)
        if (entry.type == id) return &entry;
    return nullptr;
}

bool HasRole(int id, Role role) {
    const Entry *entry = Find(id);
    return entry && (entry->roles & role);
}

float AllianceBonus(int type) { return Game::GetAllianceResearchBonus(type); }

// An officer's skills, talents, items and sets.
float OfficeBonus(const Commander *officer, int type) {
    return officer ? HeroSkillTypes::GetBonusEquivalentValue(*officer, type) + officer->GetBonusValue(type) : 0;
}

float Raised(float value, float percent) { return (percent + 100) / 100 * value; }
int Shortened(float seconds, float percent) { return Truncate<int>(seconds / ((percent + 100) / 100)); }
// Research and construction count in double precision and round halves to the even second.
int ShortenedExactly(int seconds, float percent) {
    return Truncate<int>(std::nearbyint(seconds / (static_cast<double>(percent) / 100 + 1)));
}

} // namespace

Bonuses::Bonuses(Node json) {
    for (const auto &[key, value] : json.Members())
        if (const std::int64_t type = ConvertJson::KeyToNumber(key); type >= 0 && type < count)
            percent_[type] = ConvertJson::ToDouble(value);
}

const std::vector<Bonuses::Type> &Bonuses::Categories(CategoryTypes category) {
    static const std::vector<Type> categories[] = {
        {Construction, Research, TroopTraining, TrainCapacity, TroopHealing, HospitalCapacity, VaultCapacity,
         PrisonCapacity},
        {UpkeepReduction, FoodProduction, SilverProduction, IronProduction, StoneProduction, WoodProduction,
         ResourceProduction, ResourceCapacity},
        {MarchSize,          MarchSpeed,
         TroopAttack,        TroopHealth,
         TroopDefense,       TroopAttackDebuff,
         TroopDefenseDebuff, TroopHealthDebuff,
         InfantryAttack,     InfantryDefense,
         InfantryHealth,     InfantryHealthDebuff,
         RangedAttack,       RangedDefense,
         RangedHealth,       RangedHealthDebuff,
         CavalryAttack,      CavalryDefense,
         CavalryHealth,      CavalryHealthDebuff,
         SiegeAttack,        SiegeDefense,
         SiegeHealth,        SiegeHealthDebuff,
         RallyMarchSpeed,    RallyMarchSpeedDebuff,
         RallyTroopAttack,   FasterRallyPreparation,
         WonderMarchSpeed,   ReturningMarchSpeed},
        {TroopLoad, Gathering, GoldGatheringSpeed, GatheringMarchSpeed, MonsterMarchSpeed, TradeMarchSpeed,
         FoodGathering, WoodGathering, StoneGathering, IronGathering, SilverGathering, StaminaRecoverySpeed},
        {CommanderXp, SuppliesActiveTime},
    };
    return categories[static_cast<int>(category)];
}

QString Bonuses::GetBonusLocalizedName(int id) {
    const Entry *entry = Find(id);
    return entry && entry->name ? entry->name() : QString();
}

std::optional<QString> Bonuses::GetBonusImageDetails(int id) {
    const Entry *entry = Find(id);
    return entry && entry->icon ? std::optional<QString>(entry->icon) : std::nullopt;
}

std::optional<QString> Bonuses::GetBonusFlatImageDetails(int id) {
    switch (id) {
    case InfantryHealth: return "misc-talents-infantry-health";
    case CavalryHealth: return "misc-talents-cavalry-health";
    case RangedHealth: return "misc-talents-ranged-health";
    default: return {};
    }
}

QString Bonuses::GetLandmarkTileBonus(std::uint32_t landmarkId) {
    const Game::LandmarkBonus bonus = Game::LandmarkBonuses.Get(landmarkId);
    return QString("%1: +%2% %3")
        .arg(Text::Bonus())
        .arg(bonus.BonusValue)
        .arg(GetBonusLocalizedName(static_cast<int>(bonus.BonusID)));
}

bool Bonuses::isMayorBonus(int id) { return HasRole(id, Mayor); }
bool Bonuses::isDefenderBonus(int id) { return HasRole(id, Defender); }
bool Bonuses::isGlobalBuff(int id) { return HasRole(id, GlobalBuff); }

int Bonuses::Sent(Type type) const { return Truncate<int>(std::nearbyint(percent_[type])); }

// On the march these three count only where the commander brings them.
int Bonuses::Stored(Type type) const {
    return type >= CavalryHealthDebuff && type <= RangedHealthDebuff ? 0 : Sent(type);
}

float Bonuses::GetBonusValue(Type type, bool includeHero) const {
    float sum = static_cast<float>(Sent(type)) + AllianceBonus(type);
    if (isMayorBonus(type)) sum += OfficeBonus(Game::CommandersHandler.GetMayor(), type);
    if (isDefenderBonus(type)) sum += OfficeBonus(Game::CommandersHandler.GetDefender(), type);
    if (includeHero && !Game::HeroHandler.IsCaptured()) sum += HeroSkillTypes::GetBonusEquivalentValue(type);
    if (isGlobalBuff(type)) sum += Game::GetGlobalBuff(type);
    return sum;
}

float Bonuses::GetBonusValue(Type type, const Commander *commander) const {
    return static_cast<float>(Stored(type)) + OfficeBonus(commander, type);
}

float Bonuses::GetSetBonusValue(Type type, const Commander &commander) {
    OrderedMap<int, int> worn; // pieces by set
    for (const CommanderEquipmentItem &item : Game::CommanderEquipmentItems) {
        const EquipmentItem *definition =
            item.IsEquippedOnCommander(commander.CommanderID) ? item.GetItemDefinition() : nullptr;
        if (definition && definition->Set != 0) ++worn[definition->Set];
    }
    float value = 0;
    for (const auto &[set, pieces] : worn) {
        const auto bonuses = std::find_if(Game::CommanderSetsBonuses.begin(), Game::CommanderSetsBonuses.end(),
                                          [id = set](const CommanderSetBonuses &entry) { return entry.SetId == id; });
        if (pieces < 2 || bonuses == Game::CommanderSetsBonuses.end()) continue;
        for (const CommanderSetItemsBonuses &tier : bonuses->BonusesPerItemsCount)
            if (tier.ItemsCount <= pieces) value = tier.Bonuses.Get(type, value); // replaces what a lower tier gives
    }
    return value;
}

float Bonuses::GetBonusOnCommanderFromSkills(const Commander &commander, Type type) {
    return HeroSkillTypes::GetOwnBonusValue(commander, type);
}

float Bonuses::GetCommanderMarchRealSpeed(float speed, const Commander *commander, March::Type march,
                                          bool isWonderMarch) const {
    const auto own = [&](Type type) { return GetBonusValue(type, commander); };
    float bonus = 0;
    switch (march) {
    case March::Type::Gather: bonus = own(GatheringMarchSpeed) + AllianceBonus(GatheringMarchSpeed); break;
    case March::Type::ReturningAttack:
    case March::Type::AttackMonster:
        bonus = own(MonsterMarchSpeed) + AllianceBonus(MonsterMarchSpeed) + AllianceBonus(RallyMarchSpeed);
        break;
    case March::Type::Trade:
    case March::Type::ReturningTrade: bonus = own(TradeMarchSpeed); break;
    case March::Type::RallyFortStart:
        bonus = own(RallyMarchSpeed) + own(MonsterMarchSpeed) + AllianceBonus(MonsterMarchSpeed)
                + AllianceBonus(RallyMarchSpeed);
        break;
    case March::Type::RallyStart: bonus = own(RallyMarchSpeed) + AllianceBonus(RallyMarchSpeed); break;
    default: break;
    }
    if (isWonderMarch) bonus += own(WonderMarchSpeed);
    return Raised(speed, bonus + Game::GetGlobalBuff(MarchSpeed) + own(MarchSpeed));
}

float Bonuses::GetMarchRealSpeed(float speed, bool includeHero, March::Type march) const {
    float bonus = GetBonusValue(MarchSpeed, includeHero);
    switch (march) {
    case March::Type::Gather: bonus += GetBonusValue(GatheringMarchSpeed, includeHero); break;
    case March::Type::ReturningAttack:
    case March::Type::AttackMonster: bonus += GetBonusValue(MonsterMarchSpeed, includeHero); break;
    case March::Type::Trade:
    case March::Type::ReturningTrade: bonus += GetBonusValue(TradeMarchSpeed, true); break;
    default: break;
    }
    return Raised(speed, bonus);
}

int Bonuses::GetHealingRealTime(float seconds) const { return Shortened(seconds, GetHealTroopsBonus()); }

float Bonuses::SpeedWithMayor(Type type, int skills) const {
    const Commander *mayor = Game::CommandersHandler.GetMayor();
    const float own = static_cast<float>(Sent(type));
    return mayor ? own + mayor->GetBonusValue(type) + static_cast<float>(HeroSkillTypes::GetBonusValue(*mayor, skills))
                 : own;
}

static float HeroSkill(int skills) {
    return Game::HeroHandler.IsCaptured() ? 0 : static_cast<float>(HeroSkillTypes::GetBonusValue(skills));
}

float Bonuses::GetBonusTrainingSpeed() const { return SpeedWithMayor(TroopTraining, HeroSkillTypes::Troop_Training); }
int Bonuses::GetTrainingRealTime(float seconds) const { return Shortened(seconds, GetBonusTrainingSpeed()); }

float Bonuses::GetBonusResearchSpeed() const {
    return SpeedWithMayor(Research, HeroSkillTypes::Research) + HeroSkill(HeroSkillTypes::Research)
           + AllianceBonus(Research);
}
int Bonuses::GetNewResearchRealTime(int seconds) const { return ShortenedExactly(seconds, GetBonusResearchSpeed()); }

float Bonuses::GetBonusConstructionSpeed() const {
    return SpeedWithMayor(Construction, HeroSkillTypes::Construction) + HeroSkill(HeroSkillTypes::Construction)
           + AllianceBonus(Construction);
}
int Bonuses::GetNewConstructionRealTime(int seconds) const {
    return ShortenedExactly(seconds, GetBonusConstructionSpeed());
}

float Bonuses::GetBonusMarchSize(const Commander *commander) const {
    return static_cast<float>(Stored(MarchSize)) + (commander ? commander->GetBonusValue(MarchSize) : 0);
}
std::uint32_t Bonuses::GetRealMarchSize(std::uint32_t size, const Commander *commander) const {
    return Truncate<std::uint32_t>(Raised(static_cast<float>(size), GetBonusMarchSize(commander)));
}

float Bonuses::GetBonusTroopLoad(bool includeHero) const {
    return static_cast<float>(Sent(TroopLoad))
           + (includeHero ? static_cast<float>(HeroSkillTypes::GetBonusValue(HeroSkillTypes::Troop_Load)) : 0);
}
int Bonuses::GetRealTroopLoad(int load, bool includeHero) const {
    return Truncate<int>(Raised(static_cast<float>(load), GetBonusTroopLoad(includeHero)));
}
int Bonuses::GetRealTroopFromLoad(int load, float perTroop, bool includeHero) const {
    const float each = Raised(perTroop, GetBonusTroopLoad(includeHero));
    return each == 0 ? 0 : Truncate<int>(static_cast<float>(load) / each);
}

float Bonuses::GetBonusTroopLoad(const Commander *commander) const {
    float sum = static_cast<float>(Stored(TroopLoad));
    if (commander)
        sum += static_cast<float>(HeroSkillTypes::GetBonusValue(*commander, HeroSkillTypes::Troop_Load))
               + commander->GetBonusValue(TroopLoad) + AllianceBonus(TroopLoad);
    return sum;
}
float Bonuses::GetRealTroopLoad(float load, const Commander *commander) const {
    return Raised(load, GetBonusTroopLoad(commander));
}
int Bonuses::GetRealTroopFromLoad(int load, float perTroop, const Commander *commander) const {
    const float each = Raised(std::trunc(perTroop), GetBonusTroopLoad(commander));
    if (load <= 0 || each <= 0) return 0;
    return Truncate<int>(std::ceil(static_cast<double>(load) / each));
}
