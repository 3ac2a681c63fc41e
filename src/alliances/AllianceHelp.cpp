#include "alliances/AllianceHelp.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceRequests.h"
#include "core/GameManager.h"
#include "platform/CrashLog.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/User.h"

// Copied out of its document: a large one frees the memory of copies only as a whole.
HelpRequest::HelpRequest(const json::value &request) : Sent(request, json::storage_ptr()) {
    Fields{Sent}("userId", UserId)("type", Type)("playerName", PlayerName)("what", What)("level", Level)(
        "helps_requested", Requested)("helps_received", Received);
}

bool HelpRequest::IsOwn() const { return UserId == Game::m_User->Id; }

static void Remove(std::vector<HelpRequest> &requests, const HelpRequest &request) {
    const auto found = std::ranges::find_if(requests, [&](const auto &known) { return known.IsSameJob(request); });
    if (found != requests.end()) requests.erase(found);
}

namespace Game {

std::vector<HelpRequest> m_UserHelpRequests, AllianceHelpRequests;
Observable<int> HelpRequests;

static void UpdateCount() { HelpRequests.SetAndNotify(static_cast<int>(AllianceHelpRequests.size())); }

void SetAllianceHelpsRequested(std::vector<HelpRequest> helpsRequested) {
    AllianceHelpRequests = std::move(helpsRequested);
    UpdateCount();
}

void AddAllianceHelpRequest(HelpRequest request) {
    AllianceHelpRequests.push_back(std::move(request));
    UpdateCount();
}

void RemoveAllianceHelpRequest(const HelpRequest &request) {
    Remove(AllianceHelpRequests, request);
    UpdateCount();
}

void AddUserHelpRequest(HelpRequest request) { m_UserHelpRequests.push_back(std::move(request)); }
void RemoveUserHelpRequest(const HelpRequest &request) { Remove(m_UserHelpRequests, request); }

void ResetAllianceHelp() {
    m_UserHelpRequests.clear();
    SetAllianceHelpsRequested({});
}

} // namespace Game

namespace GameManager {

bool onHelpRequest = false;

void SetHelpRequests(Node helpRequests) {
    if (!helpRequests.IsArray()) throw std::invalid_argument("helpsRequested is no array");
    std::vector<HelpRequest> others;
    ForEach(helpRequests, [&others](Node request) {
        if (HelpRequest next(*request); !next.IsOwn()) others.push_back(std::move(next));
    });
    Game::SetAllianceHelpsRequested(std::move(others));
}

json::array ToJson(const std::vector<HelpRequest> &others) {
    json::array sent;
    for (const HelpRequest &request : others)
        if (!request.IsOwn()) sent.push_back(request.Sent);
    return sent;
}

Routine<Response> HelpUsers(std::vector<HelpRequest> requests) {
    const Response response = co_await RequestManager::HelpUsers(ToJson(requests));
    if (!response.IsOk()) co_return response;
    std::vector<HelpRequest> others = Game::AllianceHelpRequests;
    std::erase_if(others, [&requests](const HelpRequest &known) {
        return std::ranges::any_of(requests, [&known](const auto &helped) { return helped.IsSameJob(known); });
    });
    Game::SetAllianceHelpsRequested(std::move(others));
    co_return response;
}

static void UpdateUserHelp(const HelpableTimer &job, const json::object &what, Node data) {
    int requested = 1, received = 0;
    Fields{data}("helps_requested", requested)("helps_received", received);
    json::object request{{"helps_requested", std::to_string(requested)},
                         {"helps_received", std::to_string(received)},
                         {"playerName", Game::m_User->Name.toStdString()},
                         {"type", job.GetStringType().toStdString()},
                         {"userId", std::to_string(Game::m_User->Id)}};
    request.insert(what.begin(), what.end());
    HelpRequest next(std::move(request));
    auto &requests = Game::m_UserHelpRequests;
    const auto own = std::ranges::find_if(requests, [&](const auto &known) { return known.IsSameJob(next); });
    if (own != requests.end())
        *own = std::move(next);
    else if (requested == 0 && received == 0)
        return;
    else
        requests.push_back(std::move(next));
    ScheduleTask([] { UpdateHelpRequestsView(); }); // after the job itself is updated
}

void UpdateUserHelp(const HelpableTimer &job, int what, int level, Node data) {
    UpdateUserHelp(job, {{"what", std::to_string(what)}, {"level", std::to_string(level)}}, data);
}

void UpdateUserHelp(const HealTroopsTimer &job, Node data) { UpdateUserHelp(job, json::object(), data); }

} // namespace GameManager
