// One tile of the kingdom map as the player sees it: which picture it has, and what its plate tells.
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
    enum class Gathering { None, User, Alliance, Enemy };

    explicit WorldTile(QPoint gridPosition); // with what is known to stand there

    QPoint Coordinates;
    MapRecord cacheResource; // none on bare land
    ::TileSpriteType TileSpriteType = ::TileSpriteType::None;
    ::WorldTile::TileType TileType = TileType::Terrain;
    QString SpriteName; // in assets/pictures/map
    bool IsClickable = true;
    std::optional<std::uint32_t> LandmarkAreaID; // whose influence reaches here

    QString DescriptiveLabel;
    QColor LabelColor = Qt::white;
    int Level = 0; // 0 shows none
    QString CountryCode;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    std::vector<QString> Titles; // sprites that take turns
    bool HasShield = false, HasFire = false, HasSmoke = false, HasFireworks = false;
    Gathering Gatherer = Gathering::None;

    static bool IsBurning(QPoint gridPosition); // beyond the arena of a battlefield or of the super kingdom
    QString GetTileDisplayLocalizedNameString() const;
    QString PictureName() const; // a sprite of what stands here, for windows; of the land where nothing does
    QString ScreenName() const;  // what a tap opens

    // What stands here, as the record of its kind; none when it is something else.
    template<class T> const T *As() const { return dynamic_cast<const T *>(cacheResource.get()); }
    // After news of that part of the map: whether something else stands here now. What went out of sight stays as it
    // was seen last.
    bool TakeNews(QPoint cell);

  private:
    void SetTerrain(::TileSpriteType type);
    void SetCastleResource(const CastleCacheResource &castle);
    void SetObject(const MapCacheResource &record);
};

// How the land of a kingdom is shown that the player can't go to.
bool IsInactiveKingdom(int realKingdom);
