#include "ui/notices/Ask.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "ui/controls/Button.h"
#include "ui/controls/Taps.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

namespace {

struct Orderer {
    QPointer<Button> button;
    QString order;
};
std::vector<Orderer> orderers;              // the buttons that wait together
std::map<const Waiting *, QString> running; // what they have ordered, while its reply is missing

auto Find(const Button *button) {
    return std::ranges::find_if(orderers, [=](const Orderer &orderer) { return orderer.button == button; });
}

bool IsPartOf(const QString &order, const QString &whole) { return (order + '/').startsWith(whole + '/'); }

void ShowRunning() {
    std::erase_if(orderers, [](const Orderer &orderer) { return !orderer.button; });
    for (const auto &[button, order] : std::vector(orderers)) {
        const bool waits = std::ranges::any_of(
            running, [&](const auto &entry) { return IsPartOf(entry.second, order) || IsPartOf(order, entry.second); });
        if (button && button->loading() != waits) button->setLoading(waits);
    }
}

} // namespace

void WaitTogether(const QString &order, std::initializer_list<Button *> buttons) {
    for (Button *button : buttons)
        if (const auto known = Find(button); known != orderers.end())
            known->order = order;
        else
            orderers.push_back({button, order});
    ShowRunning();
}

Waiting::Waiting(QPointer<Button> button) : button_(std::move(button)) {
    if (auto *routine = routine::PromiseBase::current) routine->player = player_;
    if (!button_) return;
    if (const auto orderer = Find(button_); orderer != orderers.end()) {
        running[this] = orderer->order;
        ShowRunning();
    } else if (button_->loading())
        button_ = nullptr; // it waits for more than this
    else
        button_->setLoading(true);
}

Waiting::Waiting() : Waiting(Taps::handled) {
    if (!Taps::handled) cover_ = std::make_shared<GameManager::Cover>();
}

Waiting::~Waiting() {
    if (running.erase(this) > 0)
        ShowRunning();
    else if (button_)
        button_->setLoading(false);
}

static Routine<> IAsk(QPointer<Button> button, Routine<Response> command, std::function<void(Node)> action) {
    Response response;
    {
        const Waiting waiting(button);
        response = co_await command;
    }
    if (!response.IsOk())
        ShowFailure(response);
    else if (action)
        action(response.Message());
}

void Ask(Button *button, Routine<Response> command, std::function<void(Node)> action) {
    StartRoutine(IAsk(button, std::move(command), std::move(action)));
}

void Ask(QObject *owner, Button *button, Routine<Response> command, std::function<void(Node)> action) {
    Ask(button, std::move(command), [owner = QPointer(owner), action = std::move(action)](Node message) {
        if (owner && action) action(message);
    });
}

void ShowNotCompleted() {
    UINotification::ShowFailure(ScriptLocalization::ActionNotCompleted(), ScriptLocalization::PleaseTryAgainLater());
}

static void ShowNoReply() {
    UINotification *notices = UINotification::Instance();
    if (!notices) // in the opening, when new players have no city yet
        return UINotification::ShowFailure(ScriptLocalization::Notice(),
                                           ScriptLocalization::NoInternetConnectionDescription());
    UINotification::ShowFailure(ScriptLocalization::Notice(), ScriptLocalization::NoAnswerYet());
    notices->inNextSession =
        RequestManager::HasSession() ? Subscription() : GameManager::GameLoadingHasFinished.Subscribe(ShowNoReply);
}

static const Subscription late = RequestManager::ReplyIsLate.Subscribe(ShowNoReply);

QString ReasonOf(Node message) {
    const Node text = message.IsObject() ? message["errorMessage"] : message;
    const QString reason = text && text->is_string() ? ConvertJson::ToString(text) : QString();
    return reason.startsWith("ER_") ? QString() : reason; // an error of the servers' database
}

void ShowFailure(const Response &response, const std::function<void()> &showRefusal) {
    if (response.IsRepeated()) return;
    if (response.Code() == 0) return ShowNoReply();
    if (showRefusal) return showRefusal();
    const QString reason = ReasonOf(response.Message());
    UINotification::ShowFailure(ScriptLocalization::Error(),
                                reason.isEmpty() ? ScriptLocalization::PleaseTryAgainLater() : reason);
}

Routine<Response> SendCommand(Routine<Response> command) {
    Response response;
    {
        const Waiting waiting;
        response = co_await command;
    }
    if (!response.IsOk()) ShowFailure(response, ShowNotCompleted);
    co_return response;
}

Routine<Response> GameManager::WithInputBlocked(Routine<Response> command) {
    const Cover cover;
    const Waiting waiting(Taps::handled);
    co_return co_await command;
}
