// Draws what rests on the kingdom map: the land, the objects on it, the borders of kingdoms, and the starting zones of
// a battlefield. KingdomGridHandler tells what is in sight; KingdomScenery draws what moves.
#pragma once
#include "map/KingdomTile.h"
#include "map/scene/KingdomPictures.h"
#include <QSGNode>
#include <map>

class KingdomPlate;

class KingdomDrawing : public QSGOpacityNode {
  public:
    struct Piece {
        const KingdomPictures::Picture *picture;
        QPointF at;
        qreal size = 1;
        bool moves = false; // the picture contains four frames
    };
    struct Tile {
        WorldTile tile;
        unsigned version;                  // a changed tile gets another one, and is drawn anew
        std::vector<Piece> ground, things; // flat on the land; standing on it
        bool isThreatened = false;         // by lava
        KingdomPlate *plate = nullptr;
    };
    using Key = std::pair<int, int>; // (-y, x): the farthest tiles first
    struct Sight {
        GridPosition origin; // the drawing's (0, 0)
        QRect block;         // the visible part of the grid
        QPointF middle;      // of the view, in the grid
        const std::map<Key, Tile> &tiles;

        QPointF Place(QPointF grid) const; // in the drawing
    };
    static constexpr int breath = 4; // steps of the scenery per frame of a breathing monster

    KingdomDrawing();
    void Draw(QQuickWindow &window, const Sight &sight);
    void Animate(bool pulses); // the monsters and, if it pulses, the glowing land

  private:
    // Not a plain QSGNode: Qt's software renderer ignores children added to one later.
    using Group = QSGOpacityNode;
    struct TileNode;

    void DrawLand(const QRectF &seen);
    void DrawGlow(const Sight &sight); // around landmarks, and as a warning of lava
    void DropTiles(const Sight &sight);
    void DrawTiles(const Sight &sight);
    void DrawKingdoms(const Sight &sight, const QRectF &seen);
    void DrawZones(const Sight &sight, const QRectF &seen);
    QSGImageNode *Add(QSGNode &parent, const std::shared_ptr<QSGTexture> &texture, QRectF place, QRectF source);
    QSGImageNode *Add(QSGNode &parent, const KingdomPictures::Picture &picture, QPointF at, qreal size);

    Group land_, ground_, glow_, warning_, things_, shades_;
    std::map<int, QSGNode *> rows_;                          // of things, by -y
    std::map<Key, std::pair<TileNode *, TileNode *>> tiles_; // each tile's nodes in `ground_` and `rows_`
    std::vector<std::shared_ptr<QSGTexture>> textures_;      // kept alive for the nodes
    QQuickWindow *window_ = nullptr;
};
