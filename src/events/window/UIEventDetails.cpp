#include "events/window/UIEventDetails.h"
#include "alliances/AllianceCommands.h"
#include "city/City.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/window/UIModalEventHowToScorePoints.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDoors.h"
#include "map/scene/KingdomGridHandler.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreEvents.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;
using Scope = GameEvent::EventScope;
using Status = GameEventPrize::ClaimedStatus;

void UIEventDetails::Awake() {
    // The overview above the prizes may still grow or shrink, so the list follows until it is scrolled.
    connect(&Overview(), &QQuickItem::heightChanged, this, [this] {
        if (!staysAtTop_) return;
        returnToTop_ = FrameLoop::OnNextFrame([this] {
            if (Overview().height() != heightAtPrize_) ShowTop(); // not if it only changed for a moment
        });
    });
    connect(_scrollRect, &QQuickFlickable::movementStarted, this, [this] {
        staysAtTop_ = false;
        returnToTop_.Cancel();
    });
}

void UIEventDetails::OnEnable() {
    using namespace GameManager;
    WhileActive([this] { Refresh(); }, UpdateEventPoints, OnClaimedGameEventRewardsAction, OnUnlockEventPassAction,
                UpdateTasksEventTasks, UpdateStorePacks, OnUnlockEventPass);
}

void UIEventDetails::OnDisable() {
    for (Panels *panels : {&scopePanels_, &typePanels_}) panels->Hide();
}

void UIEventDetails::Set(int eventId) {
    eventId_ = eventId;
    stageId_ = eventId;
    OnDisable(); // resets the panels
    staysAtTop_ = true;
    Refresh();
    ShowTop();
}

void UIEventDetails::Refresh() {
    const GameEvent *main = Game::FindEvent(eventId_), *event = Game::FindEvent(stageId_);
    if (!main || main->IsClaimOver()) return onEventGone();
    // Stages come and go with each new list of events.
    if (stageId_ == eventId_ || !event) event = &UIEventSelector::DefaultStage(*main);
    stageId_ = event->Id;
    shown_ = *event;
    UIEventOverview &overview = Overview();
    _eventDetailsListing->Set(*main, true, [this] { Refresh(); });
    overview._eventSelector->setVisible(stageId_ != eventId_);
    if (stageId_ != eventId_) {
        _eventDetailsListing->ShowStage(*event);
        overview._eventSelector->Set(*main, stageId_, [this](int stage) {
            stageId_ = stage;
            Refresh();
        });
    }
    ShowStandings(*shown_);
    overview._uiUnlockEvent->setVisible(UIUnlockEvent::IsOffered(*shown_));
    if (UIUnlockEvent::IsOffered(*shown_)) overview._uiUnlockEvent->Set(*shown_);
    ShowSpecialFort(*shown_);
    ListRewards(*shown_);
    ShowPanels(*shown_);
}

// ---- Panels of the event type and of the scope

// Then players earn nothing for the alliance, and see how to join one instead.
static bool LacksAlliance(const GameEvent &event) { return event.AllianceDetails && !Game::m_User->IsInAlliance(); }

static void Show(EventPanel *panel, QQuickItem &place, const GameEvent &event) {
    place.setVisible(panel != nullptr);
    if (!panel) return;
    panel->Set(event);
    const auto fit = [panel, &place] {
        place.setHeight(panel->implicitHeight());
        place.setVisible(panel->implicitHeight() > 0); // avoids a gap for an empty panel
    };
    QObject::disconnect(panel, &QQuickItem::implicitHeightChanged, &place, nullptr);
    QObject::connect(panel, &QQuickItem::implicitHeightChanged, &place, fit);
    fit();
}

void UIEventDetails::ShowPanels(const GameEvent &event) {
    UIEventOverview &overview = Overview();
    const QString file = EventContent::FileOf(TypeOf(event));
    auto *panel = dynamic_cast<EventPanel *>(typePanels_.Get(*overview._typePlace, file));
    const bool isWhole = panel && panel->isWhole;
    overview._typePlace->setParentItem(isWhole ? _wholeHolder : overview._typeHolder);
    _wholeHolder->setVisible(isWhole);
    _scrollRect->setVisible(!isWhole);
    typePanels_.Show(*overview._typePlace, file);
    if (isWhole) return panel->Set(event);
    const bool isForOthers = event.GameEventScope == Scope::AllianceEvent && LacksAlliance(event);
    Show(isForOthers ? nullptr : panel, *overview._typeHolder, event);
    Show(scopePanels_.Show<EventPanel>(*overview._scopeHolder, EventScopeContent::FileOf(event.GameEventScope)),
         *overview._scopeHolder, event);
}

// ---- Points and ranks

struct Standing {
    QString name;
    const GameEventComponent *progress;
};

void UIEventDetails::ShowStandings(const GameEvent &event) {
    UIEventOverview &overview = Overview();
    const bool hasPoints = !TypeInfoOf(event).Has(EventTypeInfo::NoPoints);
    std::vector<Standing> standings;
    if (event.SoloDetails) standings.push_back({Game::m_User->Name, &*event.SoloDetails});
    if (event.AllianceDetails && Game::m_User->IsInAlliance())
        standings.push_back({Game::m_User->AllianceName, &*event.AllianceDetails});
    if (event.KingdomDetails && event.AllKingdoms.size() > 2)
        standings.push_back({Texts::EventKingdom().replace("{KINGDOM_NUMBER}",
                                                           QString::number(Game::m_User->MyOrOriginalDisplayKingdom())),
                             &*event.KingdomDetails});
    if (!hasPoints) standings.clear();
    overview._standings->Fill<UIEventStanding>(standings.size(), [standings](UIEventStanding &row, int i) {
        const auto &[name, progress] = standings[static_cast<std::size_t>(i)];
        row._name->setText(name);
        row._points->setText(Texts::Points() + ": " + Utils::FormatNumber(progress->Points));
        row._rank->setText(Texts::RankingPlace() + " "
                           + (progress->Rank < 1 ? "-" : Utils::FormatNumber(progress->Rank)));
    });
    overview._joinAlliance->setVisible(LacksAlliance(event));
    overview._joinAlliance->SetButtonActions(GameManager::LaunchJoinAllianceOrAllianceWindow);
    const bool hasActions = hasPoints && UIModalEventHowToScorePoints::HasActions(event);
    overview._howToGetPoints->setVisible(hasActions);
    overview._howToGetPoints->SetButtonActions([id = event.Id] { UIModalEventHowToScorePoints::Open(id); });
    overview._eventDetailsHolder->setVisible(!standings.empty() || LacksAlliance(event) || hasActions);
}

// ---- The forts that players summon

void UIEventDetails::ShowSpecialFort(const GameEvent &event) {
    UIEventOverview &overview = Overview();
    const bool isFort = event.Is(EventType::SpecialFort);
    overview._specialEventHolder->setVisible(isFort);
    if (!isFort) return;
    const QString base =
        event.EventTheme == EventTheme::Halloween ? "SpecialFortHalloweenEvent" : "SpecialFortGenericEvent";
    const auto text = [&base](const char *name) { return Localization::Text(base + name); };
    const auto title = [&text](const char *name) { return "<b>" + text(name) + "</b>\n"; };
    overview._specialEventLayout->setText(Label::Marked(text("HowItWorksDescription") + "\n\n" + title("RulesTitle")
                                                        + text("Description") + "\n" + text("RulesStaminaCost") + "\n\n"
                                                        + title("SummonTitle") + text("SummonDescription") + "\n\n"
                                                        + title("CommanderTitle") + text("CommanderDescription")));
    overview._specialEventButton->SetButtonActions(OpenMap);
}

// Opens the map search at the player's castle.
static Routine<> IOpenMap() {
    ScreenManager::Instance()->HideAll();
    co_await GameManager::GoToKingdomView();
    if (KingdomGridHandler *map = KingdomGridHandler::IfAny()) map->CenterOnCastle();
    MapDoors::OpenSearch();
}

void UIEventDetails::OpenMap() { ::StartRoutine(IOpenMap()); }

// ---- Prizes

// The progress of the player or the alliance from the previous prize to this one, from 0 to 1.
static qreal ProgressTowards(const GameEvent &event, const GameEventComponent &progress, int prize) {
    const auto &prizes = progress.Rewards;
    const auto needed = [&prizes](int i) {
        return i < 0 ? 0. : static_cast<double>(prizes[static_cast<std::size_t>(i)].PointsNeeded);
    };
    if (prizes[static_cast<std::size_t>(prize)].Claimed != Status::Unavailable) return 1;
    const double points = event.Is(EventType::Permanent) ? Game::GetBuildingLevel(BuildingsTypes::CASTLE)
                                                         : static_cast<double>(progress.Points);
    const double step = needed(prize) - needed(prize - 1);
    return step > 0 ? std::clamp((points - needed(prize - 1)) / step, 0., 1.) : points >= needed(prize);
}

void UIEventDetails::ListRewards(const GameEvent &event) {
    const bool isDivided = event.GameEventScope == Scope::KVKEvent || event.GameEventScope == Scope::SuperWonder;
    rows_.clear();
    const auto add = [&](const std::optional<GameEventComponent> &progress, const char *kvkType) {
        for (int i = 0; progress && i < std::ssize(progress->Rewards); ++i)
            rows_.push_back({&*progress, i, isDivided ? kvkType : ""});
    };
    if (!event.Is(EventType::Tasks) && !event.Is(EventType::SpecialFort)) add(event.SoloDetails, "user");
    if (event.AllianceDetails && !event.AllianceDetails->Rewards.empty() && Game::m_User->IsInAlliance()) {
        rows_.push_back({});
        add(event.AllianceDetails, "alliance");
    }
    _scrollRect->Fill<UIEventRequirementListing>(rows_.size(), [this](UIEventRequirementListing &row, int i) {
        const auto &[progress, prize, kvkType] = rows_[static_cast<std::size_t>(i)];
        if (prize < 0) return row.SetHeaderText(Texts::EventAllianceRewards());
        row.Set({*shown_, *progress, progress->Rewards[static_cast<std::size_t>(prize)], prize + 1, kvkType,
                 ProgressTowards(*shown_, *progress, prize)},
                [this] {
                    ReturnToStart(*_scrollRect);
                    Overview()._uiUnlockEvent->AnimateUnlockButton();
                });
    });
}

// Shows the overview or, if the first prize that can be claimed isn't wholly in sight below it, that prize. Where
// players only have to come back, today's prize is at the top, and those of the next days follow.
void UIEventDetails::ShowTop() {
    heightAtPrize_ = -1;
    ReturnToStart(*_scrollRect);
    const bool countsDays = TypeInfoOf(*shown_).Has(EventTypeInfo::CountsDays);
    const auto open = std::ranges::find_if(rows_, [this, countsDays](const Row &row) {
        if (row.prize < 0) return false;
        const GameEventPrize &prize = row.progress->Rewards[static_cast<std::size_t>(row.prize)];
        return prize.CanClaim(shown_->HasEventPass) || (countsDays && prize.PointsNeeded == row.progress->Points);
    });
    if (open == rows_.end()) return;
    const int place = static_cast<int>(open - rows_.begin());
    _scrollRect->forceLayout();
    if (countsDays) return _scrollRect->positionViewAtIndex(place, QQuickItemView::Beginning);
    const QQuickItem *row = _scrollRect->itemAtIndex(place);
    if (row && row->y() + row->height() <= _scrollRect->contentY() + _scrollRect->height()) return;
    heightAtPrize_ = Overview().height();
    _scrollRect->CenterOnItem(place);
}

#include "moc_UIEventDetails.cpp"
