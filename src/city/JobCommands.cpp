#include "city/JobCommands.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceRequests.h"
#include "city/City.h"
#include "city/CityRequests.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/Ask.h"

namespace {

Routine<> StartRequestHelp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone) {
    const Response response = co_await RequestManager::RequestHelp(timer->GetStringType());
    if (response.IsOk()) {
        if (auto *job = dynamic_cast<HelpableTimer *>(timer.get()))
            Fields{response.Message()}("helps_requested", job->HelpsRequested);
    } else {
        CrashLog::Record("help error: " + ConvertJson::ToString(response.Message()));
        TellFailure(response);
    }
    if (onDone) onDone();
}

Routine<> IHelpUsers(json::array requests) {
    const Response response = co_await RequestManager::HelpUsers(std::move(requests));
    if (!response.IsOk()) TellFailure(response);
}

Routine<> StartUseFreeSpeedUp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone) {
    const auto *construction = dynamic_cast<UpgradeBuildingTimer *>(timer.get());
    const Response response = co_await GameManager::Covered(
        construction ? RequestManager::UseFreeSpeedUpUpgrade(construction->Index) : RequestManager::UseFreeSpeedUp());
    if (!response.IsOk()) TellFailure(response);
    if (onDone) onDone();
}

} // namespace

namespace GameManager {

void RequestHelp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone) {
    StartRoutine(StartRequestHelp(std::move(timer), std::move(onDone)));
}

void HelpUsers(const std::vector<HelpRequest> &requests) { StartRoutine(IHelpUsers(SentBy(requests))); }

void UseFreeSpeedUp(std::shared_ptr<QueueTimer> timer, std::function<void()> onDone) {
    StartRoutine(StartUseFreeSpeedUp(std::move(timer), std::move(onDone)));
}

} // namespace GameManager
