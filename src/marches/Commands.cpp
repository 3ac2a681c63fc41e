#include "marches/Commands.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/UINotification.h"

void TellTryAgain() {
    UINotification::Show(ScriptLocalization::ActionNotCompleted(), ScriptLocalization::PleaseTryAgainLater(),
                         "error_icon");
}

Routine<Response> CarryOut(Routine<Response> command) {
    GameManager::BlockUI("");
    const Response response = co_await command;
    co_await NextFrame();
    GameManager::UnBlockUI("");
    if (!response.IsOk()) TellTryAgain();
    co_return response;
}
