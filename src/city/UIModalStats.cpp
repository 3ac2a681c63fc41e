#include "city/UIModalStats.h"
#include "alliances/AllianceDefinitions.h"
#include "city/City.h"
#include "city/Requirements.h"
#include "commanders/Commander.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Stats", "Client/City/UIModalStats.qml");

void UIModalStats::Awake() {
    SimpleTweenScreen::Awake();
    connect(_scrollRect, &QQuickFlickable::contentYChanged, this, &UIModalStats::PinHeader);
}

void UIModalStats::PinHeader() {
    int row = _scrollRect->indexAt(0, _scrollRect->contentY());
    while (row >= 0 && !table_.rows[static_cast<std::size_t>(row)].isHeader) --row;
    _pinnedHeader->setVisible(row >= 0);
    if (row >= 0) _pinnedHeader->Set(table_.rows[static_cast<std::size_t>(row)]);
}

void UIModalStats::Show(StatTable table) {
    table_ = std::move(table);
    _demolishButton->setVisible(false);
    _title->setText(table_.title);
    _description->setText(table_.description);
    _scrollRect->Fill<UIComponentStat>(
        table_.rows.size(), [this](UIComponentStat &row, int i) { row.Set(table_.rows[static_cast<std::size_t>(i)]); });
    if (IsShown()) OnShow();
}

void UIModalStats::OnShow() {
    _scrollRect->positionViewAtBeginning();
    StartRoutine(CenterOnStat());
}

Routine<> UIModalStats::CenterOnStat() {
    co_await NextFrame(); // the rows have their places
    const auto &rows = table_.rows;
    const auto current =
        std::find_if(rows.rbegin(), rows.rend(), [](const StatTable::Row &row) { return row.isCurrent; });
    if (current != rows.rend()) _scrollRect->CenterOnItem(static_cast<int>(std::distance(current, rows.rend())) - 1);
}

void UIModalStats::SetForBuildingStats(int buildingType, int) {
    const Building *building = GameManager::ActiveBuilding();
    Show(StatTable::OfBuilding(buildingType, building ? building->Level : 0));
    _demolishButton->setVisible(building && Game::m_Requirements.BuildRequirementsData.CanDemolish(building->Type));
}

void UIModalStats::ShowLord(std::optional<int> presetSlot) {
    const Commander *commander = Game::CommandersHandler.GetCommander(Game::CommandersHandler.SelectedCommander);
    Show(commander ? StatTable::OfLord(*commander, presetSlot)
                   : StatTable{.title = table_.title, .description = table_.description});
}

void UIModalStats::SetForBonuses() { ShowLord({}); }
void UIModalStats::SetForPresetBonuses(int slot) { ShowLord(slot); }

void UIModalStats::SetForAllianceResearch(const AllianceResearch &research) {
    const auto &levels = research.Config.Levels;
    const bool hasExpertise =
        std::any_of(levels.begin(), levels.end(), [](const auto &level) { return level.Expertise.has_value(); });
    Show(hasExpertise ? StatTable::OfAllianceExpertise(research) : StatTable::OfAllianceResearch(research));
}

#include "moc_UIModalStats.cpp"
