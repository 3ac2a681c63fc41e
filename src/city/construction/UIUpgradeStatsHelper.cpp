#include "city/construction/UIUpgradeStatsHelper.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "commanders/Commander.h"
#include "core/utils/Text.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Numbers.h"
#include "research/ResearchTypes.h"
#include "state/Resource.h"

using enum Requirements::RequirementType;
using Stats = std::vector<UpgradeStatRowData>;

namespace {

using Text = QString (*)();

struct NamedReward {
    const char *key;
    Text label;
    int (BuildRequirementsData::*total)(int level) const = nullptr;
    bool isPercentage = false;
};

const NamedReward namedRewards[] = {
    {"reinforceCapacity", ScriptLocalization::ReinforceCapacity, &BuildRequirementsData::GetEmbassyReinforceCapacity},
    {"resourceHelpCapacity", ScriptLocalization::ResourceHelpCapacity, &BuildRequirementsData::GetResourceHelpCapacity},
    {"collectionLimit", ScriptLocalization::GoldMineGiftsADay, &BuildRequirementsData::GetTotalCollectionLimit},
    {"marchesCapacity", ScriptLocalization::TotalMarches, &BuildRequirementsData::GetActiveMarchesCapacity},
    {"rallyCapacity", ScriptLocalization::RallyCapacity, &BuildRequirementsData::GetHallOfWarRallyCapacity},
    {"allRallyCapacity", ScriptLocalization::RallyCapacity},
    {"extraMarchCapacity", ScriptLocalization::ExtraMarchCapacity, &BuildRequirementsData::GetMarchSize},
    {"allianceHelp", ScriptLocalization::HelpAllTitleWindow, &BuildRequirementsData::GetMaxAllianceHelp},
    {"kingTaxReduction", ScriptLocalization::KingTaxReduction, nullptr, true},
    {"taxReduction", ScriptLocalization::TaxReduction, nullptr, true},
};

const std::pair<const char *, Text> bonusLabels[] = {
    {"researchSpeed", ScriptLocalization::ResearchSpeedBonus},
    {"trainingSpeed", ScriptLocalization::ResearchTrainingSpeed},
    {"troopAttackDebuffInDefense", ScriptLocalization::WatchTowerMoreInforRightColumnHeader},
    {"troopAttackDebuff", ScriptLocalization::WatchTowerMoreInforRightColumnHeader},
    {"troopDefense", ScriptLocalization::ResearchTroopDefense},
    {"tradeMarchSpeed", ScriptLocalization::TradeHouseRightColumnHeader},
    {"troopHealth", ScriptLocalization::ResearchTroopHealth},
    {"troopAttack", ScriptLocalization::ResearchTroopAttack},
    {"troopDefenseDebuff", ScriptLocalization::ResearchTroopDefenseDebuff},
};

// Researches that unlock a countable benefit, such as march slots.
const std::pair<int, Text> unlockLabels[] = {
    {ResearchTypes::Combat_AdvancedVault, ScriptLocalization::ResearchAdvancedVaultBonus},
    {ResearchTypes::Combat_MarchSlot, ScriptLocalization::ResearchMarchSlotBonus},
    {ResearchTypes::Combat_EquipmentSlot, ScriptLocalization::ResearchEquipmentSlot},
    {ResearchTypes::Combat_EquipmentSkillPreset, ScriptLocalization::ResearchEquipmentSkillPresetBonus},
    {ResearchTypes::Combat_MarchPreset, ScriptLocalization::ResearchMarchPresetBonus},
    {ResearchTypes::Combat_WonderRallyCapacity, ScriptLocalization::ResearchWonderRallyCapacityBonus},
    {ResearchTypes::Combat_AttackRallyCapacity, ScriptLocalization::ResearchAttackRallyCapacityBonus},
    {ResearchTypes::Supply_UnlockSupplySlot, ScriptLocalization::ResearchSuppliesSlot1},
    {ResearchTypes::Supply_UnlockSupplySlot2, ScriptLocalization::ResearchSuppliesSlot2},
};

template<class Key, std::size_t size> const auto *Find(const std::pair<Key, Text> (&table)[size], const auto &key) {
    const auto found =
        std::find_if(std::begin(table), std::end(table), [&](const auto &row) { return key == row.first; });
    return found == std::end(table) ? nullptr : found;
}

void AddRewards(Stats &stats, Requirements::RequirementType kind, int type, int level) {
    const auto *rewards = Game::m_Requirements.GetRewards(kind, type, level);
    if (!rewards) return;
    for (const auto &[key, value] : *rewards) {
        if (key == "resource" || key == "xp" || !value) continue; // 0: no increase at this level
        const auto known = std::find_if(std::begin(namedRewards), std::end(namedRewards),
                                        [&](const NamedReward &reward) { return key == reward.key; });
        const NamedReward reward = known == std::end(namedRewards) ? NamedReward{"", nullptr} : *known;
        const int total = reward.total ? (Game::m_Requirements.BuildRequirementsData.*reward.total)(level) : 0;
        const QString label = reward.label ? reward.label() : Utils::FormatCamelCaseStrings(key, true);
        stats.push_back({{}, label, value, Unsigned(total), reward.isPercentage});
    }
}

void AddBonuses(Stats &stats, int type, int level) {
    const BuildRequirementsData &levels = Game::m_Requirements.BuildRequirementsData;
    const auto *bonuses = levels.GetBonuses(type, level);
    if (!bonuses) return;
    for (const auto &[key, value] : *bonuses)
        if (const auto *known = Find(bonusLabels, key))
            stats.push_back({{},
                             known->second(),
                             static_cast<double>(value),
                             Unsigned(levels.GetTotalBonusesValue(type, level, key)),
                             true});
}

void AddResearch(Stats &stats, int type, int level) {
    const ResearchRequirementsData &levels = Game::m_Requirements.ResearchRequirementsData;
    const QString name = ResearchTypes::names(type);
    const auto unlock = [&stats](const QString &what) {
        stats.push_back({{}, ScriptLocalization::UnlocksWithResearch().replace("{UNLOCKED}", what)});
    };
    if (const int amount = levels.GetBenefits(type, level)) {
        if (const auto *known = Find(unlockLabels, type))
            stats.push_back(
                {{}, known->second(), static_cast<double>(amount), Unsigned(levels.GetTotalBenefits(type, level))});
        else
            unlock(name); // a troop type, without an amount
    }
    if (const int bonus = levels.GetBonus(type, level))
        stats.push_back({{}, name, static_cast<double>(bonus), Unsigned(levels.GetTotalBonus(type, level)), true});
    if (const auto *commanders = levels.GetCommanders(type, level))
        for (const std::uint32_t id : *commanders)
            if (const Commander *commander = Game::CommandersHandler.GetCommander(id)) unlock(commander->Name());
    if (stats.empty()) stats.push_back({{}, ResearchTypes::details(type)}); // new troops, for example, have no figures
}

void AddCapacities(Stats &stats, int type, int level) {
    using namespace BuildingsTypes;
    using namespace ScriptLocalization;
    const BuildRequirementsData &levels = Game::m_Requirements.BuildRequirementsData;
    const auto add = [&](const QString &label, const auto &valueAt, bool isPercentage = false) {
        const auto next = static_cast<std::int64_t>(valueAt(level));
        const auto now = level > 1 ? static_cast<std::int64_t>(valueAt(level - 1)) : 0;
        if (next != now)
            stats.push_back(
                {{}, label, static_cast<double>(next - now), static_cast<std::uint32_t>(next), isPercentage});
    };
    const auto capacity = [&](int at) { return levels.GetCapacity(type, at); };
    switch (type) {
    case WATCHTOWER:
        if (const QString ability = Localization::Text("WatchTowerAbility" + QString::number(level));
            !ability.isEmpty())
            stats.push_back({{}, ability});
        break;
    case HOUSE:
    case FARM:
    case LUMBER_CAMP:
    case IRON_MINE:
    case QUARRY:
        add(HourlyIncome(), [&](int at) { return Unsigned(levels.GetProduction(type, at)); });
        add(Capacity(), capacity);
        break;
    case BARRACKS:
    case HOSPITAL:
        add(TroopCapacityKey(), capacity);
        break;
    case STOREHOUSE:
        if (const auto *resources = levels.GetResourcesRewards(type, level); resources && !resources->empty()) {
            stats.push_back({{}, StorehouseResourcesProtected()});
            for (const auto &[resource, _] : *resources) {
                const QString name = ResourcesTypes::names(resource);
                add(name.isEmpty() ? IncreasedCapacity() : name,
                    [&, kind = resource](int at) { return levels.GetVaultCapacity(kind, at); });
            }
        }
        break;
    case PRISON_CAMP:
        if (levels.GetImprisonedKilledPercentage(type, level - 1))
            add(
                PrisonCampImprisonedKilledPercentage(),
                [&](int at) { return levels.GetImprisonedKilledPercentage(type, at); }, true);
        add(PrisonCampCapacity(), capacity);
        add(PrisonCampResurrectCapacity(), [&](int at) { return levels.GetLiberateCapacity(type, at); });
        stats.push_back({{},
                         PrisonCampReviveTime(),
                         static_cast<double>(levels.GetLiberateTime(type, level - 1)),
                         levels.GetLiberateTime(type, level),
                         false,
                         true});
        break;
    default:
        break;
    }
}

} // namespace

Stats UIUpgradeStatsHelper::Collect(Requirements::RequirementType kind, int type, int level) {
    Stats stats;
    AddRewards(stats, kind, type, level);
    if (kind == Research) {
        AddResearch(stats, type, level);
    } else {
        AddBonuses(stats, type, level);
        AddCapacities(stats, type, level);
    }
    return stats;
}

void UIUpgradeStatsHelper::SetStats(Requirements::RequirementType kind, int type, int level, int tile) {
    const bool isNew = level < 2;
    const bool isDefined = Game::m_Requirements.GetRewards(kind, type, level); // false beyond the highest level
    _nextLevelLabel->setVisible(isDefined);
    _currentLevelLabel->setVisible(!isNew);
    _currentLevelLabel->setText(QString("%1 %2").arg(ScriptLocalization::Level()).arg(level - 1));
    _nextLevelLabel->setText(isNew ? QString("%1 %2").arg(ScriptLocalization::Level()).arg(level)
                                   : QString::number(level));
    _infoButton->setVisible(kind == Research || (!isNew && type != BuildingsTypes::GOLD_MINE));
    _infoButton->SetButtonActions(
        [=] { kind == Research ? CityDoors::OpenResearchStats(type) : CityDoors::OpenBuildingStats(type, tile); });

    _data = Collect(kind, type, level);
    setVisible(isDefined && !_data.empty());
    _stats->Fill<UIComponentDynamicValuesRow>(_data.size(), [this](UIComponentDynamicValuesRow &row, int i) {
        row.SetForUpgradeStat(_data[static_cast<std::size_t>(i)]);
    });
}

void UIUpgradeRewardsHelper::SetRewards(Requirements::RequirementType kind, int type, int level) {
    struct Reward {
        QString icon, name;
        std::int64_t value;
    };
    std::vector<Reward> rewards;
    if (const std::uint32_t power = Game::m_Requirements.GetRewardPower(kind, type, level))
        rewards.push_back({"power", ScriptLocalization::Power(), power});
    if (const auto *items = Game::m_Requirements.GetRewardItems(kind, type, level))
        for (const auto &[id, count] : *items)
            rewards.push_back({Game::m_Items.IconOf(id), Game::m_Items.TitleOf(id), count});
    setVisible(!rewards.empty());
    const std::size_t count = rewards.size();
    _rewards->Fill<UIComponentDynamicValuesRow>(
        count, [rewards = std::move(rewards)](UIComponentDynamicValuesRow &row, int i) {
            const Reward &reward = rewards[static_cast<std::size_t>(i)];
            row.SetForDarkTextAndIcon(reward.name, Utils::FormatNumberKiloSmall(reward.value), reward.icon);
        });
}

#include "moc_UIUpgradeStatsHelper.cpp"
