#include "state/User.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include <stdexcept>

void User::UpdateUserData(Node json) {
    try {
        Read(json);
    } catch (const std::exception &error) {
        CrashLog::Log("Update user data exception");
        CrashLog::Record(error.what());
    }
}

void User::RefreshUserData(Node json) {
    const KingdomPassData pass = KingdomPass;
    const ::PlayerProfile profile = PlayerProfile;
    UpdateUserData(json);
    KingdomPass = pass;
    PlayerProfile = profile;
}

void User::Read(Node json) {
    const Fields fields(json);
    KingdomPass = {};
    fields("id", Id);
    KingdomId = ConvertJson::ToInt32(json["k"]);
    X = ConvertJson::ToInt32(json["x"]);
    Y = ConvertJson::ToInt32(json["y"]);
    fields("power", Power);
    CountryCode = json["countryCode"] ? ConvertJson::ToString(json["countryCode"]) : "XX";
    fields("name", Name);
    PlayerSide = static_cast<::PlayerSide>(ConvertJson::ToInt32(json["side"]));
    Avatar = static_cast<AvatarType>(ConvertJson::ToInt32(json["avatarId"]));
    fields("source", Source);

    PlayerProfile.Id = Id;
    PlayerProfile.PlayerKingdomId = KingdomId;
    PlayerProfile.Power = Power;
    PlayerProfile.PlayerCountryCode = CountryCode;
    PlayerProfile.Name = Name;
    PlayerProfile.PlayerSide = PlayerSide;
    PlayerProfile.Avatar = Avatar;

    if (const Node createdAt = json["createdAt"]) {
        const auto time = Utils::GetDateValue(createdAt);
        if (!time) throw std::invalid_argument("createdAt is no date: " + ConvertJson::ToUtf8(createdAt));
        CreatedAt = *time;
    }

    MyWonderTitles.clear();
    for (const auto &title : json["titles"].Members())
        MyWonderTitles.emplace_back(ConvertJson::ToInt32(QString::fromUtf8(title.key().data(), title.key().size())),
                                    ConvertJson::ToInt32(title.value()));
    PlayerProfile.Titles = MyWonderTitles;

    const Node allianceId = json["allianceId"];
    NeverBeenInAlliance = !allianceId || allianceId->is_null();
    AllianceId = ConvertJson::ToInt32(allianceId);
    AllianceRank = 0;
    fields("allianceAcronym", AllianceAcronym)("allianceRank", AllianceRank);
    PlayerProfile.AllianceId = AllianceId;
    PlayerProfile.AllianceAcronym = AllianceAcronym;
    if (json["allianceRank"]) PlayerProfile.AllianceRank = AllianceRank;
    fields("allianceCountryCode", PlayerProfile.AllianceCountryCode)("description", PlayerProfile.Description);
}

void User::SetKingdomPass(Node json) {
    KingdomPass.IsActive = static_cast<bool>(json["fromKingdomId"]);
    if (!KingdomPass.IsActive) return;
    KingdomPass.OriginalKingdomId = ConvertJson::ToInt32(json["fromKingdomId"]);
    if (const auto time = Utils::GetDateValue(json["expireAt"])) KingdomPass.ExpireAt = *time;
}

int User::GetUserDaySinceCreated() const {
    return static_cast<int>(std::chrono::duration_cast<std::chrono::days>(Game::ServerNow() - CreatedAt).count());
}
