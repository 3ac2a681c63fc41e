#include "ui/framework/InputBlocker.h"
#include "core/GameManager.h"
#include "core/StartSceneManager.h"

void InputBlocker::componentComplete() {
    Component::componentComplete();
    ServiceLocator::Instance().Register(this, true);
}

namespace GameManager {

static void Cover(bool show, const QString &source) {
    if (!source.isEmpty())
        StartSceneManager::Instance()->LogMetric(
            "blockUiScreen", {{"source", source.toStdString()}, {"state", show ? "show" : "hide"}});
    if (InputBlocker *cover = ServiceLocator::Instance().Get<InputBlocker>()) cover->setVisible(show);
}

void BlockUI(const QString &source) { Cover(true, source); }
void UnBlockUI(const QString &source) { Cover(false, source); }

} // namespace GameManager

#include "moc_InputBlocker.cpp"
