#include "alliances/research/AllianceResearch.h"
#include "alliances/AllianceDefinitions.h"
#include "bonuses/SentBonuses.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"

void Donation::Read(Node json) {
    for (const auto &[resource, amount] : json.Members()) {
        ResourceId = ConvertJson::KeyTo<int>(resource);
        Amount = ConvertJson::ToInt32(amount);
    }
}

void AllianceExpertise::ExpertiseActivateData::Read(Node json) {
    Fields{json}("alliancePoints", AlliancePoints)("researchPoints", ResearchPoints)("resources", ResourceRequirements);
}

void AllianceExpertise::Read(Node json) {
    Fields{json}("donate", Donate)("activate", ActivateData)("duration", Duration)("bonus", Bonus)("cooldown",
                                                                                                   Cooldown);
}

void AllianceResearchLevel::Requirements::Read(Node json) {
    Fields{json}("researchPoints", ResearchPointsRequirements)("resources", ResourceRequirements);
}

void AllianceResearchLevel::Read(Node json) {
    Fields{json}("donate", Donate)("timeToComplete", TimeToComplete)("bonus", Bonus)("benefits", Benefit)(
        "totalBonus", TotalBonus)("totalBenefits", TotalBenefit)("bonusId", BonusId)(
        "startResearch", LevelRequirements)("requirements", PrerequisitesRequirements);
    if (json["expertise"]) Expertise.emplace().Read(json["expertise"]);
}

AllianceResearch::AllianceResearch(const UnreadJson &json, int id) {
    for (const auto &[key, level] : json.Members()) Config.Levels.emplace_back().Read(level);
    if (Config.Levels.empty()) throw std::invalid_argument("An alliance research without levels.");
    Config.MaxLevel = static_cast<int>(Config.Levels.size());
    Config.ResearchId = static_cast<std::uint32_t>(id);
    if (id <= static_cast<int>(AllianceResearchType::AllianceShieldExpertise))
        Config.Type = static_cast<AllianceResearchType>(id);
}

// ---- Names, bonuses and icons

namespace {

struct Appearance {
    const char *name; // part of its localization terms
    SentBonuses::Type bonus;
    const char *icon;
    const char *expertiseIcon = nullptr;
};
constexpr Appearance appearances[] = {
    {"None", SentBonuses::None, ""},
    {"AllianceHelp", SentBonuses::AllianceHelp, "allianceHelp"},
    {"GreaterAlliance", SentBonuses::GreaterAlliance, "greaterAlliance"},
    {"Construction", SentBonuses::Construction, "constructionSpeed"},
    {"Research", SentBonuses::Research, "researchSpeed"},
    {"MonsterAttack", SentBonuses::MonsterAttack, "monsterAttack"},
    {"CommanderXp", SentBonuses::CommanderXp, "commanderXp"},
    {"MonsterMarchSpeed", SentBonuses::MonsterMarchSpeed, "monsterMarchSpeed"},
    {"FoodGathering", SentBonuses::FoodGathering, "foodGathering"},
    {"WoodGathering", SentBonuses::WoodGathering, "woodGathering"},
    {"StoneGathering", SentBonuses::StoneGathering, "stoneGathering"},
    {"IronGathering", SentBonuses::IronGathering, "ironGathering"},
    {"SilverGathering", SentBonuses::SilverGathering, "silverGathering"},
    {"TroopLoad", SentBonuses::TroopLoad, "troopLoad"},
    {"GatheringMarchSpeed", SentBonuses::GatheringMarchSpeed, "gatheringMarchSpeed"},
    {"MonsterAttack2", SentBonuses::MonsterAttack, "monsterAttack"},
    {"MonsterMarchSpeed2", SentBonuses::MonsterMarchSpeed, "monsterMarchSpeed"},
    {"TroopHealing", SentBonuses::TroopHealing, "troopsHealing"},
    {"FoodGathering2", SentBonuses::FoodGathering, "foodGathering"},
    {"WoodGathering2", SentBonuses::WoodGathering, "woodGathering"},
    {"StoneGathering2", SentBonuses::StoneGathering, "stoneGathering"},
    {"IronGathering2", SentBonuses::IronGathering, "ironGathering"},
    {"SilverGathering2", SentBonuses::SilverGathering, "silverGathering"},
    {"GreaterAlliance2", SentBonuses::GreaterAlliance, "greaterAlliance"},
    {"InfantryAttack", SentBonuses::InfantryAttack, "infantryAttack"},
    {"RangedAttack", SentBonuses::RangedAttack, "rangedAttack"},
    {"CavalryAttack", SentBonuses::CavalryAttack, "cavalryAttack"},
    {"SiegeAttack", SentBonuses::SiegeAttack, "siegeAttack"},
    {"MonsterMarchSpeed3", SentBonuses::MonsterMarchSpeed, "monsterMarchSpeed"},
    {"InfantryDefense", SentBonuses::InfantryDefense, "infantryDefense"},
    {"RangedDefense", SentBonuses::RangedDefense, "rangedDefense"},
    {"CavalryDefense", SentBonuses::CavalryDefense, "cavalryDefense"},
    {"SiegeDefense", SentBonuses::SiegeDefense, "siegeDefense"},
    {"RallyMarchSpeed", SentBonuses::RallyMarchSpeed, "rallyMarchSpeed"},
    {"InfantryHealth", SentBonuses::InfantryHealth, "infantryHealth"},
    {"RangedHealth", SentBonuses::RangedHealth, "rangedHealth"},
    {"CavalryHealth", SentBonuses::CavalryHealth, "cavalryHealth"},
    {"SiegeHealth", SentBonuses::SiegeHealth, "siegeHealth"},
    {"RallyMarchSpeed2", SentBonuses::RallyMarchSpeed, "rallyMarchSpeed"},
    {"InfantryHealthDebuff", SentBonuses::InfantryHealthDebuff, "infantryHealthDebuff"},
    {"RangedHealthDebuff", SentBonuses::RangedHealthDebuff, "rangedHealthDebuff"},
    {"CavalryHealthDebuff", SentBonuses::CavalryHealthDebuff, "cavalryHealthDebuff"},
    {"SiegeHealthDebuff", SentBonuses::SiegeHealthDebuff, "siegeHealthDebuff"},
    {"AllRallyCapacity", SentBonuses::None, "allRallyCapacity"},
    {"FasterRallyPreparation", SentBonuses::FasterRallyPreparation, "fasterRallyPrep"},
    {"TroopAttackExpertise", SentBonuses::None, "research_troop_attack", "expertise_troop_attack"},
    {"MonsterMarchSpeedExpertise", SentBonuses::None, "research_monster_march_speed", "expertise_tech_monster_march"},
    {"HospitalCapacityExpertise", SentBonuses::None, "hospitalCapacityBuff", "expertise_hospital_capacity"},
    {"TroopDefenseExpertise", SentBonuses::None, "research_troop_defense", "expertise_unit_defense"},
    {"MoreLordXpExpertise", SentBonuses::None, "research_alliance_commander_xp", "expertise_commander_xp"},
    {"GatheringSpeedExpertise", SentBonuses::None, "gatheringSpeed", "expertise_gathering_speed"},
    {"ResourcePointExpertise", SentBonuses::None, "resource_center_icon", "expertise_resource_point"},
    {"AllianceShieldExpertise", SentBonuses::None, "alliance_peaceShield", "expertise_alliance_shield"},
};

const Appearance &AppearanceOf(AllianceResearchType type) {
    const auto index = static_cast<std::size_t>(type);
    return appearances[index < std::size(appearances) ? index : 0];
}

QString TextOf(AllianceResearchType type, const char *what) {
    return Localization::Text(QString("AllianceResearch%1%2").arg(AppearanceOf(type).name, what));
}

} // namespace

QString AllianceResearch::GetResearchTitle(AllianceResearchType type) {
    const QString title = TextOf(type, "Title");
    return title.isEmpty() ? ScriptLocalization::AllianceResearch() : title;
}
QString AllianceResearch::GetResearchDescription(AllianceResearchType type) { return TextOf(type, "Description"); }
QString AllianceResearch::GetBonusEquivalent() const {
    return SentBonuses::GetBonusLocalizedName(AppearanceOf(Config.Type).bonus);
}

QString AllianceResearchConfig::GetAllianceResearchIconName(int type) {
    return AppearanceOf(static_cast<AllianceResearchType>(type)).icon;
}
QString AllianceResearch::GetIconName() const {
    const Appearance &appearance = AppearanceOf(Config.Type);
    return appearance.expertiseIcon ? appearance.expertiseIcon : appearance.icon;
}

// ---- Levels

const AllianceResearchLevel *AllianceResearch::GetResearchNextLevel() const {
    const auto next = static_cast<std::size_t>(std::max(Player.CurrentLevel, 0));
    return next < Config.Levels.size() ? &*Config.Levels[next] : nullptr;
}

const AllianceResearchLevel &AllianceResearch::GetCurrentResearchLevel() const {
    const std::size_t current = Player.CurrentLevel > 0 ? static_cast<std::size_t>(Player.CurrentLevel) - 1 : 1;
    return *Config.Levels[std::min(current, Config.Levels.size() - 1)];
}

bool AllianceResearch::AreMet(const OrderedMap<int, int> &prerequisites) {
    return std::ranges::all_of(prerequisites, [](const auto &needed) {
        const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(needed.first);
        return research && research->Player.CurrentLevel >= needed.second;
    });
}

bool AllianceResearch::IsLocked() const {
    const AllianceResearchLevel *next = GetResearchNextLevel();
    return next && !AreMet(next->PrerequisitesRequirements);
}

bool AllianceResearch::AreRequirementsMet() const {
    const std::size_t reached = static_cast<std::size_t>(std::max(Player.CurrentLevel - 1, 0));
    return AreMet(Config.Levels[std::min(reached, Config.Levels.size() - 1)]->PrerequisitesRequirements);
}

ResearchState AllianceResearch::GetState() const {
    if (!Player.ResearchAtMaxLevel && IsLocked()) return ResearchState::Locked;
    if (Player.ResearchInProgress) return ResearchState::InProgress;
    return Player.ResearchAtMaxLevel ? ResearchState::MaxLevel : ResearchState::Active;
}

DonationGoal AllianceResearch::GoalOfLevel() const {
    const AllianceResearchLevel *next = GetResearchNextLevel();
    if (!next) return {};
    return {Player.CurrentResearchPoints, next->LevelRequirements.ResearchPointsRequirements, next->Donate};
}

// Subtracts the next level's share, which isn't reached yet; -1 means none.
static int Reached(int total, int next) { return total - (next == -1 ? 0 : next); }

int AllianceResearch::CurrentLevelBonus() const {
    const AllianceResearchLevel *next = GetResearchNextLevel();
    return next ? Reached(next->TotalBonus, next->Bonus) : Config.Levels.back()->TotalBonus;
}

int AllianceResearch::CurrentLevelBenefit() const {
    const AllianceResearchLevel *next = GetResearchNextLevel();
    return next ? Reached(next->TotalBenefit, next->Benefit) : Config.Levels.back()->TotalBenefit;
}

bool AllianceResearch::TakesDonations(bool isExpertise) const {
    if (isExpertise) return Player.CurrentExpertiseLevel > 0 && !GoalOfExpertise().IsReached();
    return GetResearchNextLevel() && !IsLocked() && !GoalOfLevel().IsReached();
}

bool AllianceResearch::CanStartResearch() const { return GetResearchNextLevel() && GoalOfLevel().IsReached(); }

const AllianceResearch *Game::FindAllianceResearchInProgress() {
    for (const auto &[type, research] : AllianceResearchDefinitions)
        if (research.Player.ResearchInProgress) return &research;
    return nullptr;
}

// ---- Expertise

bool AllianceResearch::HasExpertise() const { return AppearanceOf(Config.Type).expertiseIcon; }

const AllianceExpertise &AllianceResearch::GetCurrentExpertiseLevel() const {
    static const AllianceExpertise none;
    const std::size_t current = static_cast<std::size_t>(std::max(Player.CurrentExpertiseLevel - 1, 0));
    const auto &expertise = Config.Levels[std::min(current, Config.Levels.size() - 1)]->Expertise;
    return expertise ? *expertise : none;
}

DonationGoal AllianceResearch::GoalOfExpertise() const {
    const AllianceExpertise &expertise = GetCurrentExpertiseLevel();
    return {Player.CurrentExpertiseResearchPoints, expertise.ActivateData.ResearchPoints, expertise.Donate};
}

// A resource centre has an end time of its own, since it may run empty earlier.
DateTime AllianceResearch::GetExpertiseExpireAt() const {
    if (Player.ResourceCenterExpireAt != DateTime()) return Player.ResourceCenterExpireAt;
    return Player.ExpertiseActivatedAt + std::chrono::seconds(GetCurrentExpertiseLevel().Duration);
}
DateTime AllianceResearch::GetExpertiseCooldownExpireAt() const {
    return GetExpertiseExpireAt() + std::chrono::seconds(GetCurrentExpertiseLevel().Cooldown);
}
bool AllianceResearch::IsExpertiseActive() const {
    return Player.ExpertiseActivatedAt != DateTime() && GetExpertiseExpireAt() > Game::ServerNow();
}
bool AllianceResearch::IsExpertiseInCooldown() const {
    return Player.ExpertiseActivatedAt != DateTime() && GetExpertiseCooldownExpireAt() > Game::ServerNow();
}

std::pair<QString, QString> AllianceExpertiseExtensions::GetBonusValue(const AllianceExpertise &expertise, int bonusId,
                                                                       AllianceResearchType type,
                                                                       const AllianceResearchPlayer &player) {
    using namespace ScriptLocalization;
    const QString percent = "+" + Utils::FormatNumber(expertise.Bonus) + "%";
    if (bonusId) return {SentBonuses::GetBonusLocalizedName(bonusId), percent};
    switch (type) {
    case AllianceResearchType::AllianceShieldExpertise:
        return {ExpertiseAllianceShieldBonus(), QString()};
    case AllianceResearchType::ResourcePointExpertise:
        return {ExpertiseResourcePointBonus() + " " + QString::number(player.CurrentLevel), " "};
    case AllianceResearchType::GatheringSpeedExpertise: {
        const QString resource = ResourcesTypes::names(player.ExpertiseResourceId);
        return {ResearchGathering() + (resource.isEmpty() ? resource : " <b>(" + resource + ")</b>"), percent};
    }
    default:
        return {};
    }
}
