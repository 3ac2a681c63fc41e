#include "alliances/centre/AllianceBuilding.h"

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
