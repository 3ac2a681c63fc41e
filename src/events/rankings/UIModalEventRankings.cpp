#include "events/rankings/UIModalEventRankings.h"
#include "alliances/AllianceCommands.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "core/GameManager.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "events/rankings/EventRankings.h"
#include "events/rankings/UIModalEventRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;
using Scope = GameEvent::EventScope;

static const ScreenAsset asset("Event - Rankings", "Client/Events/UIModalEventRankings.qml");

void EventDoors::OpenRankings(const GameEvent &event) {
    ScreenManager::Instance()->OpenScreen<UIModalEventRankings>(
        "Event - Rankings", [event](UIModalEventRankings &modal) { modal.SetActiveEvent(event); });
}

void UIModalEventRankings::Awake() {
    connect(_stageTabs, &TabsControl::chosen, this, &UIModalEventRankings::Load);
    connect(_list, &QQuickFlickable::contentYChanged, this, &UIModalEventRankings::PinOwnRow);
    _rewardsButton->SetButtonActions([this] {
        if (const GameEvent *event = SelectedEvent()) UIModalEventRewards::OpenEvent(*event);
    });
}

// "II  #12": the stage, and the player's place in it.
static QString NameOfStage(const GameEvent *stage, int number) {
    const std::int64_t rank = stage && stage->SoloDetails ? stage->SoloDetails->Rank : 0;
    return Utils::FormatToRoman(number) + "  " + (rank > 0 ? "#" + Utils::FormatNumber(rank) : QString("-"));
}

void UIModalEventRankings::SetActiveEvent(const GameEvent &event) {
    events_ = {event.Id};
    if (event.Is(EventType::MightyGeneral))
        for (const GameEvent *stage : event.Stages()) events_.push_back(stage->Id);
    NameTabs();
    _stageTabs->setVisible(events_.size() > 1);
    _stageTabs->SetCurrent(0);
    if (IsShown() && isVisible()) Load();
}

void UIModalEventRankings::NameTabs() {
    QStringList tabs{Texts::BookmarkLabelAll()};
    for (int tab = 1; tab < std::ssize(events_); ++tab)
        tabs += NameOfStage(Game::FindEvent(events_[static_cast<std::size_t>(tab)]), tab);
    _stageTabs->SetTabs(tabs);
}

GameEvent *UIModalEventRankings::SelectedEvent() const {
    return Game::FindEvent(events_[static_cast<std::size_t>(_stageTabs->Current())]);
}

// Of the player and the alliance.
static std::int64_t PointsIn(const GameEvent &event) {
    const auto pointsOf = [](const std::optional<GameEventComponent> &share) { return share ? share->Points : 0; };
    return pointsOf(event.SoloDetails) + pointsOf(event.AllianceDetails);
}

void UIModalEventRankings::OnShow() {
    using namespace GameManager;
    constexpr double pause = 60; // seconds: an alliance earns points all the time, and many players watch the rankings
    const auto refresh = [this] {
        const GameEvent *event = SelectedEvent();
        if (!event) return Close();
        NameTabs(); // a ranking may have told the player's place in its stage
        RefreshRedDot();
        if (event->GameEventScope == Scope::AvA) return DisplayAvARankings();
        const bool hasPrize = event->HasLeaderboardPrize();
        if (!std::exchange(hasPrize_, hasPrize) && hasPrize) return Load(); // the final places
        if (PointsIn(*event) != points_) _note->AskAgainSoon(pause);        // unless the rankings have told them
    };
    WhileActive(refresh, OnClaimedGameEventRewardsAction, UpdateEventPoints, OnUpdateAvARankings);
    Load();
}

static QString TitleOf(Scope scope) {
    return scope == Scope::UserEvent       ? Texts::EventTop100TabTitle()
           : scope == Scope::AllianceEvent ? Texts::EventTop10TabTitle()
           : scope == Scope::AvA           ? Texts::Rankings()
                                           : Texts::EventTopKvKTabTitle();
}
static QString DescriptionOf(Scope scope) {
    return scope == Scope::UserEvent       ? Texts::EventTop100TabDescription()
           : scope == Scope::AllianceEvent ? Texts::EventTop10TabDescription()
           : scope == Scope::KVKEvent      ? Texts::EventTop10KvKDescription()
           : scope == Scope::SuperWonder   ? Texts::EventTopSuperWonderDescription()
           : scope == Scope::AvA           ? Texts::AvaEventRankingsDescription()
                                           : QString();
}

void UIModalEventRankings::Load() {
    _note->Forget();
    rows_.clear();
    ownPosition_.reset();
    ownRow_ = -1;
    ShowRows();
    ReturnToStart(*_list);
    RefreshRedDot();
    const GameEvent *event = SelectedEvent();
    if (!event) return;
    _title->setText(TitleOf(event->GameEventScope));
    _description->setText(
        _stageTabs->Current() > 0
            ? QString("%1 %2: %3")
                  .arg(Texts::Stage(), Utils::FormatToRoman(_stageTabs->Current()), EventAppearance::TitleOf(*event))
            : DescriptionOf(event->GameEventScope));
    if (event->GameEventScope == Scope::AvA) return DisplayAvARankings();
    points_ = PointsIn(*event);
    hasPrize_ = event->HasLeaderboardPrize();
    _note->Ask([scope = event->GameEventScope, id = event->Id] { return GameManager::GetUserEventRankings(scope, id); },
               [this](Node) {
                   DisplayRankings();
                   return !rows_.empty();
               });
}

void UIModalEventRankings::DisplayRankings() {
    const EventLeaderboards &rankings = Game::EventRankings;
    rows_.clear();
    ownPosition_.reset();
    ownRow_ = -1;
    if (!rankings.Kingdoms.empty()) rows_.push_back(UserDisplayData::Heading(Texts::SuperWonderKingdomRankings()));
    for (const KingdomDataModel &kingdom : rankings.Kingdoms) {
        rows_.push_back(UserDisplayData::Group(kingdom.Rank, {}, kingdom.Name(), kingdom.Points));
        rows_.back().IsHighlighted = kingdom.IsMyKingdom();
    }
    AddAlliances(Texts::RankingAlliances(), rankings.Alliances);
    const auto own = std::ranges::find_if(rankings.Alliances, &Alliance::IsMyAlliance);
    if (own != rankings.Alliances.end()) TellEvent(&GameEvent::AllianceDetails, own - rankings.Alliances.begin() + 1);
    AddAlliances(Texts::SuperWonderHoldTimeRankings(), rankings.AllianceTimes);
    AddPlayers(rankings.Users, [](const AllianceMember &player) { return player.Value; });
    ShowRows();
    if (const GameEvent *event = SelectedEvent()) points_ = PointsIn(*event);
}

// The players of the alliance in its battle. The servers send them unsorted.
void UIModalEventRankings::DisplayAvARankings() {
    const GameEvent *event = SelectedEvent();
    const AvAGameEvent *battle = event ? AvAGameEvent::Of(*event) : nullptr; // the next one may have begun
    if (!battle) return;
    std::vector<AllianceMember> players = battle->Rankings;
    std::erase_if(players, [](const AllianceMember &player) { return player.Points == 0; });
    std::ranges::stable_sort(players, std::greater(), &AllianceMember::Points);
    for (std::uint32_t place = 0; AllianceMember & player : players) player.Rank = ++place;
    rows_.clear();
    ownPosition_.reset();
    ownRow_ = -1;
    AddPlayers(players, [](const AllianceMember &player) { return player.Points; });
    ShowRows();
}

void UIModalEventRankings::AddAlliances(const QString &title, const std::vector<Alliance> &alliances) {
    if (!alliances.empty()) rows_.push_back(UserDisplayData::Heading(title));
    for (const Alliance &alliance : alliances) {
        UserDisplayData row = UserDisplayData::Group(static_cast<std::int64_t>(alliance.Rank), alliance.Acronym,
                                                     alliance.Name, alliance.Value, alliance.CountryCode);
        row.IsHighlighted = alliance.IsMyAlliance();
        row.OnTap = [id = alliance.ID] { GameManager::OpenAllianceProfile(id); };
        rows_.push_back(std::move(row));
    }
}

void UIModalEventRankings::AddPlayers(const std::vector<AllianceMember> &players,
                                      std::int64_t (*points)(const AllianceMember &)) {
    if (players.empty()) return;
    SetOwnPosition();
    rows_.push_back(UserDisplayData::Heading(Texts::RankingsPlayers()));
    for (const AllianceMember &player : players) {
        rows_.push_back(UserDisplayData::Player(player, player.Rank, points(player)));
        if (player.UserId != Game::m_User->Id || player.Rank == 0) continue;
        ownPosition_ = rows_.back();
        ownRow_ = static_cast<int>(rows_.size()) - 1;
        TellEvent(&GameEvent::SoloDetails, player.Rank, points(player));
    }
}

// The event's own data may be out of date, and its prizes go by the place.
void UIModalEventRankings::TellEvent(std::optional<GameEventComponent> GameEvent::*share, std::int64_t rank,
                                     std::int64_t points) {
    GameEvent *event = SelectedEvent();
    if (!event || !(event->*share)) return;
    GameEventComponent &own = *(event->*share);
    if (own.Rank == rank && own.Points >= points) return;
    own.Rank = rank;
    own.SetPoints(std::max(own.Points, points));
    GameManager::ScheduleTask([] { GameManager::UpdateEventPoints(); }); // listeners replace the rows
}

// From the event's own data, for players who are not in the rankings.
void UIModalEventRankings::SetOwnPosition() {
    const auto &self = *Game::m_User;
    const GameEvent *event = SelectedEvent();
    const GameEventComponent own = event && event->SoloDetails ? *event->SoloDetails : GameEventComponent();
    ownPosition_ = UserDisplayData::Group(own.Rank, self.AllianceAcronym, self.Name, own.Points, self.CountryCode);
    ownPosition_->Face = User::AvatarSprite(self.PlayerSide, static_cast<int>(self.Avatar));
    ownPosition_->IsHighlighted = true;
}

void UIModalEventRankings::ShowRows() {
    _note->SetEmpty(rows_.empty());
    _list->Fill<UIComponentUserDisplay>(
        KeysOf(rows_, &UserDisplayData::Key),
        [this](UIComponentUserDisplay &row, int i) { row.Set(rows_[static_cast<std::size_t>(i)]); });
    if (ownPosition_) _pinnedRow->Set(*ownPosition_);
    PinOwnRow();
}

// Shows the player's own row below the list while it is scrolled out of view.
void UIModalEventRankings::PinOwnRow() {
    const qreal height = _pinnedRow->height(), top = ownRow_ * height - (_list->contentY() - _list->originY());
    const bool isInSight = ownRow_ >= 0 && top >= 0 && top + height <= _list->height();
    _pinned->setVisible(ownPosition_ && !isInSight);
    _list->setBottomMargin(ownPosition_ ? _pinned->height() : 0); // so that it never hides the last row
}

void UIModalEventRankings::RefreshRedDot() {
    const auto hasPrize = [](const GameEvent *event) { return event && event->HasLeaderboardPrize(); };
    const bool canClaim = hasPrize(SelectedEvent());
    _redDot->setVisible(canClaim);
    const int stage = _stageTabs->Current();
    const QString rewards = stage > 0 ? Texts::Rewards() + " " + Utils::FormatToRoman(stage) : Texts::Rewards();
    _rewardsButton->setText(canClaim ? Texts::ClaimRewardsButton() : rewards);
    for (int tab = 0; tab < std::ssize(events_); ++tab)
        _stageTabs->SetBadge(tab, hasPrize(Game::FindEvent(events_[static_cast<std::size_t>(tab)])) ? "!" : "");
}

#include "moc_UIModalEventRankings.cpp"
