#include "ui/framework/InputBlocker.h"
#include "net/RequestManager.h"
#include "ui/controls/Button.h"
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
    while (true) {
        co_await Seconds(30);
        GameManager::OnBlockedTooLong();
    }
}

namespace GameManager {

Observable<int> BottomLoaders(0);

namespace {

// Covers the screen while it exists. The tapped button, if given, shows a spinner at once, the cover after a while.
class Cover {
  public:
    explicit Cover(Button *tapped = nullptr) : button_(tapped && !tapped->loading() ? tapped : nullptr) {
        if (blocker_) blocker_->Count(1);
        if (button_) button_->setLoading(true);
    }
    ~Cover() {
        if (button_) button_->setLoading(false);
        if (blocker_) blocker_->Count(-1);
    }
    Cover(const Cover &) = delete;

  private:
    const QPointer<InputBlocker> blocker_ = ServiceLocator::Instance().Get<InputBlocker>();
    const QPointer<Button> button_;
};

std::unique_ptr<Cover> start;

void Record(const QString &source, const char *state) {
    if (source.isEmpty()) return;
    RequestManager::LogMetric("blockUiScreen", {{"source", source.toStdString()}, {"state", state}});
}

} // namespace

void BlockUI(const QString &source) {
    Record(source, "show");
    start = std::make_unique<Cover>();
}

void UnBlockUI(const QString &source) {
    Record(source, "hide");
    start.reset();
}

Routine<Response> WithInputBlocked(Routine<Response> command, QString source) {
    Record(source, "show");
    const Cover cover(Taps::handled);
    const Response response = co_await command;
    Record(source, "hide");
    co_return response;
}

} // namespace GameManager

#include "moc_InputBlocker.cpp"
