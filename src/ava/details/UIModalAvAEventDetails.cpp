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

void AvADoors::OpenEvent() { ScreenManager::Instance()->OpenScreen("Modal - AvA Event Details"); }

void UIModalAvAEventDetails::Awake() {
    _toggleGroup->SetTabs({Texts::PlayerEventButton(), Texts::Rewards()});
    connect(_toggleGroup, &TabsControl::chosen, this, [this](int tab) { SetTabContent(tab); });
    _rankings->SetButtonActions([] {
        RequestManager::LogMetric("tapEventRankings", {{"event", "ava"}});
        if (const GameEvent *event = AvAGameEvent::ListEntry()) EventDoors::OpenRankings(*event);
    });
    _infoButton->SetButtonActions([] {
        RequestManager::LogMetric("tapEventInfo", {{"event", "ava"}});
        if (const GameEvent *event = AvAGameEvent::ListEntry()) EventDoors::OpenHowItWorks(*event);
    });
}

void UIModalAvAEventDetails::OnEnable() {
    using namespace GameManager;
    _toggleGroup->SetCurrent(0);
    SetTabContent(0);
    KeepFresh([this] { Refresh(); }, OnClaimedGameEventRewardsAction, UpdateEventPoints, OnRefreshUser);
}

void UIModalAvAEventDetails::SetTabContent(int tab) {
    _eventView->setVisible(tab == 0);
    _rewardsView->setVisible(tab == 1);
}

void UIModalAvAEventDetails::Refresh() {
    const GameEvent *event = AvAGameEvent::ListEntry();
    if (!Game::AvAEvent || !event || event->IsClaimOver()) return Close();
    const AvAGameEvent &battle = *Game::AvAEvent;
    const Stage stage = battle.CurrentStage();
    const bool isAnnounced = event->State() == GameEvent::EventState::Announced;
    _description->setText(battle.CanSeeTimer(stage) && !isAnnounced
                              ? Localization::Text("AvaEventDescription" + Extensions::NameOf(stage))
                              : Texts::AvaEventDescription());
    SetStatus(stage);
    if (isAnnounced)
        _startsInTimer->CountTo(event->StartDate, {}, [](int seconds) {
            return Label::Marked(Texts::StartsIn() + " <b>" + Utils::FormatTime(seconds) + "</b>");
        });
    const bool hasPrize = event->HasLeaderboardPrize();
    _leaderboardNotificationDot->ToggleVisibility(hasPrize, {}, true);
    _rankings->setVisible(battle.CanSeeActiveBattleStats(stage) || hasPrize); // also after leaving the alliance
    _toggleGroup->SetBadge(1, battle.GetClaimableRewardsCount());
}

void UIModalAvAEventDetails::SetStatus(Stage stage) {
    const AvAGameEvent &battle = *Game::AvAEvent;
    const bool isOver = battle.StageEnd(stage) < Game::ServerNow();
    const bool isFought = battle.CanSeeActiveBattleStats(stage);
    _avaStatus->setVisible(isFought && !isOver);
    _avaAnnouncedStatus->setVisible(!isFought && !isOver);
    const bool isWaiting = battle.CanSeeTimer(stage);
    _allianceRegisteredText->setVisible(isWaiting && battle.AllianceRegistered);
    if (isWaiting)
        CountToEndOf(stage, *_startsInTimer, {});
    else
        _startsInTimer->Stop(WhyNotFighting());
}

#include "moc_UIModalAvAEventDetails.cpp"
