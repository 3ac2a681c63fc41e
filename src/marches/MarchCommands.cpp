#include "marches/MarchCommands.h"
#include "city/Embassy.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchRequests.h"
#include "ui/notices/UINotification.h"

namespace GameManager {

Routine<> ISendReinforcementsHome(int wonderId) {
    const Response response = co_await RequestManager::SendReinforcementsHome(wonderId);
    if (response.IsOk())
        Game::EmbassyDetails.ReleaseTroops();
    else
        UINotification::Show(ScriptLocalization::ActionNotCompleted(), ScriptLocalization::PleaseTryAgainLater(),
                             "error_icon");
}

} // namespace GameManager
