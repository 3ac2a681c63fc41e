#include "ui/framework/InputBlocker.h"
#include "net/RequestManager.h"
#include "ui/controls/Taps.h"
#include "ui/framework/TouchFilter.h"

void InputBlocker::componentComplete() {
    Component::componentComplete();
    ServiceLocator::Instance().Register(this, true);
    setAcceptedMouseButtons(Qt::LeftButton);
}

void InputBlocker::Count(int more) {
    reasons_ += more;
    if (reasons_ > 0 && !isVisible() && parentItem())
        TouchFilter::CancelTouches(*parentItem()); // it covers held buttons
    setVisible(reasons_ > 0);
    Taps::OnScreen();
}

Routine<> InputBlocker::IWatch() {
    constexpr double patience = RequestManager::longestWait + 30; // longer than any command or login
    while (true) {
        co_await Seconds(patience);
        GameManager::OnBlockedTooLong();
    }
}

namespace GameManager {

Observable<int> BottomLoaders(0);

Cover::Cover() : blocker_(ServiceLocator::Instance().Get<InputBlocker>()) {
    if (blocker_) blocker_->Count(1);
}

Cover::~Cover() {
    if (blocker_) blocker_->Count(-1);
}

static std::unique_ptr<Cover> start;

static void Record(const QString &source, const char *state) {
    if (source.isEmpty()) return;
    RequestManager::LogMetric("blockUiScreen", {{"source", source.toStdString()}, {"state", state}});
}

void BlockUI(const QString &source) {
    Record(source, "show");
    start = std::make_unique<Cover>();
}

void UnBlockUI(const QString &source) {
    Record(source, "hide");
    start.reset();
}

} // namespace GameManager

#include "moc_InputBlocker.cpp"
