#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "core/GameManager.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/User.h"

namespace {

bool IsOwn(const json::value &request) { return ConvertJson::ToInt32(Node(request)["userId"]) == Game::m_User->Id; }

void Remove(json::array &requests, const json::value &request) {
    if (const auto found = std::find(requests.begin(), requests.end(), request); found != requests.end())
        requests.erase(found);
}

} // namespace

namespace Game {

json::array m_UserHelpRequests, AllianceHelpRequests;
Observable<int> HelpRequests;

static void UpdateCount() { HelpRequests.SetAndNotify(static_cast<int>(AllianceHelpRequests.size())); }

void SetAllianceHelpsRequested(json::array helpsRequested) {
    AllianceHelpRequests = std::move(helpsRequested);
    UpdateCount();
}

void AddAllianceHelpRequest(const json::value &request) {
    AllianceHelpRequests.push_back(request);
    UpdateCount();
}

void RemoveAllianceHelpRequest(const json::value &request) {
    Remove(AllianceHelpRequests, request);
    UpdateCount();
}

void AddUserHelpRequest(const json::value &request) { m_UserHelpRequests.push_back(request); }
void RemoveUserHelpRequest(const json::value &request) { Remove(m_UserHelpRequests, request); }

void ResetAllianceHelp() {
    m_UserHelpRequests.clear();
    SetAllianceHelpsRequested({});
}

} // namespace Game

namespace GameManager {

void SetHelpRequests(Node helpRequests) {
    if (!helpRequests.IsArray()) throw std::invalid_argument("helpsRequested is no array");
    json::array others;
    for (const json::value &request : helpRequests.Elements())
        if (!IsOwn(request)) others.push_back(request);
    Game::SetAllianceHelpsRequested(std::move(others));
}

static void UpdateUserHelp(const HelpableTimer &job, const json::object &what, Node data) {
    int requested = 1, received = 0;
    Fields{data}("helps_requested", requested)("helps_received", received);
    const std::string type = job.GetStringType().toStdString();
    auto &requests = Game::m_UserHelpRequests;
    auto own = std::find_if(requests.begin(), requests.end(), [&type](const json::value &request) {
        return IsOwn(request) && ConvertJson::ToUtf8(Node(request)["type"]) == type;
    });
    if (own == requests.end()) {
        if (requested == 0 && received == 0) return;
        json::object request{{"helps_requested", ""},
                             {"helps_received", ""},
                             {"playerName", Game::m_User->Name.toStdString()},
                             {"type", type},
                             {"userId", std::to_string(Game::m_User->Id)}};
        request.insert(what.begin(), what.end());
        own = requests.insert(requests.end(), std::move(request));
    }
    own->as_object()["helps_requested"] = std::to_string(requested);
    own->as_object()["helps_received"] = std::to_string(received);
    ScheduleTask([] { UpdateHelpRequestsView(); }); // once the job itself is up to date
}

void UpdateUserHelp(const HelpableTimer &job, int what, int level, Node data) {
    UpdateUserHelp(job, {{"what", std::to_string(what)}, {"level", std::to_string(level)}}, data);
}

void UpdateUserHelp(const HealTroopsTimer &job, Node data) { UpdateUserHelp(job, json::object(), data); }

void UpdateUserHelp(const UpgradeBuildingTimer &builder, Node data) {
    UpdateUserHelp(builder, builder.TypeId, builder.Level, data);
}

} // namespace GameManager
