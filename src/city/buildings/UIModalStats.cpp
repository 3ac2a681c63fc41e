#include "city/buildings/UIModalStats.h"
#include "alliances/AllianceDefinitions.h"
#include "alliances/AllianceEvents.h"
#include "bonuses/BonusEvents.h"
#include "city/CityDoors.h"
#include "city/buildings/UIWindowBuildingDetails.h"
#include "commanders/Commander.h"
#include "research/ResearchEvents.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Stats", "Client/City/UIModalStats.qml");

static void Open(std::function<void(UIModalStats &)> prepare) {
    ScreenManager::Instance()->OpenScreen("Modal - Stats", std::move(prepare));
}
void CityDoors::OpenBuildingStats(int buildingType, int tile) {
    Open([=](UIModalStats &stats) { stats.SetForBuildingStats(buildingType, tile); });
}
void CityDoors::OpenResearchStats(int research) {
    Open([=](UIModalStats &stats) { stats.SetForResearchStats(research); });
}
void CityDoors::OpenAllianceResearchStats(const AllianceResearch &research) {
    Open([research](UIModalStats &stats) { stats.SetForAllianceResearch(research); });
}
void CityDoors::OpenExpertiseStats(const AllianceResearch &research) {
    Open([research](UIModalStats &stats) { stats.SetForAllianceExpertise(research); });
}
void CityDoors::OpenCommanderStats(std::uint32_t commanderId, std::optional<int> presetSlot) {
    Open([=](UIModalStats &stats) { stats.SetForCommander(commanderId, presetSlot); });
}

// ---- The table

void UIStatTable::Awake() { connect(_scrollRect, &QQuickFlickable::contentYChanged, this, &UIStatTable::PinHeader); }

void UIStatTable::PinHeader() {
    // The list may still be scrolled as for the previous table.
    int row = std::min(_scrollRect->indexAt(0, _scrollRect->contentY()), static_cast<int>(rows_.size()) - 1);
    while (row >= 0 && !rows_[static_cast<std::size_t>(row)].isHeader) --row;
    _pinnedHeader->setVisible(row >= 0);
    if (row >= 0) _pinnedHeader->Set(rows_[static_cast<std::size_t>(row)]);
}

void UIStatTable::Show(std::vector<StatTable::Row> rows) {
    rows_ = std::move(rows);
    _scrollRect->Fill<UIComponentStat>(
        rows_.size(), [this](UIComponentStat &row, int i) { row.Set(rows_[static_cast<std::size_t>(i)]); });
    if (IsActive()) OnEnable();
}

void UIStatTable::Update(std::vector<StatTable::Row> rows) {
    if (rows.size() != rows_.size()) return Show(std::move(rows));
    rows_ = std::move(rows);
    _scrollRect->Refresh();
}

void UIStatTable::OnEnable() {
    _scrollRect->positionViewAtBeginning();
    StopRoutines();
    StartRoutine(ShowOwnLevel());
}

Routine<> UIStatTable::ShowOwnLevel() {
    co_await NextFrame(); // until the rows are laid out
    PinHeader();
    const auto current = std::ranges::find(rows_, true, &StatTable::Row::isCurrent);
    if (current == rows_.end()) co_return;
    // Scrolls so that the player's own level is the third row below the header, which covers the top of the list.
    const int row = static_cast<int>(current - rows_.begin());
    int header = row;
    while (header >= 0 && !rows_[static_cast<std::size_t>(header)].isHeader) --header;
    const int first = std::max(row - 2, header + 1);
    // The pinned header is laid out later, but will be as high as the one in the list.
    const QQuickItem *listed = _scrollRect->itemAtIndex(header);
    const qreal covered = listed ? listed->height() : 0;
    for (int i = 0; i < 2; ++i) { // again when the rows there are laid out
        _scrollRect->positionViewAtIndex(first, QQuickItemView::Beginning);
        if (const QQuickItem *top = _scrollRect->itemAtIndex(first))
            _scrollRect->setContentY(std::min(_scrollRect->contentY(), top->y() - covered));
        co_await NextFrame();
    }
}

void UIBuildingTable::OnEnable() {
    shown_ = {};
    KeepFresh([this] { Show(); }, GameManager::OnRefreshCity);
}

void UIBuildingTable::Show() {
    const std::optional<Building> building = UIWindowBuildingDetails::BuildingAround(*this);
    if (!building || *building == shown_) return; // unchanged: keep the scroll position
    shown_ = *building;
    StatTable table = StatTable::OfBuilding(building->Type, building->Level);
    _description->setText(table.description);
    _table->Show(std::move(table.rows));
}

// ---- The modal

void UIModalStats::OnEnable() {
    WhileActive(GameManager::OnRefreshCity.Subscribe([this] {
        const auto now = building_ ? UIWindowBuildingDetails::BuildingOn(building_->Tile) : std::nullopt;
        if (now && now->Type == building_->Type && now->Level != building_->Level)
            SetForBuildingStats(now->Type, now->Tile);
    }));
    KeepFresh(
        [this] {
            if (make_) _table->Update(make_().rows);
        },
        GameManager::UpdateBonuses, GameManager::UpdateResearchTree, GameManager::OnRefreshAllianceResearch);
}

void UIModalStats::Show(std::function<StatTable()> make) {
    make_ = std::move(make);
    building_.reset();
    const StatTable table = make_();
    _demolishButton->setVisible(false);
    _title->setText(table.title);
    _subject->setText(table.subject);
    _description->setText(table.description);
    _table->Show(table.rows);
}

void UIModalStats::SetForBuildingStats(int buildingType, int tile) {
    const std::optional<Building> building = UIWindowBuildingDetails::BuildingOn(tile);
    const int level = building ? building->Level : 0;
    Show([=] { return StatTable::OfBuilding(buildingType, level); });
    building_ = {buildingType, level, tile};
    _demolishButton->Set(tile);
}

void UIModalStats::SetForCommander(std::uint32_t commanderId, std::optional<int> presetSlot) {
    if (!Game::CommandersHandler.GetCommander(commanderId)) return;
    Show([=] {
        const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
        return commander ? StatTable::OfLord(*commander, presetSlot) : StatTable();
    });
}

void UIModalStats::SetForResearchStats(int research) {
    Show([=] { return StatTable::OfResearch(research); });
}

static AllianceResearch Latest(const AllianceResearch &research) {
    const AllianceResearch *known = Game::AllianceResearchDefinitions.Find(static_cast<int>(research.Config.Type));
    return known ? *known : research;
}

void UIModalStats::SetForAllianceResearch(const AllianceResearch &research) {
    const auto &levels = research.Config.Levels;
    if (std::any_of(levels.begin(), levels.end(), [](const auto &level) { return level->Expertise.has_value(); }))
        return SetForAllianceExpertise(research);
    Show([=] { return StatTable::OfAllianceResearch(Latest(research)); });
}

void UIModalStats::SetForAllianceExpertise(const AllianceResearch &research) {
    Show([=] { return StatTable::OfAllianceExpertise(Latest(research)); });
}

#include "moc_UIModalStats.cpp"
