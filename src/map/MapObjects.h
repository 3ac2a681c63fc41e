// The kinds of objects on the kingdom map. dynamic_cast tells them apart:
//
//     if (const auto *castle = dynamic_cast<const CastleCacheResource *>(record.get())) …
#pragma once
#include "events/EventTheme.h"
#include "map/MapCacheResource.h"
#include "research/TroopsData.h"
#include "state/Forts.h"
#include "state/Kingdoms.h"
#include "state/PlayerSide.h"

// An object that can belong to an alliance.
class BuildingCacheResource : public MapCacheResource {
  public:
    void Read(Node json) override;

    int AllianceID = 0;
    QString AllianceAcronym;
    QString AllianceName;
    int WatchtowerLevel = 0;
    QString AllianceCountryCode = "XX", CountryCode = "XX"; // names of flag sprites
};

// A player's city; its level is the castle's.
class CastleCacheResource : public BuildingCacheResource {
  public:
    void Read(Node json) override;

    int FromKingdomId = 0; // a guest's home, else 0
    std::int64_t Power = 0, Kills = 0;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    AvatarType Avatar = AvatarType::None;
    QString SkinId; // null for none
    bool HasShield = false, HasFire = false, HasSmoke = false;
    std::vector<std::pair<int, int>> TitleIds; // real kingdom id and title id
};

// Wonders and the buildings of the battlefield, which are drawn like wonders.
class WonderCacheResource : public BuildingCacheResource {
  public:
    enum class WonderStatus : std::int32_t { Protected, Contested, FirstOccupying, Occupying };
    void Read(Node json) override;

    WonderStatus Status = WonderStatus::Protected;
    std::optional<DateTime> ExpireAt; // of the status
    int KingId = 0, AvatarId = 0;     // the player who holds it
    QString KingName;
    int KingX = 0, KingY = 0, KingK = 0; // the king's city
    int TypeId = 0;

    QString GetSpriteName() const; // empty if there is no picture
    QString GetName() const;
    QString GetMapName() const;  // the label below it: its holder, or that nobody holds it
    bool IsHeldByAllies() const; // by the player or another member of the player's alliance
    bool IsWonder() const { return TypeId == 1; }
    bool IsSuperWonder() const { return TypeId == 10; }
    bool IsMainWonder() const { return IsWonder() || IsSuperWonder(); }
    bool IsNormalMiniWonder() const { return TypeId >= 19 && TypeId <= 26; }
    bool IsAvABuilding() const { return TypeId >= 27 && TypeId <= 34; }
    bool IsAvAResource() const { return TypeId == 34; }
};

// An alliance's resource centre, where only its members gather.
class ResourceCenterCacheResource : public MapCacheResource {
  public:
    void Read(Node json) override;

    int AllianceID = 0;
    std::uint32_t FinishAt = 0, ExpireAt = 0;
    std::uint32_t Speed = 0;     // per second
    std::int64_t AmountLeft = 0; // at UpdatedAt
    int ResourceId = 0;          // 1 to 5
    int Gatherers = 0;
    DateTime UpdatedAt;

    static QString GetMapSpriteName(int resource);
    QString GetMapSpriteName() const { return GetMapSpriteName(ResourceId); }
    std::int64_t GetQuantity() const; // amount left now
};

class WagonCacheResource : public MapCacheResource {
  public:
    void Read(Node json) override;

    int UserId = 0, OwnerAllianceID = 0; // who took it; OwnerID stays -1
    int Points = 0;
};

// A resource tile or a monument where nobody gathers.
class GatherPointCacheResource : public MapCacheResource {
  public:
    void Read(Node json) override;

    int ResourceQuantity = -1;
    std::vector<int> Items;
    std::int64_t ExpireAt = 0;
    std::uint64_t MonumentId = 0;
};

// A resource tile or a monument where its owner gathers.
class GatheringCacheResource : public MapCacheResource {
  public:
    void Read(Node json) override;

    float Speed = 0;                     // per second
    int AmountLeft = 0, TotalAmount = 0; // left on the tile; what the march will carry
    int UserAllianceId = 0;
    QString UserAllianceAcronym;
    TroopsData Troops;
    std::vector<int> Items;
    int WatchtowerLevel = 0;
    DateTime StartTime;
    std::int64_t ExpireAt = 0;
    std::uint64_t MonumentId = 0;
};

class MonsterCacheResource : public MapCacheResource {
  public:
    enum class MonsterType : std::int32_t { None = 0, Wraith = 1, Ogre = 2, Dragon = 3 };
    void Read(Node json) override;

    KingdomsHandler::MonsterKingdomType MonsterKingdomType = KingdomsHandler::MonsterKingdomType::Normal;
    MonsterType Type() const; // by its level
    QString Name() const;     // depends on the current event's season
    static QString GetMonsterName(int level, KingdomsHandler::MonsterKingdomType kingdom, EventTheme theme);
    static QString EventMonsterName(bool isSuperKingdom); // general name for all monsters
    static QString EventMonsterName(bool isSuperKingdom, EventTheme theme);
};

class MonsterFortCacheResource : public MapCacheResource {
  public:
    void Read(Node json) override;

    int TypeId = 0; // a Type or a guardian's number
    FortDetails::Type Type = {};
    std::optional<DateTime> ExpireAt;

    QString Name() const;
    QString GetSpriteName() const; // depends on the current event's season
    QString GetSpecificThemeSpriteName(EventTheme theme) const;
    bool HasExpireTimer() const;
    int GetRemainingTime() const; // seconds; 0 for permanent forts

    static bool IsGuardian(int typeId) { return typeId >= 4 && typeId <= 19; }
    static FortDetails::Type GetFortType(int fortTypeId);
    static bool HasEventTheme(EventTheme theme);
    static QString GetFortName(FortDetails::Type type, int level, EventTheme theme, int typeId);
    static QString GetFortAdvice(FortDetails::Type type, int level); // the troops that a rally on it needs, if known
    static QString GetFortMapSpriteName(FortDetails::Type type, int level, EventTheme theme, int typeId);
    static QString GetFortUISpriteName(FortDetails::Type type, int level, EventTheme theme);
};
