/*
 * Animates the city as a function of the clock. The timer runs Step, which rebuilds moving_ from
 * the current time and asks for a repaint only if the list has changed; updatePaintNode then turns
 * the list into scene graph nodes. No puff or wagon has a state of its own, so steps may be late
 * or left out without harm. One object draws a single layer, chosen by above, and adds nothing
 * until its owner has set inSight.
 */
#include "city/CityScenery.h"
#include "city/CityMap.h"
#include "ui/controls/Pictures.h"
#include <QQuickWindow>
#include <QSGImageNode>
#include <cmath>

// Slow enough to leave a resting city nearly at rest.
constexpr double period = 1. / 12;

// Without this flag Qt Quick doesn't call updatePaintNode.
void CityScenery::Awake() { setFlag(ItemHasContents); }

void CityScenery::OnEnable() {
    timer_ = FrameLoop::Timer(period, [this] { Step(); });
}

void CityScenery::SetBuilding(int tile, const QString &sprite) {
    // The old entry goes first, so a tile has at most one, and a building that is gone stops
    // smoking.
    std::erase_if(buildings_, [tile](const auto &building) { return building.first == tile; });
    const CityMap::Sprite picture = CityMap::Get().sprites.value(sprite);
    if (!picture.chimneys.empty() || !picture.flag.isNull()) buildings_.emplace_back(tile, sprite);
}

void CityScenery::Step() {
    // Leaves moving_ empty for the Add functions to fill, and keeps the old list to compare with.
    const std::vector<Moving> before = std::exchange(moving_, {});
    above ? AddAbove(FrameLoop::Now()) : AddBelow(FrameLoop::Now());
    if (moving_ != before) update();
}

void CityScenery::Add(const QString &sprite, QPointF middle, qreal size, qreal opacity) {
    const QRectF place(middle.x() - size / 2, middle.y() - size / 2, size, size);
    // The limit also drops negative opacities, which AddBelow passes for glints that are dark at
    // the moment.
    if (opacity > 0.02 && place.intersects(inSight)) moving_.push_back({sprite, place, opacity});
}

static double Part(double value) { return value - std::floor(value); }

void CityScenery::AddAbove(double time) {
    const CityMap::Layout &map = CityMap::Get();
    for (const auto &[tile, sprite] : buildings_) {
        // Not checked against the end: this relies on SetBuilding having looked up the same name
        // in the same map.
        const auto &picture = *map.sprites.constFind(sprite);
        const QPointF plot = map.plots[static_cast<std::size_t>(tile)];
        for (const QPointF &chimney : picture.chimneys)
            for (int puff = 0; puff < 5; ++puff) {
                // Age runs from 0 to 1 in 4.4 units of time, with the five puffs evenly spread
                // over it: on tile 0 at time 1.1 they are 0.25, 0.45, 0.65, 0.85 and 0.05. The
                // tile number keeps chimneys from puffing in step.
                const double age = Part(time / 4.4 + puff * 0.2 + tile * 0.37);
                const QPointF drift(20 * age * age + 2 * std::sin(age * 7 + tile), -46 * age);
                Add("smoke", plot + chimney + drift, 11 + 25 * age, (1 - age) * std::min(1., age * 8));
            }
        if (picture.flag.isNull()) continue;
        const QString frame = flag_ + '_' + QString::number(1 + static_cast<int>(time / period) % 8);
        const QPointF corner = plot + picture.flag + map.sprites.value(frame).corner;
        // An empty size makes updatePaintNode use that of the picture. Since an empty rectangle
        // intersects nothing, the corner is tested instead, and Add can't be used.
        const QRectF place(corner, QSizeF());
        if (inSight.contains(corner)) moving_.push_back({frame, place});
    }
}

void CityScenery::AddBelow(double time) {
    const CityMap::Layout &map = CityMap::Get();
    for (std::size_t i = 0; i < map.glints.size(); ++i) {
        const double shine = std::sin(time * (0.9 + 0.13 * static_cast<double>(i % 7)) + static_cast<double>(i) * 1.7);
        // Visible only near the top of the wave: a shine of 1 gives 0.9, and one below 0.56 is
        // dropped by Add.
        Add("glint", map.glints[i], 13, (shine - 0.55) * 2);
    }
    // Two wagons on every road, there and back.
    for (std::size_t i = 0; i < 2 * map.roads.size(); ++i) {
        const std::vector<QPointF> &road = map.roads[i / 2];
        // A road needs at least two points, or the subtractions below would wrap around.
        const auto last = static_cast<double>(road.size() - 1);
        // Way runs from 0 to 2, and its second half leads back: with four points, last is 3, and a
        // way of 1.5 gives 1.5, halfway along the middle stretch.
        const double way = Part(time / (last * 9) + static_cast<double>(i) * 0.41) * 2,
                     at = (way < 1 ? way : 2 - way) * last;
        // At the far end, at can equal last; the limit keeps from + 1 within the road.
        const auto from = std::min(static_cast<std::size_t>(at), road.size() - 2);
        const QPointF step = (road[from + 1] - road[from]) * (way < 1 ? 1 : -1);
        // The ground is seen at an angle, which makes what leads away look shorter.
        const double turn = std::atan2(step.x(), -step.y() / 0.67) / (M_PI / 4);
        // Turn counts eighths of a circle clockwise from straight away, between -4 and 4. Right is
        // 2 and gives cart_3; left is -2, becomes 6 and gives cart_7.
        const QString sprite = "cart_" + QString::number(1 + (static_cast<int>(std::lround(turn)) + 8) % 8);
        const QPointF place = road[from] + (road[from + 1] - road[from]) * (at - static_cast<double>(from));
        if (inSight.contains(place)) moving_.push_back({sprite, {place + map.sprites.value(sprite).corner, QSizeF()}});
    }
}

namespace {

struct MovingNode : QSGOpacityNode {
    QSGImageNode *image;
    // Keeps the texture alive while the image shows it, as an image node doesn't own its texture
    // by default.
    std::shared_ptr<QSGTexture> picture;
};

} // namespace

// Runs while the GUI thread is blocked, so moving_ can be read without a lock. Nodes are matched
// to entries by order alone, which is why texture, place and opacity are all set again.
QSGNode *CityScenery::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    if (!old) old = new QSGNode;
    auto *node = static_cast<MovingNode *>(old->firstChild());
    for (const Moving &moving : moving_) {
        const auto picture = Pictures::FindSprite(*window(), {moving.sprite, {96, 96}});
        // The node isn't advanced, so the next entry with a picture takes it.
        if (!picture) continue;
        const bool isNew = !node;
        if (isNew) {
            node = new MovingNode;
            node->image = window()->createImageNode();
            node->image->setFiltering(QSGTexture::Linear);
        }
        const QSizeF size = moving.place.isEmpty() ? QSizeF(picture->textureSize()) / 2 : moving.place.size();
        node->image->setTexture(picture.get());
        // Only after setTexture, so that the old texture outlives the image's use of it.
        node->picture = picture;
        node->image->setRect({moving.place.topLeft(), size});
        node->setOpacity(moving.opacity);
        if (isNew) { // only now: not every renderer takes an image without a texture
            node->appendChildNode(node->image);
            old->appendChildNode(node);
        }
        node = static_cast<MovingNode *>(node->nextSibling());
    }
    while (node) { // fewer than before
        auto *next = static_cast<MovingNode *>(node->nextSibling());
        old->removeChildNode(node);
        delete node;
        node = next;
    }
    return old;
}

#include "moc_CityScenery.cpp"
