#include "map/MapObjects.h"
#include "ava/AvAGameEvent.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "events/EventTheme.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapFields.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "platform/Numbers.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"

using Extensions::NameOf;

void BuildingCacheResource::Read(Node json) {
    MapCacheResource::Read(json);
    const MapFields fields(json);
    AllianceName.clear();
    const int last = AllianceID;
    fields.OrNone("allianceId", AllianceID, fields["id"] || fields["status"]); // of a city, or of a wonder
    if (AllianceID != last) AllianceCountryCode = "XX";                        // none, unless the next alliance has one
    fields("allianceName", AllianceName)("watchtowerLevel", WatchtowerLevel)(
        "allianceCountryCode", AllianceCountryCode)("countryCode", CountryCode);
    if (const Node acronym = fields["allianceAcronym"])
        AllianceAcronym = ConvertJson::ToString(acronym);
    else if (AllianceID == 0)
        AllianceAcronym.clear();
}

void CastleCacheResource::Read(Node json) {
    BuildingCacheResource::Read(json);
    const MapFields fields(json);
    FromKingdomId = 0;
    SkinId = QString();
    TitleIds.clear();
    fields("id", OwnerID)("name", OwnerName)("level", Level)("fromKingdomId", FromKingdomId)("power", Power)(
        "side", PlayerSide)("avatarId", Avatar)("activeSkin", SkinId)("kills", Kills);
    if (const Node state = json["castleState"]) {
        const std::string text = ConvertJson::ToUtf8(state);
        HasShield = text == "shield";
        HasFire = text == "fire";
        HasSmoke = text == "smoke";
    }
    ForEach(json["titles"], [this](std::string_view kingdom, Node title) {
        TitleIds.emplace_back(ConvertJson::KeyTo<int>(kingdom), ConvertJson::ToInt32(title));
    });
}

void WonderCacheResource::Read(Node json) {
    BuildingCacheResource::Read(json);
    const MapFields fields(json);
    QString status;
    fields.OrNone("kingId", KingId, !!fields["status"])("status", status)("name", KingName)("avatarId", AvatarId)(
        "kingX", KingX)("kingY", KingY)("kingK", KingK)("type", TypeId);
    if (!KingId && !fields["name"]) KingName.clear(); // the last king has lost it
    Status = Extensions::ToEnum(Utils::UppercaseFirst(status), Status);
    if (const Node date = fields["expireAt"]; !date)
        ExpireAt.reset();
    else if (const auto time = Utils::GetDateValue(date))
        ExpireAt = time;
}

QString WonderCacheResource::GetSpriteName() const {
    if (TypeId >= 11 && TypeId <= 18) return "miniSuperWonder";
    if (IsNormalMiniWonder()) return "miniWonder";
    switch (TypeId) {
    case 0:
        return "map_grass_001";
    case 1:
        return "wonder";
    case 10:
        return "superWonder";
    case 27:
        return "ava-TownHall";
    case 28:
        return "ava-Stables";
    case 29:
        return "ava-Saloon";
    case 30:
        return "ava-BlockHouse";
    case 32:
        return "ava-GeneralStore";
    case 33:
        return "ava-TrainStation";
    case 34:
        return "map_wagon";
    case 31: { // each alliance sees the bank of its own half in blue
        const bool isLowerHalf = Game::m_Kingdoms.GetKingdomDisplayGridPosition(GridPosition).y < 512;
        const AvAGameEvent *battle = Game::AvAEventAt(GridPosition);
        const bool beginsBelow = battle && battle->ZonePosition == 1;
        return isLowerHalf == beginsBelow ? "ava-Bank-blue" : "ava-Bank-red";
    }
    default:
        return {};
    }
}

bool WonderCacheResource::IsHeldByAllies() const {
    return KingId && AllianceID && AllianceID == Game::m_User->AllianceId;
}

QString WonderCacheResource::GetName() const { return Game::GetWonderName(TypeId); }

QString WonderCacheResource::GetMapName() const {
    if (!KingName.isEmpty()) return (KingName + "\n" + WithAcronym(AllianceAcronym, AllianceName)).trimmed();
    if (IsSuperWonder()) return ScriptLocalization::SuperWonderWonderNotOccupied();
    return ScriptLocalization::WonderNotOccupied().replace("{BUILDING_NAME}", GetName());
}

void ResourceCenterCacheResource::Read(Node json) {
    MapCacheResource::Read(json);
    const MapFields fields(json);
    std::int64_t updatedAt = 0;
    fields("allianceId", AllianceID)("finishAt", FinishAt)("expireAt", ExpireAt)("speed", Speed)("amountLeft",
                                                                                                 AmountLeft)(
        "resourceType", ResourceId)("gatherers", Gatherers)("updatedAt", updatedAt)("level", Level)("name", OwnerName);
    if (fields["updatedAt"]) UpdatedAt = Utils::FromUnixTime(updatedAt);
    if (fields["name"]) OwnerName = WithAcronym(ConvertJson::ToString(fields["acronym"]), OwnerName);
}

QString ResourceCenterCacheResource::GetMapSpriteName(int resource) {
    static constexpr const char *kinds[] = {"cotton", "wood", "iron", "food", "greenbacks"};
    if (resource < 1 || resource > std::ssize(kinds)) return {};
    return QString("map_resource_center_") + kinds[resource - 1];
}

std::int64_t ResourceCenterCacheResource::GetQuantity() const {
    const double gathered = std::trunc(ToSeconds(Game::ServerNow() - UpdatedAt) * Speed);
    return std::max<std::int64_t>(0, AmountLeft - static_cast<std::int64_t>(gathered));
}

void WagonCacheResource::Read(Node json) {
    MapCacheResource::Read(json);
    MapFields{json}("userId", UserId)("allianceId", OwnerAllianceID)("pointsRemaining", Points);
}

void GatherPointCacheResource::Read(Node json) {
    MapCacheResource::Read(json);
    const MapFields fields(json);
    fields("level", Level)("type", MapResourceId)("quantity", ResourceQuantity)("items", Items)("expireAt", ExpireAt)(
        "id", MonumentId);
    ReadOutpostRuins(fields["player"]);
}

void GatheringCacheResource::Read(Node json) {
    MapCacheResource::Read(json);
    const MapFields fields(json);
    const int last = OwnerID;
    fields("userId", OwnerID);
    if (OwnerID != last) UserAllianceId = 0;
    fields.OrNone("userAllianceId", UserAllianceId, !!fields["userId"])("gatheringSpeed", Speed)(
        "resourceType", MapResourceId)("resourceLevel", Level)("userName", OwnerName)("amountLeft", AmountLeft)(
        "totalAmount", TotalAmount)("userAllianceAcronym", UserAllianceAcronym)("troops", Troops)(
        "watchtowerLevel", WatchtowerLevel)("expireAt", ExpireAt)("monumentId", MonumentId);
    if (!UserAllianceId) UserAllianceAcronym.clear(); // the last gatherer may have had one
    if (fields["items"].IsArray()) fields("items", Items);
    OutpostRuins.reset();
    ReadOutpostRuins(fields["player"]);
    StartTime =
        fields["startedAt"] ? Utils::FromUnixTime(ConvertJson::ToInt64(fields["startedAt"])) : Game::ServerNow();
}

void MonsterCacheResource::Read(Node json) {
    MapCacheResource::Read(json);
    Level = -1;
    int type = static_cast<int>(MonsterKingdomType);
    MapFields{json}("level", Level)("type", type);
    using Kind = KingdomsHandler::MonsterKingdomType;
    MonsterKingdomType = type == static_cast<int>(Kind::Super) ? Kind::Super : Kind::Normal;
}

MonsterCacheResource::MonsterType MonsterCacheResource::Type() const {
    return Game::Monsters.Of(MonsterKingdomType).GetMonsterType(Level);
}

static QString MonsterTerm(const QString &kind, bool isSuperKingdom, EventTheme theme) {
    return isSuperKingdom ? Localization::Text("SuperWonder" + kind) : SeasonText(kind, theme);
}

QString MonsterCacheResource::Name() const {
    return GetMonsterName(Level, MonsterKingdomType, GameManager::EventTheme);
}

QString MonsterCacheResource::GetMonsterName(int level, KingdomsHandler::MonsterKingdomType kingdom, EventTheme theme) {
    const bool isSuper = kingdom == KingdomsHandler::MonsterKingdomType::Super;
    const MonsterType type = Game::Monsters.Of(kingdom).GetMonsterType(level);
    return type == MonsterType::None ? EventMonsterName(isSuper, theme) : MonsterTerm(NameOf(type), isSuper, theme);
}

QString MonsterCacheResource::EventMonsterName(bool isSuperKingdom) {
    return EventMonsterName(isSuperKingdom, GameManager::EventTheme);
}
QString MonsterCacheResource::EventMonsterName(bool isSuperKingdom, EventTheme theme) {
    return MonsterTerm("Monster", isSuperKingdom, theme);
}

// Forts

using FortType = FortDetails::Type;

static bool IsAssault(FortType type) {
    return type == FortType::FortsAssaultHalloween || type == FortType::FortsAssaultGeneric;
}

void MonsterFortCacheResource::Read(Node json) {
    MapCacheResource::Read(json);
    Level = -1;
    const MapFields fields(json);
    fields("level", Level)("type", TypeId);
    Type = IsGuardian(TypeId) ? FortType::Guardian : static_cast<FortType>(TypeId);
    if (const auto time = Utils::GetDateValue(fields["expireAt"])) ExpireAt = time;
}

QString MonsterFortCacheResource::Name() const { return GetFortName(Type, Level, GameManager::EventTheme, TypeId); }
QString MonsterFortCacheResource::GetSpriteName() const { return GetSpecificThemeSpriteName(GameManager::EventTheme); }
QString MonsterFortCacheResource::GetSpecificThemeSpriteName(EventTheme theme) const {
    return GetFortMapSpriteName(Type, Level, theme, TypeId);
}

bool MonsterFortCacheResource::HasExpireTimer() const { return IsAssault(Type); }

int MonsterFortCacheResource::GetRemainingTime() const {
    if (!HasExpireTimer() || !ExpireAt) return 0;
    return std::max(0, Truncate<int>(ToSeconds(*ExpireAt - Game::ServerNow())));
}

FortType MonsterFortCacheResource::GetFortType(int fortTypeId) {
    const auto type = static_cast<FortType>(fortTypeId);
    return type == FortType::Normal || type == FortType::SuperWonder || IsAssault(type) ? type : FortType::Guardian;
}

bool MonsterFortCacheResource::HasEventTheme(EventTheme theme) {
    switch (theme) {
    case EventTheme::Halloween:
    case EventTheme::Christmas:
    case EventTheme::Chinese:
    case EventTheme::stPatrick:
    case EventTheme::easter:
    case EventTheme::gettysburg:
        return true;
    default:
        return false;
    }
}

QString MonsterFortCacheResource::GetFortAdvice(FortType type, int level) {
    const auto &[tier, amount] = Game::Forts.GetFortLevelDetails(static_cast<int>(type), level).RecommendedTroops;
    if (amount == 0) return {};
    return ScriptLocalization::MonsterFortPopupRecommendedTroops()
        .replace("{AMOUNT}", Utils::FormatNumber(amount))
        .replace("{TIER}", QString("%1 %2").arg(ScriptLocalization::TroopTier()).arg(tier));
}

QString MonsterFortCacheResource::GetFortName(FortType type, int level, EventTheme theme, int typeId) {
    QString name;
    switch (type) {
    case FortType::Normal:
        return SeasonText("MonsterFort", HasEventTheme(theme) ? theme : EventTheme::Generic);
    case FortType::SuperWonder:
        return Localization::Text("SuperWonderMonsterFort");
    case FortType::FortsAssaultHalloween:
    case FortType::FortsAssaultGeneric:
        name = Localization::Text("Monster" + NameOf(type) + QString::number(level));
        break;
    case FortType::Guardian:
        name = Localization::Text(QString("GuardianName%1").arg(typeId));
        if (name.isEmpty()) return ScriptLocalization::WorldMapTileMonster();
    }
    return name.isEmpty() ? ScriptLocalization::MonsterFort() : name; // only newer versions know some
}

QString MonsterFortCacheResource::GetFortMapSpriteName(FortType type, int level, EventTheme theme, int typeId) {
    const QString name = "map_fort";
    switch (type) {
    case FortType::Normal: // the Chinese season has a name and an icon of its own, but no picture
        return HasEventTheme(theme) && theme != EventTheme::Chinese ? name + "_" + TermOf(theme).toLower() : name;
    case FortType::SuperWonder:
        return name + "_super";
    case FortType::FortsAssaultHalloween:
    case FortType::FortsAssaultGeneric:
        return QString("%1_%2_%3").arg(name, NameOf(type).toLower()).arg(level);
    case FortType::Guardian:
        return QString("%1_%2_%3").arg(name, NameOf(type).toLower()).arg(typeId);
    }
    return name;
}

QString MonsterFortCacheResource::GetFortUISpriteName(FortType type, int level, EventTheme theme) {
    const QString name = "fort_icon";
    switch (type) {
    case FortType::Normal:
        return HasEventTheme(theme) ? TermOf(theme).toLower() + "_" + name : name;
    case FortType::SuperWonder:
        return name + "_super";
    case FortType::FortsAssaultHalloween:
    case FortType::FortsAssaultGeneric:
        return name + "_" + NameOf(type).toLower() + QString::number(level);
    case FortType::Guardian:
        return name + "_" + NameOf(type).toLower();
    }
    return name;
}
