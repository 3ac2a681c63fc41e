#include "city/buildings/StatTables.h"
#include "alliances/AllianceDefinitions.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "commanders/Commander.h"
#include "commanders/HeroSkillTypes.h"
#include "core/GameSwitcher.h"
#include "core/utils/Text.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "research/Research.h"
#include "state/Resource.h"
#include <set>
#include <utility>

using Utils::FormatNumber, Utils::FormatNumberKilo;

void StatTable::AddTitle(const QString &name) { rows.push_back({.name = name, .values = {}, .isHeader = true}); }

void StatTable::AddHeader(const QStringList &headers) {
    rows.push_back({.name = ScriptLocalization::Level(), .values = headers, .isHeader = true});
}

void StatTable::AddLevel(int level, int currentLevel, const QStringList &values) {
    rows.push_back({.name = QString::number(level),
                    .values = values,
                    .isCurrent = level == currentLevel,
                    .isStriped = level % 2 == 0 && level != Game::constructionMaxLevel});
}

void StatTable::AddNamed(int index, const QString &name, const QString &value) {
    rows.push_back({.name = name, .values = {value}, .isNamed = true, .isStriped = index % 2 == 0});
}

// ---- Buildings

namespace {

using Definitions = BuildRequirementsData;
using namespace BuildingsTypes;

// The values of one level; empty if it gets no row.
using Values = QStringList (*)(const Definitions &, int level);

// Values that a level does not define are -1.
QString Kilo(auto value) { return FormatNumberKilo(std::max(value, decltype(value)(0))); }
QString Percent(auto value) { return Kilo(value) + " %"; }

template<int type> QStringList ProductionAndCapacity(const Definitions &d, int level) {
    return {Kilo(d.GetProduction(type, level)), Kilo(d.GetCapacity(type, level))};
}
template<int type> QStringList Capacity(const Definitions &d, int level) { return {Kilo(d.GetCapacity(type, level))}; }

// The bonuses of the level, one per line.
QStringList Lines(const Definitions &d, int type, int level,
                  std::initializer_list<std::pair<const char *, QString>> bonuses) {
    QStringList lines;
    for (const auto &[key, name] : bonuses) {
        const int value = d.GetTotalBonusesValue(type, level, key);
        if (value >= 1) lines.append(Percent(value) + " " + name);
    }
    return lines.isEmpty() ? QStringList() : QStringList(lines.join("\n"));
}

QStringList WatchtowerAbility(const Definitions &d, int level) {
    QString text = Localization::Text("WatchTowerAbility" + QString::number(level));
    if (d.DisplayDetailsAsBonus(WATCHTOWER, level)) {
        if (text.isNull()) text = Localization::Text("WatchTowerAbilityMaxLevel");
        text.replace("{AMOUNT}",
                     QString::number(d.GetTotalBonusesValue(WATCHTOWER, level, "troopAttackDebuffInDefense")));
    }
    return text.isNull() ? QStringList() : QStringList(text);
}

struct BuildingTable {
    const char *description;
    std::vector<const char *> headers;
    Values values;
    // A second table: what high levels give in addition.
    const char *bonusHeader = nullptr;
    int bonusFrom = 0;
    Values bonus = nullptr;
};

template<int type> QStringList TotalBonus(const Definitions &d, int level, const char *key) {
    return {Percent(d.GetTotalBonusesValue(type, level, key))};
}

const std::map<int, BuildingTable> &BuildingTables() {
    using D = const Definitions &;
    static const std::map<int, BuildingTable> tables{
        {CASTLE,
         {"CastleBuildingLongDescription",
          {"MarchCapacity", "TotalMarches", "MaxAllianceHelp"},
          [](D d, int level) -> QStringList {
              return {Kilo(d.GetMarchSize(level)), Kilo(d.GetActiveMarchesCapacity(level)),
                      Kilo(d.GetMaxAllianceHelp(level))};
          },
          GameSwitcherSettings::IsOrlu() ? "CastleMoreInfoRightColumnHeader" : nullptr,
          25,
          [](D d, int level) -> QStringList {
              return {FormatNumber(static_cast<double>(d.GetReward(CASTLE, level, "allRallyCapacity")))};
          }}},
        {WALLS,
         {"WallsMoreInformationTooltip",
          {"AttackBonus"},
          [](D d, int level) { return level > 20 ? TotalBonus<WALLS>(d, level, "troopAttack") : QStringList(); }}},
        {PRISON_CAMP,
         {"PrisonCampMoreInformationTooltip",
          {"PrisonCampCapacity", "PrisonCampResurrectCapacity", "PrisonCampReviveTime"},
          [](D d, int level) -> QStringList {
              return {Kilo(d.GetCapacity(PRISON_CAMP, level)), Kilo(d.GetLiberateCapacity(PRISON_CAMP, level)),
                      Utils::FormatTimeShort(d.GetLiberateTime(PRISON_CAMP, level))};
          },
          "PrisonCampImprisonedKilledPercentage",
          21,
          [](D d, int level) -> QStringList {
              return {Percent(d.GetImprisonedKilledPercentage(PRISON_CAMP, level))};
          }}},
        {STOREHOUSE,
         {"VaultMoreInformationTooltip",
          {"FoodResource", "WoodResource", "StoneResource", "IronResource"},
          [](D d, int level) {
              QStringList values;
              using namespace ResourcesTypes;
              for (const int resource : {FOOD, WOOD, STONE, IRON})
                  values.append(Kilo(d.GetVaultCapacity(resource, level)));
              return values;
          },
          "SilverResource", // which only high levels protect
          1,
          [](D d, int level) {
              const std::uint32_t silver = d.GetVaultCapacity(ResourcesTypes::SILVER, level);
              return silver > 0 ? QStringList(Kilo(silver)) : QStringList();
          }}},
        {HOUSE,
         {"HouseMoreInformationTooltip",
          {"HourlyIncome", "SilverCapacity", "ResearchTrainingSpeed"},
          [](D d, int level) {
              return ProductionAndCapacity<HOUSE>(d, level)
                     << Percent(d.GetTotalBonusesValue(HOUSE, level, "trainingSpeed"));
          },
          "AttackBonus",
          21,
          [](D d, int level) { return TotalBonus<HOUSE>(d, level, "troopAttack"); }}},
        {FARM, {"FarmBuildingLongDescription", {"HourlyIncome", "FoodCapacity"}, ProductionAndCapacity<FARM>}},
        {LUMBER_CAMP,
         {"LumberCampBuildingLongDescription", {"HourlyIncome", "WoodCapacity"}, ProductionAndCapacity<LUMBER_CAMP>}},
        {IRON_MINE,
         {"IronMineBuildingLongDescription", {"HourlyIncome", "IronCapacity"}, ProductionAndCapacity<IRON_MINE>}},
        {QUARRY, {"QuarryBuildingLongDescription", {"HourlyIncome", "StoneCapacity"}, ProductionAndCapacity<QUARRY>}},
        {BARRACKS,
         {"BarracksMoreInformationTooltip",
          {"TrainCapacity"},
          Capacity<BARRACKS>,
          "ArmyBonuses",
          1,
          [](D d, int level) {
              return Lines(d, BARRACKS, level,
                           {{"troopDefense", ScriptLocalization::ResearchTroopDefense()},
                            {"troopDefenseDebuff", ScriptLocalization::ResearchTroopDefenseDebuff()}});
          }}},
        {UNIVERSITY,
         {"UniversityBuildingLongDescription",
          {"ResearchSpeedBonus"},
          [](D d, int level) { return TotalBonus<UNIVERSITY>(d, level, "researchSpeed"); }}},
        {HOSPITAL,
         {"HospitalBuildingLongDescription",
          {"HealCapacity"},
          Capacity<HOSPITAL>,
          "HospitalMoreInfoRighColumnHeader",
          21,
          [](D d, int level) { return TotalBonus<HOSPITAL>(d, level, "troopHealth"); }}},
        {WATCHTOWER, {"WatchTowerMoreInfoTooptip", {"WatchTowerAbilities"}, WatchtowerAbility}},
        {MARKETPLACE,
         {"TradeHouseMoreInfoTooltip",
          {"ResourceHelpCapacity", "TradeTax", "KingTax"},
          [](D d, int level) -> QStringList {
              return {Kilo(d.GetResourceHelpCapacity(level)), Percent(d.GetTradeTax(level)),
                      Utils::FormatNumberDecimal(d.GetKingTax(level), 1) + " %"};
          },
          "TradeHouseRightColumnHeader",
          21,
          [](D d, int level) {
              return Lines(d, MARKETPLACE, level,
                           {{"tradeMarchSpeed", ScriptLocalization::HeroSkillTradeMarchSpeed()},
                            {"gatheringSpeed", ScriptLocalization::ResearchGatheringMarchSpeed()},
                            {"troopLoad", ScriptLocalization::ResearchTroopLoad()},
                            {"goldGathering", ScriptLocalization::ResearchGoldGathering()}});
          }}},
        {EMBASSY,
         {"EmbassyMoreInformationToolTip",
          {"ReinforceCapacity"},
          [](D d, int level) -> QStringList { return {Kilo(d.GetEmbassyReinforceCapacity(level))}; },
          "ResearchTroopDefense",
          21,
          [](D d, int level) { return TotalBonus<EMBASSY>(d, level, "troopDefense"); }}},
        {HALL_OF_WAR,
         {"RallyPointMoreInformationToolTip",
          {"RallyCapacity"},
          [](D d, int level) -> QStringList { return {Kilo(d.GetHallOfWarRallyCapacity(level))}; },
          "AttackBonus",
          21,
          [](D d, int level) { return TotalBonus<HALL_OF_WAR>(d, level, "troopAttack"); }}}};
    return tables;
}

QStringList Texts(const std::vector<const char *> &terms) {
    QStringList texts;
    for (const char *term : terms) texts.append(Localization::Text(term));
    return texts;
}

} // namespace

bool StatTable::Exists(int buildingType) { return BuildingTables().contains(buildingType); }

StatTable StatTable::OfBuilding(int buildingType, int currentLevel) {
    StatTable table{.title = ScriptLocalization::MoreInformationTitleWindow(),
                    .subject = BuildingsTypes::names(buildingType)};
    const auto found = BuildingTables().find(buildingType);
    if (found == BuildingTables().end()) {
        qWarning("No building type.");
        return table;
    }
    const BuildingTable &building = found->second;
    const Definitions &definitions = Game::m_Requirements.BuildRequirementsData;
    table.description = Localization::Text(building.description);
    // The percentage of the shown level if it has one, else that of the player's prison camp.
    const int campLevel = currentLevel > 20 ? currentLevel : Game::GetBuildingLevel(PRISON_CAMP);
    table.description.replace("{PERCENTAGE}", Kilo(definitions.GetImprisonedKilledPercentage(PRISON_CAMP, campLevel)));

    const bool isFrenzy = buildingType == CASTLE && GameManager::IsWarFrenzyOn;
    QStringList headers = Texts(building.headers);
    if (isFrenzy) headers.append(ScriptLocalization::WarFrenzyLevelInformation());
    table.AddHeader(headers);
    const int highest = definitions.GetHighestLevel(buildingType);
    for (int level = 1; level <= highest; ++level) {
        QStringList values = building.values(definitions, level);
        if (isFrenzy)
            values.append(Utils::FormatTimeShort(Game::WarFrenzyDurations.Get(static_cast<std::uint32_t>(level))));
        if (!values.isEmpty()) table.AddLevel(level, currentLevel, values);
    }
    if (!building.bonusHeader) return table;
    bool hasBonuses = false;
    for (int level = building.bonusFrom; level <= highest; ++level) {
        const QStringList values = building.bonus(definitions, level);
        if (values.isEmpty()) continue;
        if (!std::exchange(hasBonuses, true)) table.AddHeader({Localization::Text(building.bonusHeader)});
        table.AddLevel(level, currentLevel, values);
    }
    return table;
}

// ---- Commanders

using HeroSkillTypes::SkillKind;

// Skills with the same effect share a row. The rows are in the order of their first skills.
static void AddSkills(StatTable &table, const Commander &commander, std::optional<int> preset, SkillKind kind) {
    struct Group {
        int group;
        const HeroSkillTypes::HeroSkillDetail *first = nullptr; // gives the row its name
        float sum = 0;
    };
    std::vector<Group> groups;
    for (int id = 1; const auto &skill : HeroSkillTypes::HeroSkillDetails()) {
        if (skill.Kind == kind) {
            auto group =
                std::find_if(groups.begin(), groups.end(), [&](const Group &g) { return g.group == skill.Group; });
            if (group == groups.end()) group = groups.insert(group, {skill.Group});
            if (skill.Rank == 1 && !group->first) group->first = &skill;
            const int level = preset ? commander.GetSkillCurrentLevel(id, *preset) : commander.GetSkillCurrentLevel(id);
            group->sum += commander.GetSkillReward(id, level);
        }
        ++id;
    }
    const auto text = [](float value) { return Utils::FormatWithDecimals(double{value}); };
    const bool isArmy = kind == SkillKind::Military;
    table.AddTitle(isArmy ? ScriptLocalization::ArmyBonuses() : ScriptLocalization::CityBonuses());
    std::set<int> shown{Bonuses::TroopTraining,  Bonuses::Research,        Bonuses::Construction,
                        Bonuses::FoodProduction, Bonuses::StoneProduction, Bonuses::IronProduction,
                        Bonuses::WoodProduction, Bonuses::SilverProduction};
    for (int index = 0; const Group &group : groups) {
        const int bonus = group.first ? group.first->BonusEquivalent : Bonuses::None;
        shown.insert(bonus);
        table.AddNamed(index++, group.first ? Localization::Text(group.first->Name) : QString(),
                       text(group.sum + commander.GetBonusValue(bonus, preset)) + "%");
    }
    for (int type = 1; isArmy && type < Bonuses::count; ++type) {
        const float value = shown.contains(type) ? 0 : commander.GetBonusValue(type, preset);
        if (value <= 0) continue;
        const QString unit = Bonuses::GetBonusUnit(type, static_cast<double>(value)).trimmed();
        table.AddNamed(static_cast<int>(groups.size()), Bonuses::GetBonusLocalizedName(type), text(value) + " " + unit);
    }
}

StatTable StatTable::OfLord(const Commander &commander, std::optional<int> presetSlot) {
    const Commander::Preset *preset = presetSlot ? commander.GetPresetBySlot(*presetSlot) : nullptr;
    StatTable table{.title = ScriptLocalization::LordBoosts(),
                    .subject = commander.Name() + (preset ? ": " + preset->Name : QString()),
                    .description = ScriptLocalization::LordBonusesInfo()};
    if (Game::CommandersHandler.GetMayor() != &commander)
        table.description += "\n" + ScriptLocalization::CityBonusesOfMayor();
    AddSkills(table, commander, presetSlot, SkillKind::Economic);
    AddSkills(table, commander, presetSlot, SkillKind::Military);
    return table;
}

// ---- Researches

StatTable StatTable::OfResearch(int research) {
    if (research <= 0 || research >= ResearchTypes::count) return {};
    const ResearchTypes::Entry &entry = ResearchTypes::entries[research];
    const QString name = StringExtensions::FirstCharToUpper(entry.stringId);
    StatTable table{.title = ResearchTypes::names(research),
                    .description = Localization::Text(QString("Research%1Details").arg(name))};
    const auto *levels = Game::m_Requirements.ResearchRequirementsData.Researches.Find(research);
    if (!levels || (*levels)->size() < 2) return table; // there is nothing to compare
    for (int row = 1; const auto &[level, definition] : **levels) {
        const QString value = definition.TotalBonus >= 1 ? FormatNumber(definition.TotalBonus) + " %"
                              : definition.TotalBenefits >= 1
                                  ? FormatNumberKilo(definition.TotalBenefits)
                                  : Localization::Text(QString("Research%1Details%2").arg(name).arg(level));
        if (!value.isEmpty()) table.AddLevel(row, Game::GetResearchLevel(research), {value});
        ++row;
    }
    return table;
}

static QString GetFormattedAllianceResearchBonus(AllianceResearchType type, int value) {
    using enum AllianceResearchType;
    const QString number = FormatNumber(value), second = ScriptLocalization::Second(),
                  seconds = ScriptLocalization::Seconds();
    switch (type) {
    case AllianceHelp:
        return "+ " + Utils::WithUnit(number, Utils::PluralFor(value, second, value == 1 ? second : seconds));
    case GreaterAlliance:
    case GreaterAlliance2:
        return ScriptLocalization::AllianceResearchMoreMembers().replace("{AMOUNT}", number);
    case AllRallyCapacity:
        return "+ " + Utils::WithUnit(number, ScriptLocalization::Troops());
    case FasterRallyPreparation:
        return "- " + Utils::WithUnit(number, Utils::PluralFor(value, second, seconds));
    default:
        return "+ " + number + "%";
    }
}

StatTable StatTable::OfAllianceResearch(const AllianceResearch &research) {
    StatTable table{.title = research.GetBonusEquivalent(),
                    .description = AllianceResearch::GetResearchDescription(research.Config.Type)};
    if (table.title.isEmpty()) table.title = research.GetResearchTitle(); // a higher capacity, for example, is no bonus
    int bonus = 0, benefit = 0, bonusRows = 0, benefitRows = 0;
    for (const auto &level : research.Config.Levels) {
        QStringList values;
        const auto add = [&](int &total, int more, int &count) {
            if (!more) return;
            values.append(GetFormattedAllianceResearchBonus(research.Config.Type, total += more));
            table.AddLevel(++count, research.Player.CurrentLevel, values);
        };
        add(bonus, level->Bonus, bonusRows);
        add(benefit, level->Benefit, benefitRows);
    }
    return table;
}

StatTable StatTable::OfAllianceExpertise(const AllianceResearch &research) {
    using enum AllianceResearchType;
    const AllianceResearchType type = research.Config.Type;
    const int current = research.Player.CurrentLevel;
    StatTable table{.title = AllianceResearch::GetResearchTitle(type),
                    .description = AllianceResearch::GetResearchDescription(type)};
    QStringList headers{ScriptLocalization::Duration(), ScriptLocalization::ExpertiseCooldown()};
    if (type != AllianceShieldExpertise)
        headers.prepend(type == ResourcePointExpertise ? ScriptLocalization::ExpertiseResourcePointBonus()
                                                       : ScriptLocalization::Bonus());
    table.AddHeader(headers);
    for (int number = 1; const auto &level : research.Config.Levels) {
        const AllianceExpertise expertise = level->Expertise.value_or(AllianceExpertise());
        QStringList values{Utils::FormatTime(expertise.Duration), Utils::FormatTime(expertise.Cooldown)};
        if (type == ResourcePointExpertise)
            values.prepend(QString::number(expertise.Bonus));
        else if (type != AllianceShieldExpertise)
            values.prepend(QString("+ %1%").arg(expertise.Bonus));
        table.AddLevel(number++, current, values);
    }
    if (type != ResourcePointExpertise) return table;

    table.AddHeader({ScriptLocalization::FoodResource(), ScriptLocalization::WoodResource(),
                     ScriptLocalization::StoneResource(), ScriptLocalization::IronResource(),
                     ScriptLocalization::SilverResource()});
    const AllianceBuildingResources &centers = Game::ResourceCenterResources;
    for (std::size_t i = 0; i < 10; ++i) {
        QStringList values;
        for (const auto *levels : {&centers.FoodLevels, &centers.WoodLevels, &centers.StoneLevels, &centers.IronLevels,
                                   &centers.SilverLevels})
            values.append(FormatNumberKilo(i < levels->size() ? (*levels)[i].InitialAmount : 0));
        table.AddLevel(static_cast<int>(i) + 1, current, values);
    }
    return table;
}
