#include "marches/Commands.h"
#include "localization/ScriptLocalization.h"
#include "platform/CrashLog.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/UINotification.h"

void TellTryAgain() {
    UINotification::Show(ScriptLocalization::ActionNotCompleted(), ScriptLocalization::PleaseTryAgainLater(),
                         "error_icon");
}

Routine<Response> Answered(Routine<Response> request) {
    try {
        co_return co_await request;
    } catch (const std::exception &error) {
        CrashLog::Record(error.what());
    }
    co_return Response();
}

Routine<Response> Covered(Routine<Response> request) {
    GameManager::BlockUI("");
    const Response response = co_await Answered(std::move(request));
    co_await NextFrame();
    GameManager::UnBlockUI("");
    if (!response.IsOk()) TellTryAgain();
    co_return response;
}
