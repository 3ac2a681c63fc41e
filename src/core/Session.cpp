// Throws a session away and begins it anew, and decides what the background does to it.
#include "account/AccountManager.h"
#include "account/UIAccountOverlay.h"
#include "core/GameController.h"
#include "core/GameManager.h"
#include "core/StartSceneManager.h"
#include "net/NetworkConnectionManager.h"
#include "net/PomeloManager.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/overlay/MainUIView.h"

void GameManager::ResetData() {
    Game::ResetGameData();
    if (MainUIView *overlay = MainUIView::IfAny()) {
        overlay->_queueDisplay->Init();
        overlay->Show();
    }
}

void GameManager::InitGame(std::optional<LoginParams> loginParams) {
    isInitialising = true;
    NetworkConnectionManager::Instance()->StopCheckServerHeartbeat();
    ResetData();
    AccountManager::ResetData(loginParams);
    BlockUI("");
    UIWindow::ShowClean();
    PomeloManager::Instance()->InitGame(std::move(loginParams));
}

// Coming back from the background starts a new session, except where the player left for a purchase, a sign-in or the
// like: the screens that send them there keep it.
void GameController::OnApplicationPause(bool paused) {
    paused_ = paused;
    UIManager::DestroyActiveGuideArrow();
    CrashLog::Log(QString("Application paused ") + (paused ? "True" : "False"));
    ScreenManager &screens = *ScreenManager::Instance();
    bool keepsSession = StartSceneManager::Instance()->AccountOverlay->isVisible(), keepsScreens = false;
    for (const auto &[name, screen] : screens.Screens()) {
        if (!screen->IsShown()) continue;
        keepsSession |= screen->keepsSession;
        keepsScreens |= screen->keepsScreens;
    }
    if (paused) {
        if (keepsSession) return;
        GameManager::BlockUI("");
        NetworkConnectionManager::Instance()->StopCheckServerHeartbeat();
        PomeloManager::Instance()->EndSession();
        UIWindow::ShowClean();
        return;
    }
    if (!keepsScreens && Game::m_User && Game::m_User->PlayerSide != PlayerSide::None) screens.HideAll();
    if (!keepsSession) GameManager::InitGame();
}
