#include "ava/details/UIModalAvAEventDetails.h"
#include "ava/AvADoors.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

using Stage = AvAGameEvent::Stage;

static const ScreenAsset asset("Modal - AvA Event Details", "Client/Ava/UIModalAvAEventDetails.qml");

void AvADoors::OpenEvent(int eventId) {
    ScreenManager::Instance()->OpenScreen<UIModalAvAEventDetails>(
        "Modal - AvA Event Details", [eventId](UIModalAvAEventDetails &details) { details.Set(eventId); });
}

static const GameEvent *EventOf(int battleId) {
    const AvAGameEvent *battle = Game::FindAvAEvent(battleId);
    return battle ? Game::FindEvent(battle->EventId) : nullptr;
}

void UIModalAvAEventDetails::Awake() {
    _toggleGroup->SetTabs({Texts::PlayerEventButton(), Texts::Rewards()});
    connect(_toggleGroup, &TabsControl::chosen, this, [this](int tab) { OpenTab(tab); });
    _rankings->SetButtonActions([this] {
        RequestManager::LogMetric("tapEventRankings", {{"event", "ava"}});
        if (const GameEvent *event = EventOf(battleId_)) EventDoors::OpenRankings(*event);
    });
    _infoButton->SetButtonActions([this] {
        RequestManager::LogMetric("tapEventInfo", {{"event", "ava"}});
        if (const GameEvent *event = EventOf(battleId_)) EventDoors::OpenHowItWorks(*event);
    });
}

void UIModalAvAEventDetails::OnEnable() {
    using namespace GameManager;
    isOver_ = false;
    OpenTab(EventTab);
    KeepFresh([this] { Refresh(); }, OnClaimedGameEventRewardsAction, UpdateEventPoints, OnRefreshUser);
}

void UIModalAvAEventDetails::Set(int eventId) {
    battleId_ = _avaStatus->battleId = _eventView->battleId = _rewardsView->battleId = eventId;
    Refresh();
    _avaStatus->Refresh();
    _eventView->Refresh();
    _rewardsView->Refresh();
}

void UIModalAvAEventDetails::OpenTab(int tab) {
    _toggleGroup->SetCurrent(tab);
    _eventView->setVisible(tab == EventTab);
    _rewardsView->setVisible(tab == RewardsTab);
}

void UIModalAvAEventDetails::Refresh() {
    const GameEvent *event = EventOf(battleId_);
    const bool isGone = battleId_ && event && event->Id != battleId_; // the current battle has taken its place
    if (!event || isGone || event->IsClaimOver()) return Close();
    const AvAGameEvent &battle = *Game::FindAvAEvent(battleId_);
    const Stage stage = battle.CurrentStage();
    const bool isAnnounced = event->State() == GameEvent::EventState::Announced;
    const QString ofStage = stage == Stage::Preparation && !battle.IsFighter()
                                ? Texts::AvaMatchmakingReportTitle() // only fighters need their troops at home
                                : Localization::Text("AvaEventDescription" + Extensions::NameOf(stage));
    _description->setText(battle.CanSeeTimer(stage) && !isAnnounced ? ofStage : Texts::AvaEventDescription());
    SetStatus(battle);
    if (isAnnounced)
        _startsInTimer->CountTo(event->StartDate, {}, [](int seconds) {
            return Label::Marked(Texts::StartsIn() + " <b>" + Utils::FormatTime(seconds) + "</b>");
        });
    const bool hasPrize = event->HasLeaderboardPrize();
    _leaderboardNotificationDot->ToggleVisibility(hasPrize, {}, true);
    _rankings->setVisible(battle.CanSeeActiveBattleStats(stage) || hasPrize); // also after leaving the alliance
    _toggleGroup->SetBadge(RewardsTab, battle.GetClaimableRewardsCount());
    // Players come for the prizes once the battle is over.
    const bool isOver = stage == Stage::ClaimBy;
    if (std::exchange(isOver_, isOver) != isOver) OpenTab(isOver ? RewardsTab : EventTab);
}

void UIModalAvAEventDetails::SetStatus(const AvAGameEvent &battle) {
    const Stage stage = battle.CurrentStage();
    const bool isOver = battle.StageEnd(stage) < Game::ServerNow();
    const bool isFought = battle.CanSeeActiveBattleStats(stage);
    _avaStatus->setVisible(isFought && !isOver);
    _avaAnnouncedStatus->setVisible(!isFought && !isOver);
    const bool isWaiting = battle.CanSeeTimer(stage);
    _allianceRegisteredText->setVisible(isWaiting && battle.AllianceRegistered);
    if (isWaiting)
        CountToEndOf(battle, *_startsInTimer, {});
    else
        _startsInTimer->Stop(WhyNotFightingIn(battle));
}

#include "moc_UIModalAvAEventDetails.cpp"
