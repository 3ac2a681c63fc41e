#include "ui/framework/InputBlocker.h"
#include "account/UIAccountOverlay.h"
#include "core/GameController.h"
#include "core/GameManager.h"
#include "core/StartSceneManager.h"

void InputBlocker::componentComplete() {
    Component::componentComplete();
    ServiceLocator::Instance().Register(this, true);
}

Routine<> InputBlocker::IRestartWhenStuck() {
    while (true) {
        co_await Seconds(30);
        const bool isSigningIn = StartSceneManager::Instance()->AccountOverlay->isVisible();
        if (!isSigningIn && !GameManager::Instance()->IsPaused()) GameManager::InitGame();
    }
}

namespace GameManager {

Observable<int> BottomLoaders(0);

static void Cover(bool show, const QString &source) {
    if (!source.isEmpty())
        StartSceneManager::Instance()->LogMetric("blockUiScreen",
                                                 {{"source", source.toStdString()}, {"state", show ? "show" : "hide"}});
    if (InputBlocker *cover = ServiceLocator::Instance().Get<InputBlocker>()) cover->setVisible(show);
}

void BlockUI(const QString &source) { Cover(true, source); }
void UnBlockUI(const QString &source) { Cover(false, source); }

} // namespace GameManager

#include "moc_InputBlocker.cpp"
