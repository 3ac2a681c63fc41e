// The game's art as textures: frames that stretch, drawings and coloured icons. Each is drawn once, in the screen's
// resolution, and shared by all items that show it.
#pragma once
#include <QColor>
#include <QImage>
#include <QMarginsF>
#include <memory>

class QQuickWindow;
class QSGTexture;
class QWindow;

namespace Pictures {

// Window pixels per layout unit. Screens are laid out on a page that is at least 450 units wide and 760 high.
qreal StageScale(const QWindow &window);
// Device pixels per layout unit in pictures; half as many on weak devices.
qreal Scale(const QQuickWindow &window);

enum class Fit { Inside, Cover, Stretch };

struct Sprite {
    QString name;
    QSize box; // in device pixels
    Fit fit = Fit::Inside;
    QRgb tint = 0; // if not 0, replaces the icon's own colours
    bool gray = false;
    bool isSmall = false; // below 18 pixels, where a flat icon reads better than a painting
    bool operator==(const Sprite &) const = default;
};

// A picture whose edges keep their width while its middle stretches.
struct Frame {
    std::shared_ptr<QSGTexture> picture;
    qreal scale = 0;  // device pixels per layout unit when it was drawn
    QMarginsF edges;  // in layout units
    QMarginsF shadow; // how far the picture extends beyond the framed area
    QRectF middle;    // the stretching part, relative to the picture's size
};

// Looks up the name in assets/icons/sprites.txt, then among the files of the city, the map and the flags. Any other
// name gets the picture of its kind ("token_*") or, without one, a null image and a warning in the log.
QImage Draw(const Sprite &sprite);

// The shared textures, for use in updatePaintNode.
std::shared_ptr<QSGTexture> FindSprite(QQuickWindow &window, Sprite sprite);
Frame FindFrame(QQuickWindow &window, const QString &name);

// Call it when an item enters a window, so that the item is redrawn when the window's scale changes.
void Watch(QQuickWindow &window);

} // namespace Pictures
