#include "alliances/AllianceCommands.h"
#include "alliances/AllianceMember.h"
#include "alliances/AllianceRequests.h"
#include "core/ChangeEvents.h"

static Routine<> IGetAllianceMembers(int allianceId, int eventId) {
    const Response response = co_await RequestManager::RequestAllianceMembers(allianceId, eventId);
    std::vector<AllianceMember> members;
    for (const json::value &member : Node(response.Message())["members"].Elements())
        members.emplace_back().Read(member);
    if (response.Code() == Response::OK) GameManager::UpdateAllianceMembers(members);
}

void GameManager::GetAllianceMembers(int allianceId, int eventId) {
    StartRoutine(IGetAllianceMembers(allianceId, eventId));
}
