// Resets and restarts the session, and decides what happens to it while the game is in the background.
#include "session/Session.h"
#include "account/AccountManager.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceState.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "core/device/NTPTime.h"
#include "events/GlobalBuffs.h"
#include "items/BlackMarket.h"
#include "map/CellSubscriptionManager.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "messaging/chat/ChatManager.h"
#include "messaging/mail/Mailbox.h"
#include "platform/CrashLog.h"
#include "platform/PushMessages.h"
#include "platform/SessionLock.h"
#include "quests/PlayerQuests.h"
#include "research/PlayerTroops.h"
#include "session/Configuration.h"
#include "session/GameController.h"
#include "session/NetworkConnectionManager.h"
#include "session/PomeloManager.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/purchase/MobileStore.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIWindow.h"

void Game::ResetGameData() {
    GameLoaded = false;
    CancelScheduledEvents();
    ClearGlobalBuffs();
    ActiveBoosts.clear();
    BlackMarketItems.clear();
    ResetCity();
    ResetResearch();
    ResetMarches();
    ResetCommanders();
    ResetMap();
    CellSubscriptionManager::Reset();
    ResetPlayerStore();
    ResetAlliance();
    ResetQuests();
    ResetMail();
    ChatManager::OnDisconnectedFromGameServer();
    ResetAccount();
    ResetAvA();
    ResetDefinitions();
}

void GameManager::ResetData() {
    Game::ResetGameData();
    OnResetData();
}

void GameManager::InitGame(std::optional<LoginParams> loginParams) {
    BeforeSessionEnds();
    isInitialising = true;
    ResetData();
    if (loginParams) PushMessages::TokenRequested();
    AccountManager::ResetData(loginParams);
    BlockUI("");
    UIWindow::ShowClean();
    PomeloManager::Instance()->InitGame(std::move(loginParams));
}

// During a purchase or a sign-in, and on screens such as the store and the mail.
static bool MustNotBeInterrupted() {
    return SessionLock::IsHeld() || StartSceneManager::Instance()->AccountOverlay.IsVisible()
           || std::ranges::any_of(ScreenManager::Instance()->Breadcrumbs(), [](const BaseScreen *screen) {
                  return screen->IsShown() && screen->IsUninterrupted();
              });
}

// With a wrong clock, active shields and gifts may have been left out as expired. So the session is restarted as soon
// as the player can be interrupted.
void GameController::OnClockSet() {
    wrongTime_ = FrameLoop::Ticker(1, [this] {
        const bool isWrong = std::chrono::abs(Game::m_TimeOffset - readBy_) > std::chrono::minutes(1);
        NetworkConnectionManager &network = *NetworkConnectionManager::Instance();
        const bool isPlaying = network.State() == NetworkConnectionManager::GameStates::Connected;
        const bool isTooSoon = network.pauses.AtOnce() > 0; // the player would have to wait without a connection
        if (isWrong && (!isPlaying || isTooSoon || MustNotBeInterrupted())) return;
        wrongTime_.Stop();
        if (isWrong) network.Tell(Fact::DataOutdated);
    });
}

void GameController::Leave() {
    isUninterrupted_ = false;
    NetworkConnectionManager::Instance()->Tell(Fact::Left);
    Game::GameLoaded = false; // links and offers wait for the next session
    UIWindow::ShowClean();
}

// Returning from the background starts a new session, unless the player was doing something that must not be
// interrupted.
void GameController::OnApplicationPause(bool paused) {
    paused_ = paused;
    UIManager::DestroyActiveGuideArrow();
    CrashLog::Log(QString("Application paused ") + (paused ? "True" : "False"));
    NetworkConnectionManager &network = *NetworkConnectionManager::Instance();
    if (paused) {
        GameManager::BeforeSessionEnds(); // in any case: the device may end the game in the background
        pausedAt_ = Game::ServerNow();
        // Decided now, so that a link or the end of a purchase doesn't change it meanwhile.
        isUninterrupted_ = MustNotBeInterrupted();
        return isUninterrupted_ ? network.Tell(Fact::GlancedAway) : Leave();
    }
    Taps::OnFinger();
    StartRoutine(NTPTime::GetOffset()); // the device's clock may have been set meanwhile
    // After hours, the servers have ended the session, even if the device hasn't noticed it yet.
    const bool isOutdated = Game::ServerNow() > pausedAt_ + std::chrono::hours(1);
    if (isOutdated && isUninterrupted_ && Game::GameLoaded && !SessionLock::IsHeld()) Leave();
    if (!isUninterrupted_) {
        if (isOutdated) GameManager::OpenCityView(); // which shows what has happened
        if (!GameTutorial::IsGameTutorialActive() && Game::m_User && Game::m_User->PlayerSide != PlayerSide::None)
            ScreenManager::Instance()->HideAll();
    } else if (!SessionLock::IsHeld() && Game::GameLoaded) {
        MobileStore::RequestProducts(); // meanwhile, a subscription may have been cancelled
    }
    network.Tell(Fact::Returned);
}
