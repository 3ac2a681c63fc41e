#include "app/Tour.h"
#include "app/GameWindow.h"
#include "app/NativeDialogView.h"
#include "core/StartSceneManager.h"
#include "state/Game.h"
#include <QCoreApplication>
#include <QDir>
#include <cstdio>

Tour::Tour(GameWindow &window, const QString &folder) : window_(window), folder_(folder) {
    QDir().mkpath(folder);
    routine_.Start(IPlay());
}

void Tour::Save(const QString &name) {
    const QString path = QDir(folder_).absoluteFilePath(name + ".png");
    if (!window_.SavePicture(path)) qFatal("Cannot write %s", qPrintable(path));
    std::printf("%s\n", qPrintable(path));
}

// Something that waits for the player.
static bool IsNoticeShown() {
    const StartSceneManager *scene = StartSceneManager::Instance();
    const auto *dialogs = Component::FindFirst<NativeDialogView>();
    return dialogs->_box->isVisible() || scene->AccountOverlay->isVisible() || scene->userBanned->isVisible()
           || scene->_maintenanceScreen->isVisible();
}

Routine<> Tour::IPlay() {
    co_await Until([] { return Component::FindFirst<StartSceneManager>() != nullptr; });
    co_await Seconds(0.2);
    Save("1-splash");
    const StartSceneManager *scene = StartSceneManager::Instance();
    co_await Until([scene] { return scene->_progressSprite->fillAmount() > 0.2 || IsNoticeShown(); });
    Save("2-loading");
    co_await Until([] { return Game::GameLoaded || IsNoticeShown(); });
    co_await Seconds(1);
    Save(IsNoticeShown() ? "3-notice" : "3-main-screen");
    QCoreApplication::quit();
}
