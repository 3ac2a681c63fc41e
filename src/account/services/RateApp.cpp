#include "account/services/RateApp.h"
#include "account/PlayerAccount.h"
#include "account/services/UIModalRateApp.h"
#include "city/City.h"
#include "core/ServiceLocator.h"
#include "platform/Preferences.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"

namespace GameManager {

bool RateMyAppActive = false;

// A prompt must not interrupt what the player is waiting for.
static bool IsPlayerFree() {
    const InputBlocker *cover = ServiceLocator::Instance().Get<InputBlocker>();
    return !(cover && cover->isVisible()) && !Game::City.ItemUpgradeCastleInUse && !Game::Jobs.ItemInstantResearchInUse;
}

static Routine<> IShowRateMyApp(RateMyAppTrigger trigger, int level) {
    if (trigger != RateMyAppTrigger::MoreMenu) {
        co_await UntilIdle();
        if (!Game::Account.shouldShowRateMyApp) co_return; // the player has answered meanwhile
    }
    if (std::exchange(RateMyAppActive, true)) co_return;
    co_await Until(IsPlayerFree);
    const RateMyAppVersion version = GetRateMyAppVersion(trigger, level);
    if (version == RateMyAppVersion::DoNotShow) {
        RateMyAppActive = false;
        co_return;
    }
    ScreenManager::Instance()->OpenScreen<UIModalRateApp>(
        UIModalRateApp::name, [=](UIModalRateApp &prompt) { prompt.SetTrigger(trigger, level, version); });
}

void ShowRateMyApp(RateMyAppTrigger trigger, int level) {
    static routine::Owner unasked; // only one question waits, even if several successes lead to it
    if (trigger == RateMyAppTrigger::MoreMenu)
        StartRoutine(IShowRateMyApp(trigger, level));
    else if (unasked.IsIdle())
        unasked.Start(IShowRateMyApp(trigger, level));
}

RateMyAppVersion GetRateMyAppVersion(RateMyAppTrigger trigger, int level) {
    if (Game::RateMyAppVersion != RateMyAppVersion::Dynamic) return Game::RateMyAppVersion;
    const int lastDay = static_cast<int>(Game::RateMyAppDynamicTriggers.size()) - 1;
    const int day = std::min(Game::m_User->GetUserDaySinceCreated(), lastDay);
    const RateMyAppDayTriggers *triggers = Game::RateMyAppDynamicTriggers.Find(day);
    if (!triggers) return RateMyAppVersion::DoNotShow;
    const auto of = [level](const OrderedMap<int, int> &versions) {
        const int *version = versions.Find(level);
        return version ? *version : 0;
    };
    const int version = trigger == RateMyAppTrigger::MoreMenu                ? triggers->MoreMenu
                        : trigger == RateMyAppTrigger::CastleLevel           ? of(triggers->Castle)
                        : trigger == RateMyAppTrigger::ReadFirstMonsterLevel ? of(triggers->MonsterReports)
                                                                             : 0;
    const bool isKnown = version >= 0 && version < static_cast<int>(RateMyAppVersion::Dynamic);
    return isKnown ? static_cast<RateMyAppVersion>(version) : RateMyAppVersion::InAppDefault;
}

void RateMyAppAfterQuest(int questId) {
    // The quests for castle levels, from level 3 on.
    static constexpr int quests[] = {31,  48,  64,  103, 131, 151, 175, 194, 260, 273,  385,
                                     398, 411, 539, 552, 565, 578, 659, 711, 894, 1023, 1039};
    const auto quest = std::ranges::find(quests, questId);
    if (Game::Account.shouldShowRateMyApp && quest != std::end(quests))
        ShowRateMyApp(RateMyAppTrigger::CastleLevel, 3 + static_cast<int>(quest - std::begin(quests)));
}

void TryShowRateMyAppForce() {
    using enum RateMyAppVersion;
    const bool hasGift = Game::RateMyAppVersion == StoreIntrusiveText || Game::RateMyAppVersion == StoreIntrusiveButton
                         || Game::RateMyAppVersion == InAppIntrusiveText
                         || Game::RateMyAppVersion == InAppIntrusiveButton;
    if (hasGift && Preferences::Plain().Has(rateMyAppRewardKey))
        ScreenManager::Instance()->OpenScreen(UIModalRateAppClaimReward::name);
}

} // namespace GameManager
