#include "state/User.h"
#include "core/ServerClock.h"
#include "core/utils/Extensions.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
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
    UpdateUserData(json);
    KingdomPass = pass;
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
    fields("source", Source)("description", Description);
    CreatedAt = Utils::GetDateValue(json["createdAt"]).value_or(CreatedAt);
    SetTitles(json["titles"]);

    const Node allianceId = json["allianceId"];
    NeverBeenInAlliance = !allianceId || allianceId->is_null();
    const int before = std::exchange(AllianceId, ConvertJson::ToInt32(allianceId));
    AllianceRank = 0;
    if (AllianceId != before) AllianceName = AllianceAcronym = QString();
    fields("allianceAcronym", AllianceAcronym)("allianceName", AllianceName)("allianceRank", AllianceRank)(
        "allianceCountryCode", AllianceCountryCode);
}

void User::SetKingdomPass(Node json) {
    KingdomPass.IsActive = static_cast<bool>(json["fromKingdomId"]);
    if (!KingdomPass.IsActive) return;
    KingdomPass.OriginalKingdomId = ConvertJson::ToInt32(json["fromKingdomId"]);
    if (const auto time = Utils::GetDateValue(json["expireAt"])) KingdomPass.ExpireAt = *time;
}

void User::SetBattlefieldPass(std::optional<DateTime> eventFinish) {
    if (!IsInAvABattlefield()) return;
    KingdomPass.IsActive = eventFinish.has_value();
    if (eventFinish) KingdomPass = {true, OriginalKingdomId, *eventFinish + std::chrono::minutes(10)};
}

void User::SetTitles(Node json) {
    MyWonderTitles.clear();
    ForEach(json, [this](std::string_view kingdom, Node title) {
        MyWonderTitles.emplace_back(ConvertJson::KeyTo<int>(kingdom), ConvertJson::ToInt32(title));
    });
}

// Each title has one bearer, and nobody bears two in a kingdom.
bool User::ChangeTitle(int realKingdomId, int title, bool isOwn) {
    const auto ends = [=](const auto &held) { return held.first == realKingdomId && (isOwn || held.second == title); };
    const bool hasLost = std::erase_if(MyWonderTitles, ends) > 0;
    if (isOwn) MyWonderTitles.emplace_back(realKingdomId, title);
    return hasLost || isOwn;
}

void User::SetAllianceDisplayKingdomId(int realKingdomId) {
    AllianceKingdomId = Game::m_Kingdoms.GetDisplayKingdomId(realKingdomId);
}

PlayerProfile User::PlayerProfile() const {
    ::PlayerProfile profile;
    profile.Id = Id;
    profile.Name = Name;
    profile.PlayerKingdomId = KingdomId;
    profile.Power = Power;
    profile.PlayerCountryCode = CountryCode;
    profile.PlayerSide = PlayerSide;
    profile.Avatar = Avatar;
    profile.Titles = MyWonderTitles;
    profile.AllianceId = AllianceId;
    profile.AllianceName = AllianceName;
    profile.AllianceAcronym = AllianceAcronym;
    profile.AllianceCountryCode = AllianceCountryCode;
    profile.AllianceRank = AllianceRank;
    profile.AllianceKingdomId = AllianceKingdomId;
    profile.Description = Description;
    profile.TroopsKilled = TroopsKilled;
    profile.CastleLevel = CastleLevel;
    return profile;
}

QString User::GetAdviseAvatarIcon() const { return QString("%1_avatar_icon").arg(static_cast<int>(PlayerSide)); }
// The servers don't send every player's side and portrait.
QString User::AvatarSprite(::PlayerSide side, int avatar) {
    if (side == PlayerSide::None && Game::m_User) side = Game::m_User->PlayerSide;
    return QString("%1_avatar_%2").arg(static_cast<int>(side)).arg(std::max(1, avatar));
}
// Wilhelmina, Roland, Aurel, and the nameless one, who also stands in for unknown portraits.
bool User::AvatarLooksLeft(int avatar) { return avatar == 5 || avatar >= 7; }
QString User::GetAdvisorSprite() const {
    return QString("%1_advisor_circle").arg(static_cast<int>(Extensions::WithFallback(PlayerSide)));
}
DisplayPosition User::DisplayCoordinates() const {
    return Game::m_Kingdoms.GetKingdomDisplayGridPosition(GridPosition());
}
int User::DisplayKingdomId() const { return Game::m_Kingdoms.GetDisplayKingdomId(KingdomId); }
int User::MyOrOriginalDisplayKingdom() const { return Game::m_Kingdoms.GetDisplayKingdomId(MyOrOriginalRealKingdom()); }

bool User::IsKing(int realKingdomId) const {
    return std::find(MyWonderTitles.begin(), MyWonderTitles.end(), std::pair(realKingdomId, 1)) != MyWonderTitles.end();
}
int User::CountCrowns() const {
    return static_cast<int>(std::ranges::count(MyWonderTitles, 1, &std::pair<int, int>::second));
}
bool User::IsSuperKing() const { return IsKing(Game::SuperKingdom.RealKingdomID); }

int User::GetUserDaySinceCreated() const {
    return static_cast<int>(std::chrono::duration_cast<std::chrono::days>(Game::ServerNow() - CreatedAt).count());
}
