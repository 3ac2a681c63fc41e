// The pictures of the kingdom map. They share a few large textures, so that a screen full of them is drawn in a few
// strokes.
#pragma once
#include "platform/Routine.h"
#include <QRectF>
#include <QString>
#include <memory>

class QQuickWindow;
class QSGImageNode;
class QSGTexture;

namespace KingdomPictures {

struct Picture {
    QRectF place;  // around the middle of its tile, in units of the map
    QRectF source; // in its sheet
    int sheet = 0;

    // What moves has several pictures in one, four side by side in each row.
    Picture Cell(int column, int row, int rows) const;
};

// None when there is no such picture. A name that ends in _… may stand for a variant of its own or for the plain one.
const Picture *Find(const QString &name);
const Picture *FindMoving(const QString &name); // the same in four steps, for what lives or shines
const Picture *Lava(QPoint tile);               // what burns there; it runs on below the neighbours
QString KnownName(const QString &name);         // of that picture, which is also a sprite; empty when there is none

Routine<> ILoadAhead(QQuickWindow &window); // little by little, for the first look at the map

// Only while the scene is drawn.
std::shared_ptr<QSGTexture> Sheet(QQuickWindow &window, int sheet);
std::shared_ptr<QSGTexture> Land(QQuickWindow &window);
QSGImageNode *NodeFor(QQuickWindow &window, QSGTexture &texture, QRectF place, QRectF source);
inline constexpr QSizeF landSize{1152, 864}; // then it repeats itself

} // namespace KingdomPictures
