// The kingdom map: where the view is, which tiles it contains, what stands on them, and what a tap hits. Only visible
// tiles exist, and each is built once; dragging moves the whole item. KingdomDrawing draws them.
#pragma once
#include "core/Singleton.h"
#include "map/scene/KingdomDrawing.h"
#include "map/scene/KingdomGrid.h"
#include "map/scene/KingdomPlate.h"
#include "map/scene/KingdomScenery.h"
#include <QQmlComponent>

enum class LavaWarningType;

class KingdomGridHandler : public Component, public Qorn::Singleton<KingdomGridHandler> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(KingdomScenery, _scenery)
    SCENE_REF(QQuickItem, _plates)
    SCENE_REF(QQmlComponent, _plate)
    SCENE_REF(QQuickItem, _highlight)

  public:
    static constexpr qreal closest = 0.55, farthest = 0.15, usual = 0.34; // zoom: page units per map unit

    QPointF currentGridRefferencePoint; // the middle of the view
    static inline Event<> ViewMoved;

    void CenterGridPosition(QPointF place);
    void CenterGridPosition(GridPosition position) { CenterGridPosition(QPointF(position)); }
    void CenterGridPosition(DisplayPosition position, int displayK);
    void CenterOnCastle(); // the player's city

    void Place(QPointF corner, qreal zoom); // corner: the item's position in the view
    QPointF GridAt(QPointF viewPoint) const;
    QRectF PlaceOf(GridPosition tile) const; // with its object, in the item's coordinates

    void HighlightTile(GridPosition tile, int nrOfTimes);
    bool ShowsFightsAt(GridPosition tile) const; // whether players see armies fight there
    // On the battlefield: tiles that lava threatens pulse red, and about every second tile that it covers burns. Not in
    // use, because the servers never send the lava's position.
    void SetLava(GridPosition tile, LavaWarningType state);
    // Empty outside the world and for tiles that can't be selected.
    std::optional<WorldTile> TileAt(QPointF viewPoint) const;

  protected:
    void componentComplete() override;
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    using Tile = KingdomDrawing::Tile;
    using Key = KingdomDrawing::Key;

    void LookAt(QPointF middle);
    void Forget();
    void LayOut();
    void Refresh(QPoint cell);
    void Redraw();
    void Add(GridPosition position);
    void Fit(const Tile &tile) const;
    bool IsFar() const { return scale() < 0.24; } // shows no details then
    bool IsInSight(GridPosition tile) const;
    std::map<Key, Tile>::iterator Remove(std::map<Key, Tile>::iterator tile);
    QPointF InView(QPointF grid) const { return GridHelperClass::GridToWorld(grid - QPointF(origin_)); }
    QPointF InView(GridPosition tile) const { return GridHelperClass::GridToWorld(tile - origin_); }
    Routine<> ILoadAhead();
    Routine<> IHighlight(GridPosition tile, int nrOfTimes);

    GridPosition origin_; // the item's (0, 0): coordinates of the whole world exceed the GPU's precision
    QRect block_;         // the visible part of the grid
    std::map<Key, Tile> tiles_;
    std::map<Key, LavaWarningType> lava_;
    GridPosition castle_; // the player's city, as of the last CenterOnCastle()
    std::vector<KingdomPlate *> sparePlates_;
    qreal platesFor_ = 0;   // the scale that the plates are adapted to
    bool isStale_ = true;   // must be drawn anew; otherwise only glowing land and breathing monsters are animated
    int stepsPerFrame_ = 0; // steps of the scenery per frame of these animations; 0 if there are none
    unsigned version_ = 0;
    std::vector<int> viewer_; // city, alliance, wars and gathering that the tiles were built for
    routine::Owner loading_, highlight_;
};
