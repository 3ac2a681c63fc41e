#include "ui/notices/Ask.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "ui/controls/Button.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/UINotification.h"

Waiting::Waiting(QPointer<Button> button) : button_(std::move(button)) {
    if (button_) button_->setLoading(true);
}

Waiting::~Waiting() {
    if (button_) button_->setLoading(false);
}

// Continues after the time limit, so that the changes of a late reply are still applied.
static Routine<> IRun(Routine<Response> command, Completion<Response> answer) { answer.Complete(co_await command); }

static Routine<> IAsk(QPointer<Button> button, Routine<Response> command, std::function<void(Node)> action) {
    Completion<Response> answer;
    const FrameLoop::Pending limit = FrameLoop::After(askedTooLong, [answer]() mutable { answer.Complete({}); });
    StartRoutine(IRun(std::move(command), answer));
    Response response;
    {
        const Waiting waiting(button);
        response = co_await answer;
    }
    if (!response.IsOk())
        TellFailure(response);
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

void TellNotCompleted() {
    UINotification::ShowFailure(ScriptLocalization::ActionNotCompleted(), ScriptLocalization::PleaseTryAgainLater());
}

static void TellNoAnswer() {
    if (RequestManager::IsCommandLost()) GameManager::OnBlockedTooLong(); // reconnects, to learn whether it took effect
    UINotification::ShowFailure(ScriptLocalization::Notice(), ScriptLocalization::NoAnswerYet());
    UINotification *notices = UINotification::Instance();
    if (!notices) return;
    notices->inNextSession =
        RequestManager::HasSession() ? Subscription() : GameManager::GameLoadingHasFinished.Subscribe(TellNoAnswer);
}

void TellFailure(const Response &response, const std::function<void()> &tellRefusal) {
    if (response.IsRepeated()) return;
    if (response.Code() == 0) return TellNoAnswer();
    if (tellRefusal) return tellRefusal();
    const QString reason = ConvertJson::ToString(response.Message()["errorMessage"]);
    UINotification::ShowFailure(ScriptLocalization::Error(),
                                reason.isEmpty() ? ScriptLocalization::PleaseTryAgainLater() : reason);
}

Routine<Response> CarryOut(Routine<Response> command) {
    const Response response = co_await GameManager::Covered(std::move(command));
    if (!response.IsOk()) TellFailure(response, TellNotCompleted);
    co_return response;
}
