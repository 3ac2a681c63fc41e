#include "marches/Commands.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

void TellTryAgain() {
    UINotification::Show(ScriptLocalization::ActionNotCompleted(), ScriptLocalization::PleaseTryAgainLater(),
                         "error_icon");
}

Routine<Response> CarryOut(Routine<Response> command) {
    const Response response = co_await GameManager::Covered(std::move(command));
    if (!response.IsOk()) TellFailure(response, TellTryAgain);
    co_return response;
}
