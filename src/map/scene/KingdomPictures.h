// The pictures of the kingdom map, packed into a few large textures, so that a full screen needs only a few draw calls.
#pragma once
#include "platform/Routine.h"
#include "state/Positions.h"
#include <QRectF>
#include <QString>
#include <memory>

class QQuickWindow;
class QSGImageNode;
class QSGTexture;

namespace KingdomPictures {

struct Picture {
    QRectF place;  // relative to the middle of its tile, in map units
    QRectF source; // in its sheet
    int sheet = 0;

    // One frame of an animated picture, which contains four frames in each row.
    Picture Cell(int column, int row, int rows) const;
};

// Null if there is no such picture. If "name_variant" doesn't exist, finds "name".
const Picture *Find(const QString &name);
const Picture *FindMoving(const QString &name); // its animated version with four frames
const Picture *Lava(GridPosition tile);         // the tile's part of the lava; fits together with its neighbours'
QString KnownName(const QString &name); // name of the picture that Find() returns, which is also a sprite; or empty

Routine<> ILoadAhead(QQuickWindow &window); // gradually loads the common pictures, before the map is first shown

// Call these only in updatePaintNode().
std::shared_ptr<QSGTexture> Sheet(QQuickWindow &window, int sheet);
std::shared_ptr<QSGTexture> Land(QQuickWindow &window);
QSGImageNode *NodeFor(QQuickWindow &window, QSGTexture &texture, QRectF place, QRectF source);
inline constexpr QSizeF landSize{1152, 864}; // then the land repeats itself

} // namespace KingdomPictures
