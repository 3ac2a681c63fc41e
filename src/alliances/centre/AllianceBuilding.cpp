#include "alliances/centre/AllianceBuilding.h"
#include "alliances/AllianceRequests.h"
#include "ui/notices/Ask.h"

void AllianceBuilding::Read(Node json) {
    *this = {};
    IsActive = static_cast<bool>(json["finishAt"]);
    if (!IsActive) return;
    Coordinates.Read(json);
    Fields{json}("finishAt", FinishAt)("amountLeft", AmountLeft)("resourceType", ResourceType)("status", Status);
}

void ResourceCenterMember::Read(Node json) {
    *this = {};
    Fields{json}("userId", UserId)("name", UserName)("countryCode", CountryCode)("troopCount", TroopCount)(
        "speed", Speed)("startedAt", StartedAt)("finishAt", FinishAt)("finalLoad", FinalLoad)("marchId", MarchId);
}

namespace GameManager {

Routine<std::vector<AllianceBuilding>> GetAllianceBuildings() {
    const Response response = co_await RequestManager::GetAllianceBuildings();
    std::vector<AllianceBuilding> buildings;
    if (!response.IsOk())
        TellFailure(response);
    else if (const Node center = response.Message()["resourceCenter"])
        buildings.emplace_back().Read(center);
    co_return buildings;
}

Routine<std::optional<std::vector<ResourceCenterMember>>> GetAllianceGatherings() {
    const Response response = co_await RequestManager::GetAllianceGatherings();
    if (!response.IsOk()) {
        TellFailure(response);
        co_return std::nullopt;
    }
    std::vector<ResourceCenterMember> members;
    for (const char *list : {"allianceGatherings", "incomingMarches"})
        for (const json::value &member : response.Message()[list].Elements()) members.emplace_back().Read(member);
    co_return members;
}

} // namespace GameManager
