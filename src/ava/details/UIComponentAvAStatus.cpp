#include "ava/details/UIComponentAvAStatus.h"
#include "ava/AvAEvents.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "events/EventChangeEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;

QString OutcomeOf(const AvAGameEvent &battle) {
    if (battle.CurrentStage() != AvAGameEvent::Stage::ClaimBy || !battle.AllianceMatched || !battle.IsWinnerDecided)
        return {};
    return battle.HasWon() ? Texts::AvaWinner() : Texts::AvaLoser();
}

QString WhyNotFightingIn(const AvAGameEvent &battle) {
    return !Game::m_User->IsInAlliance() ? Texts::NotInAllianceErrorTitle()
           : !battle.AllianceRegistered  ? Texts::AvaEventNotRegistered()
           : battle.IsOpponentDecided    ? Texts::AvaEventNotMatched()
                                         : Texts::AvaEventDescriptionMatchmaking();
}

void CountToEndOf(const AvAGameEvent &battle, Countdown &label, std::function<void()> atEnd) {
    const AvAGameEvent::Stage stage = battle.CurrentStage();
    const QString text = Localization::Text("AvaEventStageTimer" + Extensions::NameOf(stage));
    // The end time itself still belongs to the stage.
    label.CountTo(battle.StageEnd(stage) + std::chrono::milliseconds(20), std::move(atEnd),
                  [text](int seconds) { return Label::Marked(text + " <b>" + Utils::FormatTime(seconds) + "</b>"); });
}

void UIComponentAvAParticipant::Awake() {
    const auto explain = [](Button *button, QString (*text)()) {
        button->SetButtonActions([button, text] { UITooltip::Show(*button, text(), {}); });
    };
    explain(_membersButton, Texts::AvaEventScoreBoardMembersTooltip);
    explain(_teleportsButton, Texts::AvaEventScoreBoardTeleportsTooltip);
}

void UIComponentAvAParticipant::Set(const AvAParticipant &alliance, bool isFighting) {
    _name->setText(alliance.AllianceAcronym + " " + Utils::Isolated(alliance.AllianceName));
    points_.Show(alliance.AllianceId, alliance.Points,
                 [this](std::int64_t points) { _points->setText(Utils::FormatNumber(points)); });
    const QString gain = Utils::WithUnit(Utils::FormatNumber(alliance.PointsPerMinute), Texts::AvaPerMinute());
    _pointsPerMinute->setText(isFighting ? "+" + gain : QString());
    _membersButton->setText(Utils::FormatNumber(alliance.BattlefieldMembers));
    _teleportsButton->setText(Utils::FormatNumber(alliance.TeleportsAvailable));
}

void UIComponentAvAStatus::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Refresh(); }, OnUpdateAvAOpponent, OnUpdateAvAAllianceStats, OnAvAMatchmakingFinished,
              OnAvABattleEnd, UpdateEventPoints);
}

void UIComponentAvAStatus::Refresh() {
    const AvAGameEvent *battle = Game::FindAvAEvent(battleId);
    if (!battle) return;
    const AvAParticipant &own = battle->UserAlliance, &other = battle->OpponentAlliance;
    const bool isFighting = battle->CurrentStage() == AvAGameEvent::Stage::Battle;
    _userSide->Set(own, isFighting);
    _opponentSide->Set(other, isFighting);
    const double all = double{static_cast<double>(own.Points)} + other.Points;
    _slider->ShowProgress(static_cast<std::size_t>(battle->EventId), 0, all > 0 ? own.Points / all : 0.5);
    StartTimer(*battle);
}

void UIComponentAvAStatus::StartTimer(const AvAGameEvent &battle) {
    const QString outcome = showsWinner_ ? OutcomeOf(battle) : QString();
    if (!outcome.isEmpty()) return _endsInText->Stop(outcome);
    if (battle.StageEnd(battle.CurrentStage()) < Game::ServerNow())
        return _endsInText->Stop(); // the whole event is over
    CountToEndOf(battle, *_endsInText, [this] { Refresh(); });
}

#include "moc_UIComponentAvAStatus.cpp"
