// The last part of UIWindowSelectTroops: from the tap on its button until the army has left.
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "core/ServerClock.h"
#include "core/device/SoundManager.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "map/places/UISearchMapPopup.h"
#include "marches/MarchCommands.h"
#include "marches/MarchCounts.h"
#include "marches/MarchRefusal.h"
#include "marches/MilitaryManager.h"
#include "marches/Rally.h"
#include "marches/selection/UIWindowSelectTroops.h"
#include "research/PlayerTroops.h"
#include "state/GameTutorial.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopupToggle.h"

using March::Type;
namespace Texts = ScriptLocalization;
using Window = UIWindowSelectTroops;

void Window::OnMarchButtonPressed() {
    const Commander *commander = plan_.Leader();
    if (departure_ != Staying || !commander) return;
    if (plan_.Troops.IsEmpty()) return ShowWhyEmpty();
    if (!plan_.CanPayStamina())
        return UINotification::ShowFailure(Texts::NotEnoughStaminaNotificationTitle(),
                                           Texts::NotEnoughStaminaNotificationText());
    if (!GameManager::CheckMarchesLeft()) return;
    departure_ = Asking;
    agreed_ = Chosen();
    if (GameTutorial::IsGameTutorialActive() || plan_.CommanderId != Game::Commanders.DefenderCommanderId)
        return ConfirmStartMarch();
    UIWindowGeneralPopupToggle::ConfirmUnlessDisabled(
        Texts::SendSherrifAwayTitle(), Texts::SendSherrifAwayText().replace("{SHERIFF_NAME}", commander->Name()),
        [this] { ConfirmStartMarch(); }, "sendsDefenderUnasked");
}

void Window::ConfirmStartMarch() {
    const auto send = [this] { Send(); };
    switch (plan_.Type) {
    case Type::Attack:
    case Type::Reinforce:
    case Type::RallyStart:
        MilitaryManager::AskForShield(send);
        break;
    case Type::Gather:
        plan_.Order.IsMonumentGather ? CheckMonument() : send();
        break;
    case Type::AttackMonster:
    case Type::RallyFortStart:
        send();
        break;
    case Type::RallyJoin:
        CheckRallyStart();
        break;
    default:
        departure_ = Staying;
    }
}

// Troops that arrive too late or can't carry the whole load return with nothing: ask first.
void Window::CheckMonument() {
    const auto now = std::chrono::floor<std::chrono::seconds>(Game::ServerNow().time_since_epoch()).count();
    const std::int64_t end = plan_.Order.MonumentEnd;
    const bool isInTime = !end || plan_.Seconds() < static_cast<double>(end - now);
    const bool canCarry = plan_.Load() > plan_.Order.MonumentLoadNeeded;
    if (isInTime && canCarry) return Send();
    UIWindowGeneralPopup::Confirm(Texts::MonumentInfoPopupTitle(),
                                  canCarry ? Texts::MonumentCollectWarningDescription()
                                           : Texts::MonumentCollectWarning2Description(),
                                  [this] { Send(); });
}

void Window::CheckRallyStart() {
    const Rally *rally = Game::GetRallyToJoin(plan_.Order.Rally);
    if (!rally) return Send();
    const auto join = [this] { plan_.Order.IsRallyFort ? Send() : MilitaryManager::AskForShield([this] { Send(); }); };
    const double late = plan_.Seconds() - ToSeconds(rally->StartTime - Game::ServerNow());
    if (late <= 0) return join();
    UIWindowGeneralPopup::Confirm(
        Texts::DelayRallyStartPopupTitle(),
        Texts::DelayRallyStartPopupText().replace("{TIME}", Utils::FormatTimeFriendlyWithSeconds(late)), join);
}

bool Window::CheckTarget() {
    const Rally *rally = Game::GetRallyToJoin(plan_.Order.Rally);
    // Troops for a free wagon would have to fight the army that is there now.
    const bool isTaken = !wasGatheredAt_ && plan_.TargetAs<GatheringCacheResource>();
    if (isTaken || (plan_.Type == Type::RallyJoin && (!rally || rally->GetFreeRoom() == 0)))
        March::ShowTargetChanged();
    else if (!plan_.Order.Target || March::CheckTarget(plan_.Type, *plan_.Order.Target))
        return true;
    // The player may just be asked about the departure: that question closes with the window.
    if (auto *question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
        question && departure_ == Asking)
        question->CloseModal();
    Close();
    return false;
}

// The target and the army may have changed while the player was asked.
void Window::Send() {
    if (!CheckTarget()) return;
    if (agreed_ == Chosen()) return ::StartRoutine(ISend());
    departure_ = Staying;
    UINotification::ShowFailure(Texts::Notice(), Texts::ChangedMeanwhile());
}

// Also the tile's window, to show the departing army. The map's search stays if another army can leave.
static void CloseAll(const OpenScreens &own) {
    const std::vector<BaseScreen *> open = ScreenManager::Instance()->Breadcrumbs();
    const auto isSearch = [](BaseScreen *screen) { return dynamic_cast<UISearchMapPopup *>(screen) != nullptr; };
    const bool canSendMore =
        MarchManager::NrOfAvailableMarchesLeft() > 0 && Game::UserTroops.Value().totalTroopsCount > 0;
    if (!canSendMore || std::ranges::none_of(open, isSearch)) return own.Close();
    for (BaseScreen *screen : open)
        if (!isSearch(screen)) own.Close(*screen);
}

// If refused, the window stays open with the selected army.
Routine<> Window::ISend() {
    const QPointer<Window> alive = this;
    const OpenScreens own;
    plan_.Type == Type::Gather ? SoundManager::PlayGatherMarchSound() : SoundManager::PlayAttackMarchSound();
    bool hasLeft = false;
    departure_ = Leaving;
    {
        const Waiting waiting(marchButton);
        hasLeft = co_await (plan_.IsRally() ? GameManager::StartRally(plan_) : GameManager::StartMarch(plan_));
        if (hasLeft) co_await Seconds(0.5); // until the confirmations have closed
    }
    if (!alive || !own.Contain(*this)) co_return; // the window already shows another army
    departure_ = hasLeft ? Leaving : Staying;
    if (!hasLeft) co_return;
    marchButton->setLoading(true); // while the window closes
    CloseAll(own);
}
