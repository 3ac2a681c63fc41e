#include "overlay/UIComponentQueueDisplay.h"
#include "city/City.h"
#include "city/CityEvents.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "store/StoreDefinitions.h"
#include "store/StoreEvents.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"

using Idle = UIComponentQueueDisplayItem::Idle;

// The idle row that is replaced by the job.
static Idle QueueOf(const QueueTimer &timer) {
    if (dynamic_cast<const TrainTroopsTimer *>(&timer)) return Idle::Train;
    if (dynamic_cast<const ResearchTimer *>(&timer)) return Idle::Research;
    if (const auto *job = dynamic_cast<const UpgradeBuildingTimer *>(&timer))
        return job->Index == 2 ? Idle::SecondBuilder : Idle::FirstBuilder;
    return Idle::None;
}

void UIComponentQueueDisplay::Awake() {
    _toggleCollapseButton->SetButtonActions([this] { ToggleCollapse(); });
    WhileAlive(GameManager::DisplayTimer.Subscribe([this](const auto &timer) { DisplayTimer(timer); }));
    WhileAlive(GameManager::GameLoadingHasFinished.Subscribe([this] {
        for (const Idle queue : {Idle::Train, Idle::FirstBuilder, Idle::Research}) AddIfIdle(queue);
        ShowSecondBuilder();
    }));
    WhileAlive(GameManager::UpdateStorePacks.Subscribe([this] { ShowSecondBuilder(); }));
    WhileAlive(GameManager::OnRefreshCity.Subscribe(
        [this] { refresh_ = FrameLoop::OnNextFrame([this] { RefreshIdleRows(); }); }));
    // An open list would cover what the player is to see.
    WhileAlive(GameManager::inCityView.Subscribe([this](bool) { Fold(); }));
    WhileAlive(GameManager::OnTileHighlighted.Subscribe([this] { Fold(); }));
}

void UIComponentQueueDisplay::OnEnable() {
    KeepFresh([this] { Tick(); }, Overlay::everySecond);
}

void UIComponentQueueDisplay::Init() {
    while (!rows_.empty()) FreeRow(rows_.size() - 1);
    SortQueueDisplay();
}

void UIComponentQueueDisplay::DisplayTimer(const std::shared_ptr<QueueTimer> &timer) {
    if (!timer || timer->TimeLeft() <= 0) return;
    if (std::ranges::find(rows_, timer, &Row::timer) != rows_.end()) return; // its times are shown already
    if (const Idle queue = QueueOf(*timer); queue != Idle::None) RemoveIdle(queue);
    // An army's next job takes the place of its march, so that no other row moves below the player's finger.
    for (std::size_t i = rows_.size(); i-- > 0;)
        if (rows_[i]->HasArrived()) FreeRow(i);
    Row *row = TakeRow();
    row->SetupTimer(timer);
    CheckVideoAdsIndicator();
    row->OnUpdateTimer();
    SortQueueDisplay();
}

UIComponentQueueDisplay::Row *UIComponentQueueDisplay::TakeRow() {
    if (pool_.empty()) {
        auto *row = qobject_cast<Row *>(_item->create(_item->creationContext()));
        row->setParent(this);
        row->setParentItem(_verticalLayoutGroup);
        pool_.push_back(row);
    }
    Row *row = pool_.back();
    pool_.pop_back();
    row->setVisible(true);
    rows_.insert(rows_.begin(), row); // in front of equally urgent ones
    return row;
}

void UIComponentQueueDisplay::FreeRow(std::size_t index) {
    rows_[index]->setVisible(false);
    rows_[index]->timer = nullptr;
    pool_.push_back(rows_[index]);
    rows_.erase(rows_.begin() + static_cast<std::ptrdiff_t>(index));
}

void UIComponentQueueDisplay::RemoveIdle(Idle queue) {
    for (std::size_t i = rows_.size(); i-- > 0;)
        if (rows_[i]->idle == queue) FreeRow(i);
}

void UIComponentQueueDisplay::AddIfIdle(Idle queue) {
    const bool isShown = std::any_of(rows_.begin(), rows_.end(), [queue](const Row *row) {
        return row->idle == queue || (row->timer && QueueOf(*row->timer) == queue);
    });
    if (!isShown) TakeRow()->SetupDummyTimer(queue);
}

// Only available during a subscription.
void UIComponentQueueDisplay::ShowSecondBuilder() {
    if (!Game::GameLoaded) return;
    if (Game::NrOfBuilders() > 1)
        AddIfIdle(Idle::SecondBuilder);
    else
        RemoveIdle(Idle::SecondBuilder);
    SortQueueDisplay();
}

// Idle rows show whether their building exists.
void UIComponentQueueDisplay::RefreshIdleRows() {
    for (Row *row : rows_)
        if (!row->timer) row->SetupDummyTimer(row->idle);
}

// Called after a job has ended. The builders' idle rows return once neither builder is working.
void UIComponentQueueDisplay::AddIdleRows() {
    AddIfIdle(Idle::Train);
    if (!GameManager::ResearchesMaxLevelReached()) AddIfIdle(Idle::Research);
    const auto isBuilding = [](const Row *row) {
        return row->timer && dynamic_cast<UpgradeBuildingTimer *>(row->timer.get());
    };
    if (std::ranges::any_of(rows_, isBuilding) || GameManager::BuildingsMaxLevelReached()) return;
    AddIfIdle(Idle::FirstBuilder);
    if (Game::NrOfBuilders() > 1) AddIfIdle(Idle::SecondBuilder);
}

// A video can shorten one job at a time: of those that it would finish, the one that ends first, otherwise the longest.
void UIComponentQueueDisplay::CheckVideoAdsIndicator() {
    const auto isShort = [](const QueueTimer &timer) { return timer.TimeLeft() < Game::VideoAdsMinTimer; };
    QueueTimer *chosen = nullptr;
    for (Row *row : rows_) {
        QueueTimer *timer = row->timer.get();
        if (!timer) continue;
        timer->HasVideoAdIndicator = false;
        if (timer->GetVideoAdStringType().isEmpty()) continue;
        const bool isBetter = !chosen
                              || (isShort(*timer) ? !isShort(*chosen) || timer->TimeLeft() < chosen->TimeLeft()
                                                  : !isShort(*chosen) && timer->TimeLeft() > chosen->TimeLeft());
        if (isBetter) chosen = timer;
    }
    if (chosen) chosen->HasVideoAdIndicator = true;
}

void UIComponentQueueDisplay::Tick() {
    bool isChanged = false, hasEnded = false;
    for (std::size_t i = rows_.size(); i-- > 0;) {
        if (rows_[i]->IsOver()) {
            FreeRow(i);
            hasEnded = true;
        } else {
            isChanged |= rows_[i]->OnUpdateTimer();
        }
    }
    if (hasEnded) {
        AddIdleRows();
        CheckVideoAdsIndicator();
    }
    if (isChanged || hasEnded) SortQueueDisplay();
}

void UIComponentQueueDisplay::SortQueueDisplay() {
    std::stable_sort(rows_.begin(), rows_.end(),
                     [](const Row *a, const Row *b) { return a->QueueIndex() < b->QueueIndex(); });
    for (std::size_t i = 1; i < rows_.size(); ++i) rows_[i]->stackAfter(rows_[i - 1]);
    _toggleCollapseButton->setVisible(rows_.size() > 3); // else the third row takes its place
    _toggleCollapseButton->setText(
        isOpen_ ? ScriptLocalization::Close()
                : ScriptLocalization::MoreJobs().replace("{NUMBER}", QString::number(rows_.size() - 2)));
    emit rowsChanged();
}

void UIComponentQueueDisplay::Fold() {
    isOpen_ = false;
    SortQueueDisplay();
}

void UIComponentQueueDisplay::ForceToggleCollapse(bool isCollapsed) {
    isOpen_ = isCollapsed;
    ToggleCollapse();
}

void UIComponentQueueDisplay::ToggleCollapse() {
    isOpen_ = !isOpen_;
    SortQueueDisplay();
    if (!GameTutorial::IsGameTutorialActive()) Overlay::LogMetric("tapProgressBarMoreButton", {{"state", !isOpen_}});
}

#include "moc_UIComponentQueueDisplay.cpp"
