#include "state/PlayerProfile.h"

void PlayerProfile::Read(Node json) {
    *this = {};
    const Node vip = json["vip"], alliance = json["alliance"];
    VipState.Level = vip ? ConvertJson::ToInt32(vip["level"]) : -1;
    VipState.IsActive = ConvertJson::ToInt32(vip["active"]) == 1;
    ForEach(json["titles"], [this](Node title) {
        Titles.emplace_back(ConvertJson::ToInt32(title["k"]), ConvertJson::ToInt32(title["titleId"]));
    });
    Fields{alliance}("id", AllianceId)("name", AllianceName)("rank", AllianceRank)("acronym", AllianceAcronym);
    AllianceCountryCode = alliance["countryCode"] ? ConvertJson::ToString(alliance["countryCode"]) : "XX";
    PlayerSide = static_cast<::PlayerSide>(ConvertJson::ToInt32(json["side"]));
    Avatar = static_cast<AvatarType>(ConvertJson::ToInt32(json["avatarId"]));
    Fields{json}("id", Id)("name", Name)("power", Power)("kingdomId", PlayerKingdomId)("castleLevel", CastleLevel)(
        "countryCode", PlayerCountryCode)("troopsKilled", TroopsKilled)("description", Description);
}
