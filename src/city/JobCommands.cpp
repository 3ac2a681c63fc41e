/*
 * Runs the requests for alliance help and free speed-ups as routines that outlive the call. Each
 * marks itself as waiting, sends its request and then updates the timer or shows the failure.
 */
#include "city/JobCommands.h"
#include "alliances/AllianceRequests.h"
#include "city/City.h"
#include "city/CityRequests.h"
#include "core/ChangeEvents.h"
#include "platform/CrashLog.h"
#include "ui/controls/Button.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

namespace {

// Taken by value because the routine goes on after its caller has returned: the shared pointer
// keeps the timer alive, and the QPointer turns null if the button is destroyed meanwhile.
Routine<> StartRequestHelp(std::shared_ptr<QueueTimer> timer, QPointer<Button> button, std::function<void()> onDone) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::RequestHelp(timer->GetStringType());
    if (response.IsOk()) {
        // Other kinds of timer have no count of helpers to update.
        if (auto *job = dynamic_cast<HelpableTimer *>(timer.get()))
            Fields{response.Message()}("helps_requested", job->HelpsRequested);
    } else {
        if (response.IsRefused()) CrashLog::Record("help error: " + ConvertJson::ToString(response.Message()));
        ShowFailure(response);
    }
    if (onDone) onDone();
}

Routine<> StartUseFreeSpeedUp(std::shared_ptr<QueueTimer> timer) {
    if (timer->TimeLeft() < 1) co_return; // the servers are about to report its end
    // A construction has to name its builder's slot; other jobs are sent without one.
    const auto *construction = dynamic_cast<UpgradeBuildingTimer *>(timer.get());
    const Waiting waiting;
    const Response response = co_await (construction ? RequestManager::UseFreeSpeedUpUpgrade(construction->Index)
                                                     : RequestManager::UseFreeSpeedUp());
    if (response.IsOk()) {
        timer->ExpireTimer(); // another tap would be refused
        GameManager::UpdateSpeedupWindow();
    } else if (timer->TimeLeft() > 0)
        ShowFailure(response);
}

} // namespace

namespace GameManager {

void RequestHelp(std::shared_ptr<QueueTimer> timer, Button *button, std::function<void()> onDone) {
    StartRoutine(StartRequestHelp(std::move(timer), button, std::move(onDone)));
}

void SetJob(std::initializer_list<Button *> buttons, const QueueTimer *timer) {
    // The timer's address names the group, so buttons with the same timer wait together. Passing
    // null puts them in the group "job 0".
    WaitTogether(QString("job %1").arg(reinterpret_cast<quintptr>(timer)), buttons);
}

void UseFreeSpeedUp(std::shared_ptr<QueueTimer> timer) { StartRoutine(StartUseFreeSpeedUp(std::move(timer))); }

} // namespace GameManager
