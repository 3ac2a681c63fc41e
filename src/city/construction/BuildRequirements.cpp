#include "city/construction/BuildRequirements.h"
#include "bonuses/Bonuses.h"
#include "platform/Numbers.h"

namespace Game {
std::uint8_t constructionMaxLevel = 0;
}

namespace {

void ReadBonuses(Node json, OrderedMap<QString, int> &bonuses) {
    ForEach(json, [&bonuses](std::string_view bonus, Node value) {
        if (const int percent = ConvertJson::ToInt32(value); percent >= 1)
            bonuses.Add(ConvertJson::KeyTo<QString>(bonus), percent);
    });
}

} // namespace

void BuildRequirementLevel::Read(Node json) {
    Fields{json}("time", Time)("marchCapacity", MarchCapacity)("activeMarchesCapacity", ActiveMarchesCapacity)(
        "activeScoutMarchesCapacity", ActiveScoutsCapacity)("maxAllianceHelp", MaxAllianceHelp)(
        "totalPower", TotalPower)("trapCapacity", TrapCapacity)("production", Production)("capacity", Capacity)(
        "totalScout", TotalScout)("totalTax", TotalTax)("kingTax", KingTax)(
        "totalResourceHelpCapacity", TotalResourceHelpCapacity)("totalCollectionLimit", TotalCollectionLimit)(
        "totalReinforceCapacity", TotalReinforceCapacity)("totalRallyCapacity", TotalRallyCapacity)(
        "buildings", Buildings)("resources", Resources)("imprisonedKilledPercentage", ImprisonedKilledPercentage)(
        "resurrectCapacity", LiberateCapacity)("reviveTime", LiberateTime);
    if (json["capacity"].IsObject()) Fields{json}("capacity", StoreCapacity);
    ReadBonuses(json["bonuses"], Bonuses);
    ReadBonuses(json["totalBonuses"], TotalBonuses);
    LevelRewards::Read(json["rewards"], "resources");
    Fields{json["rewards"]}("resources", RewardResources);
    ForEach(json["requirements"]["items"], [this](Node item) {
        ItemsRequired.Add(ConvertJson::ToInt32(item["id"]), ConvertJson::ToInt32(item["amount"]));
    });
}

void BuildRequirement::Read(Node json) {
    Fields{json}("canDemolish", CanDemolish)("canBuildMoreThanOne", CanBuildMoreThanOne)("levels", Levels);
}

BuildRequirementsData::BuildRequirementsData(const UnreadJson &buildings) { buildings.ReadInto(Buildings); }

const BuildRequirementLevel *BuildRequirementsData::Find(int type, int level) const {
    const auto *building = level <= Game::constructionMaxLevel ? Buildings.Find(type) : nullptr;
    return building ? (*building)->Levels.Find(level) : nullptr;
}

std::uint8_t BuildRequirementsData::GetMaxLevel(int type) const {
    const auto *building = Buildings.Find(type);
    return building ? static_cast<std::uint8_t>(std::min<std::size_t>((*building)->Levels.size(), 255)) : 0;
}

int BuildRequirementsData::GetHighestLevel(int type) const {
    int level = Game::constructionMaxLevel;
    while (level > 0 && !HasBuildingOfLevel(type, level)) --level;
    return level;
}

bool BuildRequirementsData::CanDemolish(int type) const {
    const auto *building = Buildings.Find(type);
    return building && (*building)->CanDemolish;
}

bool BuildRequirementsData::CanBuildMultiple(int type) const {
    const auto *building = Buildings.Find(type);
    return building && (*building)->CanBuildMoreThanOne;
}

float BuildRequirementsData::GetReward(int type, int level, const QString &key) const {
    const auto *rewards = GetRewards(type, level);
    return rewards ? rewards->Get(key) : 0;
}

int BuildRequirementsData::GetBonusesValue(const QString &bonus, int level, int type) const {
    const auto *bonuses = GetBonuses(type, level);
    return bonuses ? bonuses->Get(bonus) : 0;
}

int BuildRequirementsData::GetTotalBonusesValue(int type, int level, const QString &bonusKey) const {
    const auto *bonuses = Table(&Level::TotalBonuses, type, level);
    return bonuses ? bonuses->Get(bonusKey) : 0;
}

bool BuildRequirementsData::DisplayDetailsAsBonus(int type, int level) const {
    const auto *bonuses = GetBonuses(type, level);
    return bonuses && !bonuses->empty();
}

// In single precision, as the servers calculate.
static std::uint32_t Raise(int capacity, float percent) {
    return Truncate<std::uint32_t>((percent / 100 + 1) * static_cast<float>(std::max(capacity, 0)));
}

std::uint32_t BuildRequirementsData::GetCapacity(int type, int level) const {
    float percent = 0;
    if (type == BuildingsTypes::PRISON_CAMP) percent = Game::m_Bonuses.GetBonusValue(Bonuses::PrisonCapacity, true);
    if (type == BuildingsTypes::STOREHOUSE) percent = Game::m_Bonuses.GetBonusValue(Bonuses::VaultCapacity, true);
    if (type == BuildingsTypes::HOSPITAL) percent = Game::m_Bonuses.GetBonusValue(Bonuses::HospitalCapacity, true);
    return Raise(Value(&Level::Capacity, type, level), percent);
}

std::uint32_t BuildRequirementsData::GetVaultCapacity(int resourceType, int level) const {
    const auto *capacities = Table(&Level::StoreCapacity, BuildingsTypes::STOREHOUSE, level);
    if (!capacities) return 0;
    return Raise(capacities->Get(resourceType), Game::m_Bonuses.GetBonusValue(Bonuses::VaultCapacity, true));
}
