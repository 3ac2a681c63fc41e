#include "map/scene/KingdomDrawing.h"
#include "ava/AvAGameEvent.h"
#include "map/scene/KingdomGrid.h"
#include "map/scene/KingdomScenery.h"
#include "state/Game.h"
#include <QQuickWindow>
#include <QSGImageNode>
#include <QSGRectangleNode>
#include <cmath>

using KingdomPictures::Picture;

struct KingdomDrawing::TileNode : Group {
    struct Figure {
        QSGImageNode *image;
        const Picture *steps;
        double shift; // so that they don't breathe in unison
    };
    unsigned version = 0;
    std::vector<Figure> figures;

    void Animate(double time) const {
        constexpr double step = breath * KingdomScenery::period;
        for (const Figure &figure : figures) {
            const int now = static_cast<int>(time / step + figure.shift) % 4;
            figure.image->setSourceRect(figure.steps->Cell(now, 0, 1).source);
        }
    }
};

static void Clear(QSGNode &node) {
    while (QSGNode *child = node.firstChild()) {
        node.removeChildNode(child);
        delete child;
    }
}

static QRectF PlaceOf(const Picture &picture, QPointF at, qreal size) {
    return {picture.place.topLeft() * size + at, picture.place.size() * size};
}

QPointF KingdomDrawing::Sight::Place(QPointF grid) const {
    return GridHelperClass::GridToWorld(grid - QPointF(origin));
}

KingdomDrawing::KingdomDrawing() {
    for (QSGNode *part : {&land_, &ground_, &glow_, &warning_, &things_, &shades_}) {
        part->setFlag(OwnedByParent, false);
        appendChildNode(part);
    }
}

QSGImageNode *KingdomDrawing::Add(QSGNode &parent, const std::shared_ptr<QSGTexture> &texture, QRectF place,
                                  QRectF source) {
    if (std::ranges::find(textures_, texture) == textures_.end()) textures_.push_back(texture);
    QSGImageNode *node = KingdomPictures::NodeFor(*window_, *texture, place, source);
    parent.appendChildNode(node);
    return node;
}

QSGImageNode *KingdomDrawing::Add(QSGNode &parent, const Picture &picture, QPointF at, qreal size) {
    return Add(parent, KingdomPictures::Sheet(*window_, picture.sheet), PlaceOf(picture, at, size), picture.source);
}

void KingdomDrawing::Animate(bool pulses) {
    const double now = FrameLoop::Now();
    const auto pulse = [&](double time) { return pulses ? std::cos(now * M_PI / time) : 0; };
    glow_.setOpacity(0.6 - 0.4 * pulse(1.2));
    warning_.setOpacity(0.55 - 0.15 * pulse(0.8));
    for (const auto &[key, nodes] : tiles_) nodes.second->Animate(now);
}

void KingdomDrawing::Draw(QQuickWindow &window, const Sight &sight) {
    window_ = &window;
    const QRectF seen(sight.Place(sight.block.bottomLeft()), sight.Place(sight.block.topRight()));
    DrawLand(seen);
    DrawGlow(sight);
    DropTiles(sight);
    DrawTiles(sight);
    Clear(shades_);
    DrawKingdoms(sight, seen);
    DrawZones(sight, seen);
}

// Fills the view with the repeating texture of the land.
void KingdomDrawing::DrawLand(const QRectF &seen) {
    const QSizeF piece = KingdomPictures::landSize;
    const auto land = KingdomPictures::Land(*window_);
    Clear(land_);
    for (qreal x = std::floor(seen.left() / piece.width()) * piece.width(); x < seen.right(); x += piece.width())
        for (qreal y = std::floor(seen.top() / piece.height()) * piece.height(); y < seen.bottom(); y += piece.height())
            Add(land_, land, {QPointF(x, y), piece + QSizeF(0.5, 0.5)}, QRectF(QPointF(), land->textureSize()));
}

void KingdomDrawing::DrawGlow(const Sight &sight) {
    const qreal side = GridHelperClass::SpriteSize.width() / M_SQRT2; // the tile's width is the square's diagonal
    Clear(glow_), Clear(warning_);
    for (const auto &[key, tile] : sight.tiles) {
        if (!tile.tile.LandmarkAreaID && !tile.isThreatened) continue;
        const QPointF middle = sight.Place(QPointF(tile.tile.Coordinates));
        QMatrix4x4 lying; // from a square to a diamond
        lying.translate(static_cast<float>(middle.x()), static_cast<float>(middle.y()));
        lying.scale(1, 0.5f);
        lying.rotate(45, 0, 0, 1);
        auto *place = new QSGTransformNode;
        place->setMatrix(lying);
        QSGRectangleNode *square = window_->createRectangleNode();
        square->setRect({-side / 2, -side / 2, side, side});
        square->setColor(tile.isThreatened ? Qt::red : QColor(255, 230, 60, 130));
        place->appendChildNode(square);
        (tile.isThreatened ? warning_ : glow_).appendChildNode(place);
    }
}

// Removes changed and invisible tiles, and empty rows.
void KingdomDrawing::DropTiles(const Sight &sight) {
    for (auto node = tiles_.begin(); node != tiles_.end();) {
        const auto tile = sight.tiles.find(node->first);
        if (tile != sight.tiles.end() && tile->second.version == node->second.first->version) {
            ++node;
            continue;
        }
        for (TileNode *part : {node->second.first, node->second.second}) {
            part->parent()->removeChildNode(part);
            delete part;
        }
        node = tiles_.erase(node);
    }
    for (auto row = rows_.begin(); row != rows_.end();) {
        if (row->second->firstChild()) {
            ++row;
            continue;
        }
        things_.removeChildNode(row->second);
        delete row->second;
        row = rows_.erase(row);
    }
}

void KingdomDrawing::DrawTiles(const Sight &sight) {
    for (const auto &[key, tile] : sight.tiles) {
        auto &[ground, things] = tiles_[key];
        if (ground) continue;
        // Wonders are drawn two rows further in front, to cover the trees beside their steps.
        const int depth = key.first + (tile.tile.TileType == WorldTile::TileType::Wonder ? 2 : 0);
        QSGNode *&row = rows_[depth];
        if (!row) {
            row = new Group;
            const auto next = rows_.upper_bound(depth);
            if (next == rows_.end())
                things_.appendChildNode(row);
            else
                things_.insertChildNodeBefore(row, next->second);
        }
        ground = new TileNode, things = new TileNode;
        ground->version = tile.version;
        ground_.appendChildNode(ground);
        row->appendChildNode(things);
        for (const auto &[node, pieces] : {std::pair(ground, &tile.ground), {things, &tile.things}})
            for (const Piece &p : *pieces) {
                const Picture picture = p.moves ? p.picture->Cell(0, 0, 1) : *p.picture;
                QSGImageNode *drawn = Add(*node, picture, p.at, p.size);
                if (p.moves)
                    node->figures.push_back(
                        {drawn, p.picture, GridHelperClass::ChanceOf(tile.tile.Coordinates) % 4 + 0.});
            }
    }
}

// Draws the kingdoms' borders, and a shade over those closed to the player.
void KingdomDrawing::DrawKingdoms(const Sight &sight, const QRectF &seen) {
    const auto rectangle = [&](QRectF place, QColor colour) {
        QSGRectangleNode *node = window_->createRectangleNode();
        node->setRect(place);
        node->setColor(colour);
        shades_.appendChildNode(node);
    };
    constexpr int wide = KingdomsHandler::KingdomWidth, high = KingdomsHandler::KingdomHeight;
    const QRect tiles = sight.block & GridHelperClass::AllKingdoms;
    for (int x = tiles.left() / wide; x <= tiles.right() / wide; ++x)
        for (int y = tiles.top() / high; y <= tiles.bottom() / high; ++y) {
            const QRectF kingdom(sight.Place(QPointF(x * wide, (y + 1) * high) - QPointF(0.5, 0.5)),
                                 sight.Place(QPointF((x + 1) * wide, y * high) - QPointF(0.5, 0.5)));
            const QRectF part = kingdom & seen;
            if (part.isEmpty()) continue;
            if (IsInactiveKingdom(x + y * KingdomsHandler::KingdomsOnX)) rectangle(part, QColor(8, 10, 26, 130));
            const auto border = [&](QPointF from, QPointF to) {
                constexpr qreal half = 3.5;
                rectangle(QRectF(from, to).adjusted(-half, -half, half, half), QColor(255, 214, 110, 220));
            };
            if (kingdom.left() > seen.left()) border(part.topLeft(), part.bottomLeft());
            if (kingdom.bottom() < seen.bottom()) border(part.bottomLeft(), part.bottomRight());
            // Neighbours draw the other two, except at the edge of the world.
            if (x == KingdomsHandler::KingdomsOnX - 1 && kingdom.right() < seen.right())
                border(part.topRight(), part.bottomRight());
            if (y == KingdomsHandler::KingdomsOnY - 1 && kingdom.top() > seen.top())
                border(part.topLeft(), part.topRight());
        }
}

// On the battlefield, draws rows of banners around the alliances' starting zones.
void KingdomDrawing::DrawZones(const Sight &sight, const QRectF &seen) {
    const GridPosition middle = GridPosition::Nearest(sight.middle);
    const AvAGameEvent *battle = Game::AvAEventAt(middle);
    if (!battle || GetKingdomType(middle) != KingdomType::AvA) return;
    for (const auto &[corner, opposite, isOwn] : battle->StartingZones()) {
        const QRectF zone = QRectF(sight.Place(QPointF(corner)), sight.Place(QPointF(opposite))).normalized();
        const Picture &picture = *KingdomPictures::Find(isOwn ? "map_border_own" : "map_border_enemy");
        const auto row = [&](QPointF from, QPointF way, qreal length) {
            const int count = std::max(1, qRound(length / (way.x() + way.y())));
            for (int i = 0; i <= count; ++i) {
                constexpr qreal size = 1.7;
                const QPointF foot = from + way * (length / (way.x() + way.y()) * i / count);
                if (PlaceOf(picture, foot, size).intersects(seen)) Add(shades_, picture, foot, size);
            }
        };
        for (const QPointF &from : {zone.topLeft(), zone.bottomLeft()}) row(from, {160, 0}, zone.width());
        for (const QPointF &from : {zone.topLeft(), zone.topRight()}) row(from, {0, 200}, zone.height());
    }
}
