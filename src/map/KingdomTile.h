// One tile of the kingdom map as the player sees it: its picture and what the plate below it shows.
#pragma once
#include "map/KingdomTerrain.h"
#include "map/MapCacheResource.h"
#include "state/PlayerSide.h"
#include <QColor>

class CastleCacheResource;

class WorldTile {
  public:
    enum class TileType {
        Terrain = 1,
        Resource, // monuments and wagons too
        Castle,
        Monster, // and forts
        Landmark,
        Wonder,
        WonderForest,
        Monument,
        Wagon,
        ResourceCenter
    };
    enum class GathererSide { None, User, Alliance, Enemy };

    explicit WorldTile(GridPosition position); // with the object that is known to be there

    GridPosition Coordinates;
    MapRecord cacheResource; // null on bare land
    ::TileSpriteType TileSpriteType = ::TileSpriteType::None;
    ::WorldTile::TileType TileType = TileType::Terrain;
    QString SpriteName; // in assets/pictures/map
    bool IsClickable = true;
    std::optional<std::uint32_t> LandmarkAreaID; // the landmark whose area includes this tile

    QString DescriptiveLabel;
    QColor LabelColor = Qt::white;
    int Level = 0; // 0 is not shown
    QString CountryCode;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    std::vector<QString> Titles; // sprites, shown in turn
    bool HasShield = false, HasFire = false, HasSmoke = false, HasFireworks = false;
    GathererSide Gatherer = GathererSide::None;

    // Whether the player's alliance holds the battlefield's building here; nothing if nobody does, and for other tiles.
    std::optional<bool> IsHeldByAllies() const;
    static bool IsBurning(GridPosition position); // outside the arenas of battlefields and the super kingdom, no forest
    QString GetTileDisplayLocalizedNameString() const;
    QString PictureName() const; // sprite for windows: the object here or, without one, the land
    QString ScreenName() const;  // the screen that a tap opens

    // The record of the object here if it is a T, otherwise null.
    template<class T> const T *As() const { return dynamic_cast<const T *>(cacheResource.get()); }
    // Updates the tile after a change in that cell; returns whether its object has changed. A tile whose cell isn't
    // loaded keeps its last state.
    bool UpdateFrom(QPoint cell);

  private:
    void SetTerrain(::TileSpriteType type);
    void SetCastleResource(const CastleCacheResource &castle);
    void SetObject(const MapCacheResource &record);
};

// True if the player can't go there; the map shades such land.
bool IsInactiveKingdom(int realKingdom);
