#include "ui/framework/InputBlocker.h"
#include "net/RequestManager.h"

void InputBlocker::componentComplete() {
    Component::componentComplete();
    ServiceLocator::Instance().Register(this, true);
}

Routine<> InputBlocker::IWatch() {
    while (true) {
        co_await Seconds(30);
        GameManager::OnBlockedTooLong();
    }
}

namespace GameManager {

Observable<int> BottomLoaders(0);
Event<> OnBlockedTooLong;

static void Cover(bool show, const QString &source) {
    if (!source.isEmpty())
        RequestManager::LogMetric("blockUiScreen",
                                  {{"source", source.toStdString()}, {"state", show ? "show" : "hide"}});
    if (InputBlocker *cover = ServiceLocator::Instance().Get<InputBlocker>()) cover->setVisible(show);
}

void BlockUI(const QString &source) { Cover(true, source); }
void UnBlockUI(const QString &source) { Cover(false, source); }

Routine<Response> Covered(Routine<Response> command) {
    BlockUI("");
    const Response response = co_await command;
    UnBlockUI("");
    co_return response;
}

} // namespace GameManager

#include "moc_InputBlocker.cpp"
