#include "research/troops/UIModalTroopStats.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/construction/Requirements.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "commanders/HeroSkillTypes.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "marches/MarchEvents.h"
#include "research/PlayerTroops.h"
#include "research/Research.h"
#include "research/ResearchEvents.h"
#include "research/TroopCounts.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Troop Stats", "Client/Research/UIModalTroopStats.qml");

namespace {

using namespace ResearchTypes;

struct Raising {
    std::vector<int> heroSkills, researches;
};
const Raising forAll{{2, 5, 16, 17, 33, 34, 35}, {Military_TrainingSpeed, Military_TroopDefense, Military_TroopHealth}};
const Raising forType[] = {{{13, 29}, {Military_InfantryAttack, Military_InfantryDefense}},
                           {{10, 31}, {Military_RangedAttack, Military_RangedDefense}},
                           {{12, 30}, {Military_CavalryAttack, Military_CavalryDefense}},
                           {{11, 32}, {Military_SiegeAttack, Military_SiegeDefense}}};

using Row = std::pair<QString, QString>;

std::vector<Row> BonusesOf(std::uint32_t type) {
    std::vector<Row> rows;
    const auto add = [&rows](const QString &name, double percent) {
        if (percent > 0) rows.emplace_back(name, "+" + Utils::FormatWithDecimals(percent) + "%");
    };
    const Raising &own = forType[std::clamp<std::uint32_t>(type, 1, 4) - 1];
    for (const auto *skills : {&forAll.heroSkills, &own.heroSkills})
        for (const int skill : *skills)
            if (static_cast<std::size_t>(skill) <= Game::HeroHandler.Skills.size())
                add(Localization::Text(HeroSkillTypes::HeroSkillDetails()[static_cast<std::size_t>(skill - 1)].Name),
                    static_cast<double>(Game::HeroHandler.GetSkillValue(skill)));
    for (const auto *researches : {&forAll.researches, &own.researches})
        for (const int research : *researches)
            add(names(research), Game::m_Requirements.ResearchRequirementsData.GetTotalBonus(
                                     research, Game::GetResearchLevel(research)));
    return rows;
}

void Fill(RowRepeater &list, std::vector<Row> rows, bool isGreen) {
    const std::size_t count = rows.size();
    list.Fill<UIComponentDynamicValuesRow>(count, [=, rows = std::move(rows)](UIComponentDynamicValuesRow &row, int i) {
        const auto &[name, value] = rows[static_cast<std::size_t>(i)];
        isGreen ? row.SetForGreenText(name, value) : row.SetForDarkText(name, value);
    });
}

} // namespace

QStringList UIModalTroopStats::IconsOf(const std::vector<TroopComparisonData> &table, std::uint32_t type) {
    QStringList icons;
    for (const TroopComparisonData &entry : table)
        if (entry.TroopType == static_cast<int>(type))
            for (const int other : entry.AgainstIds) icons.append(TroopTypes::icons(other));
    return icons;
}

void UIModalTroopStats::Open(const Troop &troop) {
    ScreenManager::Instance()->OpenScreen<UIModalTroopStats>("Modal - Troop Stats",
                                                             [troop](UIModalTroopStats &stats) { stats.Set(troop); });
}

void UIModalTroopStats::Set(const Troop &troop) {
    troop_ = troop;
    if (IsActive()) Show();
}

void UIModalTroopStats::OnEnable() {
    const auto refresh = [this] {
        if (troop_.Type) Show();
    };
    KeepFresh(refresh, Game::UserTroops, GameManager::UpdateInjuredTroops, GameManager::UpdateMarchMenu,
              GameManager::UpdateHeroSkillPoints, GameManager::UpdateResearchTree);
}

void UIModalTroopStats::Show() {
    using namespace ScriptLocalization;
    const Troop &troop = troop_;
    _troopItem->Setup(troop);
    _troopName->setText(troop.Name());
    _troopType->setText(TroopTypes::names(static_cast<int>(troop.Type)));
    strongAgainst_ = IconsOf(Game::TroopStrongAgainst, troop.Type);
    weakAgainst_ = IconsOf(Game::TroopWeakAgainst, troop.Type);
    stars_ = {troop.Attack, troop.Defense, troop.Health, troop.Speed};
    emit troopChanged();
    Fill(*_figures,
         {{OwnItems(), Utils::FormatNumber(Game::CalculateTotalTroops(troop.Tier, troop.Type, false))},
          {Upkeep(), Utils::FormatNumber(troop.Upkeep)},
          {Power(), Utils::FormatNumber(troop.Power)},
          {TroopLoadKey(), Utils::FormatNumber(troop.Load)}},
         false);
    std::vector<Row> bonuses = BonusesOf(troop.Type);
    _bonusesTitle->setVisible(!bonuses.empty());
    Fill(*_bonuses, std::move(bonuses), true);
}

#include "moc_UIModalTroopStats.cpp"
