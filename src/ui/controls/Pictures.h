// The game's art as textures: frames that stretch, drawings and coloured icons. Each is drawn once, for the pixels of
// the screen at hand, and shared by all items that show it.
#pragma once
#include <QColor>
#include <QImage>
#include <QMarginsF>
#include <memory>

class QQuickWindow;
class QSGTexture;
class QWindow;

namespace Pictures {

// The window's pixels per unit of the page that screens are laid out on, which is at least 450 wide and 760 high.
qreal StageScale(const QWindow &window);
// Device pixels per unit, as pictures are drawn: on weak devices half as fine.
qreal Scale(const QQuickWindow &window);

enum class Fit { Inside, Cover, Stretch };

struct Sprite {
    QString name;
    QSize box; // in device pixels
    Fit fit = Fit::Inside;
    QRgb tint = 0; // not 0: this colour in place of the icon's own
    bool gray = false;
    bool isSmall = false; // below 18 pixels, where a flat icon reads better than a painting
    bool operator==(const Sprite &) const = default;
};

// A picture whose edges keep their width while its middle stretches.
struct Frame {
    std::shared_ptr<QSGTexture> picture;
    qreal scale = 0;  // the one that it was drawn for
    QMarginsF edges;  // in units of the page
    QMarginsF shadow; // how far the picture reaches beyond what it frames
    QRectF middle;    // what stretches, as a part of the picture
};

// The table of sprites is assets/icons/sprites.txt. A name that it lacks gives the picture of its kind ("token_*"), or,
// where there is none, an empty one and a line in the log.
QImage Draw(const Sprite &sprite);

// The shared textures, for use in updatePaintNode.
std::shared_ptr<QSGTexture> FindSprite(QQuickWindow &window, Sprite sprite);
Frame FindFrame(QQuickWindow &window, const QString &name);

// Items that show art call this when they enter a window: they are drawn anew when its scale changes.
void Watch(QQuickWindow &window);

} // namespace Pictures
