#include "events/wheel/WheelCommands.h"
#include "events/EventChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace GameManager {

// The servers' refusal if the client's wheel is out of date. It contains the current one.
static constexpr int conflict = 409;

static void UpdateWheel(int eventId, Node wheel, bool isOther) {
    GameEvent *event = Game::FindEvent(eventId);
    if (!event || !event->WheelOfFortuneData || !wheel) return;
    if (isOther)
        event->WheelOfFortuneData->RefreshWheelOfFortuneWheel(wheel);
    else
        event->WheelOfFortuneData->UpdateWheelOfFortuneSpins(wheel);
    UpdateEventPoints();
}

Routine<Response> SpinWheel(int eventId, RequestManager::SpinType type) {
    const Response response = co_await RequestManager::ISpinWheel(eventId, type);
    if (response.IsOk() || response.Code() == conflict)
        UpdateWheel(eventId, response.Message()["wheel"], !response.IsOk());
    if (!response.IsOk()) ShowFailure(response);
    co_return response;
}

Routine<Response> RefreshWheel(int eventId) {
    const Response response = co_await RequestManager::IRefreshWheel(eventId);
    if (response.IsOk() || response.Code() == conflict) UpdateWheel(eventId, response.Message()["wheel"], true);
    if (!response.IsOk())
        ShowFailure(response, [] {
            UINotification::ShowFailure(ScriptLocalization::Error(),
                                        ScriptLocalization::WheelOfFortuneRefreshErrorMessage());
        });
    co_return response;
}

} // namespace GameManager
