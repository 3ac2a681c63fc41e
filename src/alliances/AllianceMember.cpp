#include "alliances/AllianceMember.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

void AllianceMember::Read(Node json) {
    // Key names differ between routes. Rankings send both "power" and the "value" that they sort by, which wins.
    Fields{json}("name", Name)("power", Value)("value", Value)("points", Points)("rank", Rank)("user_id", UserId)(
        "id", UserId)("userId", UserId)("acronym", AllianceAcronym)("allianceAcronym", AllianceAcronym)(
        "avatarId", AvatarId)("displayedX", DisplayX)("displayedY", DisplayY)("realK", RealK)("last_seen", LastSeen)(
        "countryCode", CountryCode)("allianceStatus", AllianceStatus)("allianceId", AllianceId)("side", Side)(
        "allianceName", AllianceName)("availabilities", AvASelectedSlots);
    if (CountryCode.isEmpty()) CountryCode = "XX";
    AvARegistered = ConvertJson::ToInt32(json["avaRegistered"]) == 1;
    IsHighlighted = json["name"] && Game::m_User && Name == Game::m_User->Name;
    Coordinates = Game::m_Kingdoms.GetGridPositionFromRealKingdom({DisplayX, DisplayY}, RealK);
}
