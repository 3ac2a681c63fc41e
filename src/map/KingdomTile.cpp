#include "map/KingdomTile.h"
#include "ava/AvAGameEvent.h"
#include "city/ActiveSkin.h"
#include "core/GameSwitcher.h"
#include "events/EventTheme.h"
#include "events/KingdomEvents.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapObjects.h"
#include "map/PlayerMap.h"
#include "map/scene/KingdomGrid.h"
#include "map/scene/KingdomPictures.h"
#include "marches/OwnMarches.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/theme/Theme.h"

using enum TileSpriteType;

constexpr QColor hostile(255, 138, 138); // names of enemies

static std::optional<std::uint32_t> GetClosestLandmark(GridPosition position) {
    for (const Landmark &landmark : Game::Places.KingdomLandmarks) {
        const QPoint way = landmark.Coordinates - position;
        if (landmark.Id && std::hypot(way.x(), way.y()) <= Game::LandmarkRadius) return landmark.Id;
    }
    return {};
}

WorldTile::WorldTile(GridPosition position)
    : Coordinates(position)
    , cacheResource(CellSubscriptionManager::GetMapCachedResourceForGridPosition(position))
    , LandmarkAreaID(GetClosestLandmark(position)) {
    SetTerrain(MapTerrainTile::GetSpriteTileType(position));
    if (cacheResource) SetObject(*cacheResource);
}

std::optional<bool> WorldTile::IsHeldByAllies() const {
    const auto *building = As<WonderCacheResource>();
    if (!building || !building->IsAvABuilding() || !building->KingId || !Game::m_User) return {};
    return building->IsHeldByAllies();
}

bool WorldTile::UpdateFrom(QPoint cell) {
    using namespace CellSubscriptionManager;
    if (GridToCell(Coordinates) != cell || !IsLoaded(cell)
        || GetMapCachedResourceForGridPosition(Coordinates) == cacheResource)
        return false;
    *this = WorldTile(Coordinates);
    return true;
}

// The number of the tile's picture, from 1 to `variants`.
static int Variant(GridPosition tile, int variants) { return GridHelperClass::ChanceOf(tile) / 7 % variants + 1; }
static QString Picture(const char *kind, int variant) { return QString("map_%1_00%2").arg(kind).arg(variant); }

// Roads run along the rows of tiles to the gates of each wonder.
static QString WoodPicture(GridPosition tile, bool isSuper) {
    const auto [way, isNear] = WarZone::WayFromWonder(tile);
    if (std::abs(way.x()) == std::abs(way.y()))
        return Picture(isNear || isSuper ? "road" : "wonderpath", way.x() * way.y() > 0 ? 1 : 2);
    if (isNear) return {};
    if (isSuper) return Picture("swamp", Variant(tile, 2));
    const int variant = Variant(tile, 20); // rocks, glades and green trees are rare
    return variant < 4 ? Picture("forest", variant) : Picture("wonderforest", variant < 6 ? variant : variant % 3 + 1);
}

bool WorldTile::IsBurning(GridPosition position) {
    switch (GetKingdomType(position)) {
    case KingdomType::Super:
        return !SuperKingdomHelper::TileInsideArena(position) && !WarZone::IsTileInForest(position);
    case KingdomType::AvA: {
        const AvAGameEvent *battle = Game::AvAEventAt(position);
        return !battle || !battle->TileInsideAvAArena(position);
    }
    default:
        return false;
    }
}

void WorldTile::SetTerrain(::TileSpriteType type) {
    TileSpriteType = type;
    const bool isForest = type == WarZoneForest1 || type == WarZoneForest2;
    if (isForest) {
        TileType = TileType::WonderForest;
        SpriteName = WoodPicture(Coordinates, GetKingdomType(Coordinates) == KingdomType::Super);
        return;
    }
    if (IsBurning(Coordinates)) {
        IsClickable = false;
        SpriteName = Picture("lava", Variant(Coordinates, 3));
        return;
    }
    // Pairs of terrains that share their pictures: odd numbers belong to the first, even ones to the second.
    static constexpr struct {
        ::TileSpriteType first, second;
        const char *picture;
    } pairs[] = {{Forest1, Forest2, "forest"}, {Hills1, Hills2, "hills"}, {Mountain1, Mountain2, "mountain"}};
    for (const auto &[first, second, picture] : pairs)
        if (type == first || type == second)
            SpriteName = Picture(picture, 2 * Variant(Coordinates, 2) - (type == first));
    switch (type) {
    case Grass1:
    case Grass2:
    case Grass3:
        SpriteName = Picture("grass", static_cast<int>(type));
        break;
    case Swamp1:
        SpriteName = Picture("pond", Variant(Coordinates, 3));
        break;
    case Wonder: // unknown until its cell is loaded
    case WonderMargin:
        IsClickable = false;
        break;
    case Landmark1:
    case Landmark2:
    case Landmark3:
    case Landmark4:
        TileType = TileType::Landmark;
        SpriteName = QString("map_landmark_%1").arg(1 + static_cast<int>(type) - static_cast<int>(Landmark1));
        break;
    default:
        break;
    }
}

static ::TileSpriteType ResourceSprite(const MapCacheResource &record, bool isGathering) {
    using Type = MapCacheResource::ResourceType;
    switch (record.MapResourceType()) {
    case Type::Stone:
        return Stone;
    case Type::Wood:
        return Wood;
    case Type::Iron:
        return Iron;
    case Type::Food:
        return Food;
    case Type::Silver:
        return Silver;
    case Type::GoldKvK:
        return GoldKvK;
    case Type::Arena:
        return isGathering ? Food : Arena;
    case Type::Monument:
        return Monument;
    case Type::Wagon:
        return Wagon;
    default:
        return None;
    }
}

static QString ResourcePicture(::TileSpriteType type) {
    switch (type) {
    case Stone:
        return "map_quarry";
    case Wood:
        return "map_lumber_camp";
    case Iron:
        return "map_iron_mine";
    case Silver:
        return "map_silver_mine";
    case GoldKvK:
        return "map_goldKVK";
    case Monument:
        return "map_monument";
    case Wagon:
        return "map_wagon";
    case None:
        return {};
    default:
        return "map_farm";
    }
}

// Monsters wear costumes in the seasons of events. Those of the super kingdom have colours of their own and costumes
// only at Christmas, not in the sibling games. One of these has no Christmas costumes at all.
static QString LookAt(GridPosition position) {
    const bool isWinter = GameManager::EventTheme == EventTheme::Christmas,
               isSuper = GetKingdomType(position) == KingdomType::Super;
    const bool isDressed = isSuper    ? isWinter && GameSwitcherSettings::IsZeph()
                           : isWinter ? !GameSwitcherSettings::IsPelv()
                                      : true;
    if (!isDressed && isSuper) return "super";
    return TermOf(isDressed ? GameManager::EventTheme : EventTheme::Generic).toLower();
}

// Guardians and monuments have pictures for Christmas, too.
static QString InSnow(QString picture, const QString &kind) {
    return GameManager::EventTheme == EventTheme::Christmas ? picture.replace(kind, kind + "_christmas") : picture;
}

void WorldTile::SetObject(const MapCacheResource &record) {
    const User *user = Game::m_User.get();
    const auto isAlly = [user](int alliance) { return user && alliance == user->AllianceId; };
    IsClickable = true;
    if (const auto *castle = dynamic_cast<const CastleCacheResource *>(&record)) return SetCastleResource(*castle);
    if (const auto *wonder = dynamic_cast<const WonderCacheResource *>(&record)) {
        TileSpriteType = Wonder, TileType = TileType::Wonder;
        SpriteName = wonder->GetSpriteName() + '_' + QString::number(wonder->TypeId); // some have own pictures
        DescriptiveLabel = wonder->GetMapName();
        CountryCode = wonder->AllianceCountryCode;
        HasShield = wonder->Status == WonderCacheResource::WonderStatus::Protected;
        if (const auto isHeldByAllies = IsHeldByAllies()) LabelColor = *isHeldByAllies ? Theme::friendly : hostile;
        return;
    }
    if (const auto *monster = dynamic_cast<const MonsterCacheResource *>(&record)) {
        using enum MonsterCacheResource::MonsterType;
        TileSpriteType = Monster, TileType = TileType::Monster;
        const auto type = monster->Type();
        SpriteName = (type == Dragon ? "map_dragon_"
                      : type == Ogre ? "map_ogre_"
                                     : "map_wraith_")
                     + LookAt(Coordinates);
        DescriptiveLabel = monster->Name();
        Level = monster->Level;
        return;
    }
    if (const auto *fort = dynamic_cast<const MonsterFortCacheResource *>(&record)) {
        TileSpriteType = Fort, TileType = TileType::Monster;
        SpriteName = InSnow(fort->GetSpriteName(), "guardian");
        DescriptiveLabel = fort->Name();
        if (fort->Type != FortDetails::Type::Guardian) Level = fort->Level;
        return;
    }
    if (const auto *center = dynamic_cast<const ResourceCenterCacheResource *>(&record)) {
        TileSpriteType = ResourceCenter, TileType = TileType::ResourceCenter;
        SpriteName = center->GetMapSpriteName();
        Level = center->Level;
        const auto &own = Game::Marches.Gatherings;
        if (isAlly(center->AllianceID) && center->Gatherers)
            Gatherer = std::any_of(own.begin(), own.end(), [](const auto &g) { return g.IsForAlliance; })
                           ? GathererSide::User
                           : GathererSide::Alliance;
        return;
    }
    const auto *gathering = dynamic_cast<const GatheringCacheResource *>(&record);
    const bool isWagon = dynamic_cast<const WagonCacheResource *>(&record) != nullptr;
    TileSpriteType = isWagon ? Wagon : ResourceSprite(record, gathering);
    TileType = TileType::Resource;
    SpriteName = ResourcePicture(TileSpriteType);
    if (TileSpriteType == Monument) {
        DescriptiveLabel = ResourcesTypes::GetMonumentName(record.MapResourceId);
        SpriteName = InSnow(ResourcesTypes::GetMonumentSprite(record.MapResourceId), "monument");
    } else if (!isWagon && !(record.MapResourceType() == MapCacheResource::ResourceType::Arena && record.Level == 7)) {
        Level = record.Level;
    }
    if (gathering)
        Gatherer = user && gathering->OwnerID == user->Id                           ? GathererSide::User
                   : gathering->UserAllianceId && isAlly(gathering->UserAllianceId) ? GathererSide::Alliance
                                                                                    : GathererSide::Enemy;
}

void WorldTile::SetCastleResource(const CastleCacheResource &castle) {
    const User *user = Game::m_User.get();
    const int kingdom = castle.FromKingdomId ? castle.FromKingdomId : Game::m_Kingdoms.GetRealKingdomId(Coordinates);
    const bool isOwn = user && castle.OwnerID == user->Id;
    const bool isOutlander = (KvKGameEvent::IsOutlander(kingdom) || SuperWonderGameEvent::IsOutlander(kingdom))
                             && !IsBattlefieldKingdom(kingdom);
    const int variant = castle.Level > 20 ? 6 : std::clamp(castle.Level / 5 + 1, 1, 5);
    TileSpriteType = static_cast<::TileSpriteType>(static_cast<int>(Castle1) + variant - 1);
    TileType = TileType::Castle;
    const QString kind = isOutlander ? "KVK" : "";
    // The South has red roofs, but where kingdoms are at war, these mark the intruders.
    const bool isAtPeace = GetKingdomType(Coordinates) == KingdomType::Normal && !Game::SuperWonderEvent
                           && !KvKGameEvent::IsInvolvedInKvK(kingdom);
    const QString roofs = isAtPeace && castle.PlayerSide == ::PlayerSide::South ? "_south" : kind;
    SpriteName = Picture("castle", variant) + roofs;
    // Some skins have no picture of the castle, but an effect around it.
    const auto skin = std::dynamic_pointer_cast<BaseItemCastleSkin>(Game::m_Items.GetItemConfig(castle.SkinId.toInt()));
    const bool hasPicture = skin && !ActiveSkin::IsFireworksOnly(castle.SkinId);
    if (const QString picture = hasPicture ? "map_castle_" + skin->SkinType + kind : QString();
        KingdomPictures::Find(picture))
        SpriteName = picture;
    if (GameSwitcherSettings::IsOrlu() && castle.SkinId == "701") SpriteName = Picture("castle", 6) + roofs;

    DescriptiveLabel = WithAcronym(castle.AllianceAcronym, castle.OwnerName);
    if (KvKGameEvent::IsInvolvedInKvK(kingdom) || SuperWonderGameEvent::IsOutlander(kingdom))
        DescriptiveLabel += QString(" #[%1]").arg(Game::m_Kingdoms.GetDisplayKingdomId(kingdom));
    if (isOwn)
        LabelColor = Theme::lightReady;
    else if (user && user->IsInAlliance() && castle.AllianceID == user->AllianceId)
        LabelColor = Theme::friendly;
    else if (isOutlander)
        LabelColor = hostile;
    Level = castle.Level;
    CountryCode = castle.CountryCode;
    PlayerSide = castle.PlayerSide;
    HasShield = castle.HasShield, HasFire = castle.HasFire, HasSmoke = castle.HasSmoke;
    HasFireworks = ActiveSkin::HasFireworks(castle.SkinId);
    for (const auto &[realKingdom, title] : castle.TitleIds)
        if (title != Game::NoWonderTitle)
            Titles.push_back(
                Game::GetWonderTitleTerm(title, realKingdom == Game::SuperKingdom.RealKingdomID).replace("The", "the"));
}

QString WorldTile::GetTileDisplayLocalizedNameString() const {
    switch (TileSpriteType) {
    case Forest1:
    case Forest2:
        return ScriptLocalization::WorldMapTileForest();
    case Hills1:
    case Hills2:
        return ScriptLocalization::WorldMapTileHills();
    case Swamp1:
        return ScriptLocalization::WorldMapTileSwamp();
    case Mountain1:
    case Mountain2:
        return ScriptLocalization::WorldMapTileMountain();
    case Stone:
        return ScriptLocalization::StoneResource();
    case Wood:
        return ScriptLocalization::WoodResource();
    case Iron:
        return ScriptLocalization::IronResource();
    case Food:
        return ScriptLocalization::FoodResource();
    case Silver:
        return ScriptLocalization::SilverResource();
    case GoldKvK:
        return ScriptLocalization::GoldMineBuildingName();
    case ::TileSpriteType::Monster:
    case Fort:
        return ScriptLocalization::WorldMapTileMonster();
    case Wagon:
        return ScriptLocalization::AvaBuildingNameBlacksmithWagon();
    case ResourceCenter:
        return ScriptLocalization::ResourcePoint();
    case Monument:
        return DescriptiveLabel;
    case Landmark1:
    case Landmark2:
    case Landmark3:
    case Landmark4:
        return Game::Places.KingdomLandmarks
            .at(static_cast<std::size_t>(TileSpriteType) - static_cast<std::size_t>(Landmark1))
            .GetName();
    default:
        return TileType == TileType::Castle ? ScriptLocalization::Kingdom() : ScriptLocalization::WorldMapTileGrass();
    }
}

QString WorldTile::PictureName() const {
    const QString picture = KingdomPictures::KnownName(SpriteName);
    return picture.isEmpty() ? "map_grass_001" : picture;
}

QString WorldTile::ScreenName() const {
    const auto *wonder = As<WonderCacheResource>();
    return wonder && !wonder->IsMainWonder() ? "Modal - Mini Wonder" : "Map Modals";
}

bool IsInactiveKingdom(int realKingdom) {
    const User *user = Game::m_User.get();
    return user && realKingdom != user->MyOrOriginalRealKingdom() && realKingdom != user->KingdomId
           && !KvKGameEvent::IsOutlander(realKingdom) && !SuperWonderGameEvent::CanTeleport(realKingdom);
}
