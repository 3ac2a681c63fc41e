#include "account/side/SideChoice.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "account/AccountRequests.h"
#include "core/ChangeEvents.h"
#include "core/device/HapticsManager.h"
#include "items/ItemEvents.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "tutorial/NewCityTutorial.h"
#include "tutorial/TutorialHandler.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset fullscreen("Choose Player Side Fullscreen - Modal",
                                    "Client/Account/UIModalChoosePlayerSideFullscreen.qml");
static const ScreenAsset modal("Choose Player Side - Modal", "Client/Account/UIModalChoosePlayerSide.qml");

void AccountDoors::ChooseSide() { ScreenManager::Instance()->OpenScreen("Choose Player Side - Modal"); }

static Routine<Response> ISetPlayerSide(PlayerSide side) {
    const Response response = co_await RequestManager::SetPlayerSide(side);
    if (!response.IsOk()) co_return response;
    Preferences::Plain().Set("playerSideSelectionDisplayed", "true");
    Preferences::Plain().Save();
    if (Game::m_User) {
        Game::m_User->PlayerSide = side;
        GameManager::OnRefreshPlayerSide();
        GameManager::OnRefreshUser();
    }
    GameManager::OnSideChosen(side);
    co_return response;
}

void GameManager::ShowPlayerSideSelector() {
    UIWindow::ShowClean();
    ScreenManager::Instance()->HideAll();
    ScreenManager::Instance()->OpenScreen("Choose Player Side Fullscreen - Modal");
}

// ---- The first choice

void UISideCards::Awake() {
    for (const auto &[button, side] :
         {std::pair(northSideButton, PlayerSide::North), std::pair(southSideButton, PlayerSide::South)})
        button->SetButtonActions([this, button, side] {
            if (isChosen_ || northSideButton->loading() || southSideButton->loading()) return; // the first tap counts
            HapticsManager::SelectionHaptics();
            if (OnTap) OnTap(side);
            Ask(button, ISetPlayerSide(side));
        });
}

void UISideCards::OnEnable() {
    isChosen_ = false;
    WhileActive(GameManager::OnSideChosen.Subscribe([this](PlayerSide side) {
        if (!std::exchange(isChosen_, true)) OnChosen(side);
    }));
}

void UISideCards::PointOut() {
    for (const auto &[owner, button] : {std::pair(&north_, northSideButton), std::pair(&south_, southSideButton)}) {
        owner->StopAll();
        owner->Start(Overlay::Wiggle(button));
    }
}

void UIModalChoosePlayerSideFullscreen::Awake() {
    sides->OnChosen = [this](PlayerSide) {
        Close();
        GameTutorial::StartGameTutorial();
    };
    outsideButton->SetButtonActions([this] {
        RequestManager::LogMetric("chooseSideAction", {{"location", "city"}, {"action", "outside"}});
        sides->PointOut();
    });
}

// The choice is the first step of a new player's tutorial.
static void LogStep(bool isStart) {
    if (GameTutorial::IsGameTutorialActive()) TutorialLog::Step(GameTutorial::FullscreenChooseSide, isStart);
}

void UIModalChoosePlayerSideFullscreen::OnShow() {
    RequestManager::LogMetric("showChooseSide", {{"location", "city"}});
    LogStep(true);
}

void UIModalChoosePlayerSideFullscreen::OnHide() { LogStep(false); }

// ---- The change

void UIModalChoosePlayerSide::Awake() {
    changeSideItem->SetActions([this] { changeSideItem->Use(); });
}

void UIModalChoosePlayerSide::OnEnable() {
    RequestManager::LogMetric("showChooseSide", {{"location", "city"}});
    KeepFresh([this] { SetSide(); }, GameManager::OnRefreshPlayerItems);
    WhileActive(GameManager::OnRefreshPlayerSide.Subscribe([this] { Close(); })); // the change was successful
}

void UIModalChoosePlayerSide::SetSide() {
    const bool isSouthern = Game::m_User->PlayerSide == PlayerSide::South;
    title->setText(isSouthern ? Texts::ChangeSideUnionTitle() : Texts::ChangeSideConfederacyTitle());
    sideImage->setSprite(isSouthern ? "header_north" : "header_south");
    changeSideItem->Set("changeSide", Texts::ChangePlayerSideUseItemInfo(), Texts::ChooseSideGetUse());
}

#include "moc_SideChoice.cpp"
