// Throws a session away and begins it anew, and decides what the background does to it.
#include "session/Session.h"
#include "account/AccountManager.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceState.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/Bonuses.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "core/device/NTPTime.h"
#include "events/GlobalBuffs.h"
#include "items/BlackMarket.h"
#include "items/ItemsHandler.h"
#include "map/CellSubscriptionManager.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "messaging/chat/ChatManager.h"
#include "messaging/mail/UnreadMail.h"
#include "platform/CrashLog.h"
#include "platform/Errand.h"
#include "platform/PushMessages.h"
#include "quests/PlayerQuests.h"
#include "research/PlayerResearch.h"
#include "session/Configuration.h"
#include "session/GameController.h"
#include "session/NetworkConnectionManager.h"
#include "session/PomeloManager.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/purchase/MobileStore.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIWindow.h"

// In the order in which one rests on the other.
void Game::ResetGameData() {
    GameLoaded = false;
    ForgetEnds();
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

void GameManager::ResetPlayer() {
    Game::m_Resources = {};
    Game::m_GoldAmount = 0;
    Game::m_Bonuses = {};
    Game::m_Items.playerOwnedItemsDict.clear();
    Game::m_Items.playerVipShopItemsDict.clear();
    RecentItems.clear();
    Game::UserTroops.SetAndNotify({});
    fbGoldReceived.clear();
    blockedUsers.clear();
    UpdateResources(Node());
    UpdateGoldAmount(0);
}

void GameManager::InitGame(std::optional<LoginParams> loginParams) {
    BeforeSessionEnds();
    isInitialising = true;
    NetworkConnectionManager::Instance()->StopCheckServerHeartbeat();
    ResetData();
    if (loginParams) PushMessages::TokenRequested();
    AccountManager::ResetData(loginParams);
    BlockUI("");
    UIWindow::ShowClean();
    PomeloManager::Instance()->InitGame(std::move(loginParams));
}

// A purchase, a sign-in, a letter.
static bool MustNotBeInterrupted() {
    return Errand::IsRunning() || StartSceneManager::Instance()->AccountOverlay.IsVisible()
           || std::ranges::any_of(ScreenManager::Instance()->Breadcrumbs(), [](const BaseScreen *screen) {
                  return screen->IsShown() && screen->IsUninterrupted();
              });
}

// By a clock that was ahead, shields and gifts that still run were over, and have been left out: all is told anew, as
// soon as the player can be interrupted.
void GameController::OnClockSet() {
    wrongTime_ = FrameLoop::Ticker(1, [this] {
        const bool isWrong = std::chrono::abs(Game::m_TimeOffset - readBy_) > std::chrono::minutes(1);
        if (isWrong && (!Game::GameLoaded || MustNotBeInterrupted())) return;
        wrongTime_.Stop();
        if (isWrong) NetworkConnectionManager::Instance()->TryToReconnect();
    });
}

// Coming back from the background starts a new session, except where the player left something that must not be
// interrupted.
void GameController::OnApplicationPause(bool paused) {
    paused_ = paused;
    UIManager::DestroyActiveGuideArrow();
    CrashLog::Log(QString("Application paused ") + (paused ? "True" : "False"));
    ScreenManager &screens = *ScreenManager::Instance();
    NetworkConnectionManager &network = *NetworkConnectionManager::Instance();
    if (paused) {
        GameManager::BeforeSessionEnds(); // whatever is open: the device may end the game there
        network.StopCheckServerHeartbeat();
        // What a link opens meanwhile, or a purchase that ends, changes nothing.
        isUninterrupted_ = MustNotBeInterrupted();
        if (isUninterrupted_) return;
        PomeloManager::Instance()->EndSession();
        Game::GameLoaded = false; // links and offers wait for the next session
        return UIWindow::ShowClean();
    }
    StartRoutine(NTPTime::GetOffset()); // the device's clock may have been set meanwhile
    if (isUninterrupted_) {
        // A subscription may have been cancelled there, and the connection have broken.
        if (!Errand::IsRunning() && Game::GameLoaded) MobileStore::RequestProducts();
        if (!ProtocolClient::HasConnection()) return network.TryToReconnect();
        ProtocolClient::Current->WakeUp();
        if (Game::GameLoaded && network.HasInternetConnection()) network.StartHeartbeatCheck();
        return;
    }
    if (!GameTutorial::IsGameTutorialActive() && Game::m_User && Game::m_User->PlayerSide != PlayerSide::None)
        screens.HideAll();
    GameManager::InitGame();
}
