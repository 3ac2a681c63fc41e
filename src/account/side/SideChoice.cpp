#include "account/side/SideChoice.h"
#include "account/AccountRequests.h"
#include "core/ChangeEvents.h"
#include "core/MetricsManager.h"
#include "core/device/HapticsManager.h"
#include "core/utils/Constants.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset fullscreen(Constants::MODAL_CHOOSE_PLAYER_SIDE_FULLSCREEN,
                                    "Client/Account/UIModalChoosePlayerSideFullscreen.qml");
static const ScreenAsset modal(Constants::MODAL_CHOOSE_PLAYER_SIDE, "Client/Account/UIModalChoosePlayerSide.qml");

static Routine<Response> ISetPlayerSide(PlayerSide side) {
    const Response response = co_await RequestManager::SetPlayerSide(side);
    if (response.IsOk()) {
        Game::m_User->PlayerSide = Game::m_User->PlayerProfile.PlayerSide = side;
        Preferences::Plain().Set("playerSideSelectionDisplayed", "true");
        Preferences::Plain().Save();
        GameManager::OnRefreshPlayerSide();
        GameManager::OnRefreshUser();
    }
    co_return response;
}

void GameManager::ShowPlayerSideSelector() {
    UIWindow::ShowClean();
    ScreenManager::Instance()->HideAll();
    ScreenManager::Instance()->OpenScreen(Constants::MODAL_CHOOSE_PLAYER_SIDE_FULLSCREEN);
}

// ---- The first choice

void UIModalChoosePlayerSideFullscreen::Awake() {
    for (const auto &[button, side] :
         {std::pair(northSideButton, PlayerSide::North), std::pair(southSideButton, PlayerSide::South)})
        button->SetButtonActions([this, button, side] {
            HapticsManager::SelectionHaptics();
            Ask(this, button, ISetPlayerSide(side), [this](Node) {
                Close();
                GameTutorial::StartGameTutorial();
            });
        });
    outsideButton->SetButtonActions([this] { OnTapOutside(); });
}

void UIModalChoosePlayerSideFullscreen::OnShow() { MetricsManager::LogEvent("showChooseSide", {{"location", "city"}}); }

// Shows where to tap.
void UIModalChoosePlayerSideFullscreen::OnTapOutside() {
    MetricsManager::LogEvent("chooseSideAction", {{"location", "city"}, {"action", "outside"}});
    for (const auto &[owner, button] : {std::pair(&north_, northSideButton), std::pair(&south_, southSideButton)}) {
        owner->StopAll();
        owner->Start(Overlay::Wiggle(button));
    }
}

// ---- The change

void UIModalChoosePlayerSide::Awake() {
    changeSideItem->SetActions([this] { changeSideItem->Use(); });
}

void UIModalChoosePlayerSide::OnEnable() {
    MetricsManager::LogEvent("showChooseSide", {{"location", "city"}});
    KeepFresh([this] { SetSide(); }, GameManager::OnRefreshPlayerItems);
    WhileActive(GameManager::OnRefreshPlayerSide.Subscribe([this] { Close(); })); // the servers have done it
}

void UIModalChoosePlayerSide::SetSide() {
    const bool isSouthern = Game::m_User->PlayerSide == PlayerSide::South;
    title->setText(isSouthern ? Texts::ChangeSideUnionTitle() : Texts::ChangeSideConfederacyTitle());
    sideImage->setSprite(isSouthern ? "header_north" : "header_south");
    changeSideItem->Set("changeSide", Texts::ChangePlayerSideUseItemInfo(), Texts::ChooseSideGetUse());
}

#include "moc_SideChoice.cpp"
