// The last part of the choice of troops: from the tap on its button to the army on its way.
#include "bonuses/Bonuses.h"
#include "commanders/Hero.h"
#include "core/device/SoundManager.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchCommands.h"
#include "marches/MilitaryManager.h"
#include "marches/Rally.h"
#include "marches/selection/UIWindowSelectTroops.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

using March::Type;
namespace Texts = ScriptLocalization;
using Window = UIWindowSelectTroops;

// Until the player thinks again or the window is gone, no second tap sends a second army.
void Window::OnMarchButtonPressed() {
    const Commander *commander = AttachedCommander();
    if (isLeaving_ || !commander) return;
    if (selection_.IsEmpty()) return UINotification::Show(Texts::Error(), Texts::PleaseTryAgainLater(), "error_icon");
    if (CostsStamina() && Game::HeroHandler.Stamina.Amount() < StaminaCost())
        return UINotification::Show(Texts::NotEnoughStaminaNotificationTitle(),
                                    Texts::NotEnoughStaminaNotificationText(), "error_icon");
    isLeaving_ = true;
    const auto confirm = [this] { Component::StartRoutine(ConfirmStartMarch()); };
    if (!GameTutorial::IsGameTutorialActive() && commander_ == Game::DefenderCommanderId)
        Ask(Texts::SendSherrifAwayTitle(), Texts::SendSherrifAwayText().replace("{SHERIFF_NAME}", commander->Name()),
            confirm);
    else
        confirm();
}

void Window::StayHere() { isLeaving_ = false; }

void Window::Ask(const QString &title, const QString &text, std::function<void()> proceed) {
    UIWindowGeneralPopup::ShowGeneral(
        std::move(proceed), [this] { StayHere(); }, title, text);
}

Routine<> Window::ConfirmStartMarch() {
    co_await Seconds(0.2); // the button springs back
    switch (type_) {
    case Type::Attack:
    case Type::Reinforce:
        MilitaryManager::AskForShield([this] { StartMarch(); }, [this] { StayHere(); });
        break;
    case Type::RallyStart:
        MilitaryManager::AskForShield([this] { StartRally(); }, [this] { StayHere(); });
        break;
    case Type::Gather:
        order_.IsMonumentGather ? CheckMonument() : StartMarch();
        break;
    case Type::AttackMonster:
        StartMarch();
        break;
    case Type::RallyJoin:
        CheckRallyStart();
        break;
    case Type::RallyFortStart:
        StartRally();
        break;
    default:
        StayHere();
    }
}

// Too late, or with too little room to carry it all away, the troops come home with nothing.
void Window::CheckMonument() {
    const auto now = std::chrono::floor<std::chrono::seconds>(Game::ServerNow().time_since_epoch()).count();
    const bool isInTime = !order_.MonumentEnd || MarchSeconds() < static_cast<double>(order_.MonumentEnd - now);
    const double load =
        static_cast<double>(selection_.Load()) * (100 + Game::m_Bonuses.GetBonusTroopLoad(AttachedCommander())) / 100;
    const bool canCarry = load > order_.MonumentLoadNeeded;
    if (isInTime && canCarry) return StartMarch();
    Ask(Texts::MonumentInfoPopupTitle(),
        canCarry ? Texts::MonumentCollectWarningDescription() : Texts::MonumentCollectWarning2Description(),
        [this] { StartMarch(); });
}

void Window::CheckRallyStart() {
    const Rally *rally = Game::GetSelectedRally();
    if (!rally) { // called off meanwhile
        UINotification::Show(Texts::ActionNotCompleted(), Texts::PleaseTryAgainLater(), "error_icon");
        return Close();
    }
    const auto join = [this] {
        order_.IsRallyFort ? StartMarch()
                           : MilitaryManager::AskForShield([this] { StartMarch(); }, [this] { StayHere(); });
    };
    const double late = MarchSeconds() - ToSeconds(rally->StartTime - Game::ServerNow());
    if (late <= 0) return join();
    Ask(Texts::DelayRallyStartPopupTitle(),
        Texts::DelayRallyStartPopupText().replace("{TIME}", Utils::FormatTimeFriendly(late)), join);
}

void Window::StartMarch() {
    type_ == Type::Gather ? SoundManager::PlayGatherMarchSound() : SoundManager::PlayAttackMarchSound();
    GameManager::StartMarch(FinishCoordinates(), type_, MarchSeconds(), selection_.ToJson(), order_.IsRallyFort,
                            {{"useCommander", commander_}, {"isResourceCenter", order_.IsResourceCenterGather}});
    ::StartRoutine(HideScreen());
}

void Window::StartRally() {
    SoundManager::PlayAttackMarchSound();
    json::object extra{{"useCommander", commander_}};
    if (const int troops = _uiRallyOptionsSelector->RallyRecommendedTroops) extra["recommendedTroops"] = troops;
    GameManager::StartRally(rallyMinutes_, FinishCoordinates(), selection_.ToJson(), order_.IsRallyFort, extra);
    ScreenManager::Instance()->HideAll();
}

Routine<> Window::HideScreen() {
    const QPointer<Window> alive = this;
    const bool closesAll = order_.CloseAllOnDisable;
    co_await Seconds(0.5);
    if (closesAll)
        ScreenManager::Instance()->HideAll();
    else if (alive)
        ScreenManager::Instance()->Hide(alive);
}
