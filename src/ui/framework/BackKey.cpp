#include "ui/framework/BackKey.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/GameService.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <QCoreApplication>

namespace BackKey {

using Handler = std::shared_ptr<std::function<bool()>>;
static std::vector<Handler> handlers;

Subscription Intercept(std::function<bool()> handler) {
    const auto entry = std::make_shared<std::function<bool()>>(std::move(handler));
    handlers.push_back(entry);
    return Subscription([entry] { std::erase(handlers, entry); });
}

void Press() {
    for (const std::vector<Handler> asked(handlers.rbegin(), handlers.rend()); const Handler &handler : asked)
        if ((*handler)()) return;
    if (!Game::GameLoaded || GameTutorial::IsGameTutorialActive() || GameTutorial::IsActive) return;
    if (ScreenManager::Instance()->GoBack()) return;
    if (UIWindow::HasHistory()) return UIWindow::GoBack();
    UIWindowGeneralPopup::Confirm(ScriptLocalization::CloseGameTitlePopUp(),
                                  ScriptLocalization::CloseGameMessagePopUp(), &LeaveGame);
}

void LeaveGame() { GameService::isOnComputer ? QCoreApplication::quit() : Device::MoveToBackground(); }

} // namespace BackKey
