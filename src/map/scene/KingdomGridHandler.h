// The land of the kingdom map and what stands on it. Only the tiles in sight exist, and a tile that stays there is
// drawn once; dragging moves the whole.
#pragma once
#include "core/Singleton.h"
#include "map/KingdomTile.h"
#include "map/scene/KingdomGrid.h"
#include "map/scene/KingdomPictures.h"
#include "map/scene/KingdomScenery.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include <QQmlComponent>
#include <map>

enum class LavaWarningType;

// What is written below a tile: its name and level, and who gathers there.
class KingdomPlate : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _nameHolder)
    SCENE_REF(Label, _name)
    SCENE_REF(QQuickItem, _levelHolder)
    SCENE_REF(Label, _level)
    SCENE_REF(Image, _country)
    SCENE_REF(Image, _gatherer)
    SCENE_REF(Image, _title)

  public:
    void Set(const WorldTile &tile);

  protected:
    void OnDisable() override { titles_.Stop(); } // a spare one

  private:
    FrameLoop::Ticker titles_; // of one player take turns
};

class KingdomGridHandler : public Component, public Qorn::Singleton<KingdomGridHandler> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(KingdomScenery, _scenery)
    SCENE_REF(QQuickItem, _plates)
    SCENE_REF(QQmlComponent, _plate)
    SCENE_REF(QQuickItem, _highlight)

  public:
    static constexpr qreal closest = 0.55, farthest = 0.15, usual = 0.34; // units of the page to one of the map

    QPointF currentGridRefferencePoint; // in the middle of the view
    static Event<> ViewMoved;

    void CenterGridPosition(QPointF gridPosition);
    void CenterGridPosition(int displayX, int displayY, int displayK);
    void CenterOnCastle(); // the player's

    void Place(QPointF corner, qreal zoom); // in the view, which is the parent
    QPointF GridAt(QPointF viewPoint) const;
    QRectF PlaceOf(QPoint tile) const; // with what stands there, in the item itself

    void HighlightTile(QPoint tile, int nrOfTimes);
    // On the battlefield: land that lava threatens pulses red, and about every second tile that it covers is in flames.
    // Not in use: no message of the servers says where it is.
    void SetLava(QPoint tile, LavaWarningType state);
    // None beyond the world and where nothing can be chosen.
    std::optional<WorldTile> TileAt(QPointF viewPoint) const;

  protected:
    void componentComplete() override;
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    struct Piece {
        const KingdomPictures::Picture *picture;
        QPointF at;
        qreal size = 1;
        bool moves = false; // its picture holds four steps
    };
    struct Tile {
        WorldTile tile;
        unsigned version;
        std::vector<Piece> ground, things; // what is painted on the land, and what rises from it
        KingdomPlate *plate = nullptr;
    };
    using Key = std::pair<int, int>; // -y and x: the farthest first

    void LookAt(QPointF middle);
    void Forget();
    void LayOut();
    void Refresh(QPoint cell);
    void Redraw();
    void Add(QPoint position);
    void Fit(const Tile &tile) const;
    std::map<Key, Tile>::iterator Remove(std::map<Key, Tile>::iterator tile);
    QPointF InView(QPointF grid) const { return GridHelperClass::GridToWorld(grid - origin_); }
    struct MapNode; // what is drawn
    void DrawLand(MapNode &map, const QRectF &sight) const;
    void DrawGlow(MapNode &map) const; // of the landmarks, and before lava
    void DropTiles(MapNode &map) const;
    void DrawTiles(MapNode &map) const;
    void DrawKingdoms(MapNode &map, const QRectF &sight) const;
    void DrawZones(MapNode &map, const QRectF &sight) const;
    Routine<> ILoadAhead();
    Routine<> IHighlight(QPoint tile, int nrOfTimes);

    QPoint origin_; // of the item's own coordinates: the world is too large for the precision of a graphics chip
    QRect block_;   // of the grid, that is in sight
    std::map<Key, Tile> tiles_;
    std::map<Key, LavaWarningType> lava_;
    QPointF castle_; // the player's, where the map last showed it
    std::vector<KingdomPlate *> sparePlates_;
    qreal platesFor_ = 0; // the scale that they fit
    bool isStale_ = true; // what is drawn; otherwise the landmarks' land glows on and monsters breathe, and no more
    int stirsEach_ = 0;   // of so many steps of the scenery, for what glows and what lives; 0 while nothing does
    unsigned version_ = 0;
    std::vector<int> viewer_; // whose city, friends and kingdoms the tiles show
    routine::Owner loading_, highlight_;
};
