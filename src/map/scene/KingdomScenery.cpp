#include "map/scene/KingdomScenery.h"
#include "core/GameSwitcher.h"
#include "core/device/PerformanceManager.h"
#include "map/scene/KingdomGrid.h"
#include "ui/framework/GameViews.h"
#include <QPainter>
#include <QQuickWindow>
#include <QSGImageNode>
#include <cmath>

using GridHelperClass::GridToWorld;

void KingdomScenery::Awake() { setFlag(ItemHasContents); }

void KingdomScenery::OnEnable() {
    clashes.Clear();
    timer_ = FrameLoop::Ticker(period, [this, step = 0]() mutable {
        if (!GameManager::ShouldDrawStep(++step)) return;
        Step();
        stepped(step);
        if (clashes.IsAny()) between_ = FrameLoop::After(period / 2, [this] { Step(); });
    });
}

void KingdomScenery::SetCity(GridPosition tile, const City &city) {
    std::erase_if(cities_, [tile](const auto &known) { return known.first == tile; });
    if (city.fire || city.smoke || city.fireworks || city.flag.side != PlayerSide::None)
        cities_.emplace_back(tile, city);
}

void KingdomScenery::Add(const KingdomPictures::Picture *picture, QPointF middle, qreal size, qreal opacity) {
    if (!picture || opacity < 0.02) return;
    const QRectF place(picture->place.topLeft() * size + middle, picture->place.size() * size);
    if (place.intersects(inSight)) moving_.push_back({*picture, place, opacity});
}

QPointF KingdomScenery::PlaceOf(const MarchCacheResource &march) const {
    return GridToWorld(march.Place() - QPointF(origin));
}

MarchManager::MarchRecord KingdomScenery::MarchAt(QPointF point) const {
    MarchManager::MarchRecord nearest;
    double least = 70;
    for (const MarchManager::MarchRecord &march : MarchManager::Marches()) {
        const QPointF way = PlaceOf(*march) - point;
        const double distance = std::hypot(way.x(), way.y() - 20);
        if (distance >= least) continue;
        nearest = march;
        least = distance;
    }
    return nearest;
}

// A texture with a long row of dashes for each colour of an army's route, so that one node spans the whole screen.
constexpr std::array dashColours{qRgb(255, 235, 4), qRgb(0, 255, 255), qRgb(32, 117, 255), qRgb(255, 74, 32),
                                 qRgb(255, 0, 0)};
constexpr int dash = 46, dashesInRow = 44, dashRow = 16;

static QImage DrawDashes() {
    QImage image(dash * dashesInRow, dashRow * static_cast<int>(dashColours.size()),
                 QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    for (int row = 0; row < static_cast<int>(dashColours.size()); ++row)
        for (int x = 0; x < image.width(); x += dash) {
            painter.fillRect(x + 7, row * dashRow + 1, 32, 14, QColor(30, 12, 4, 150));
            painter.fillRect(x + 10, row * dashRow + 4, 26, 8, QColor(dashColours.at(static_cast<std::size_t>(row))));
        }
    return image;
}

static int ColourOf(March::Type type) {
    using enum March::Type;
    switch (type) {
    case Return:
    case Gather:
        return 0;
    case Trade:
    case ReturningTrade:
        return 1;
    case Reinforce:
    case ReturningReinforce:
    case RallyJoin:
        return 2;
    case Rally:
        return 3;
    default:
        return 4;
    }
}

static const char *PictureOf(March::Type type) {
    using enum March::Type;
    switch (type) {
    case Scout:
    case ScoutReturn:
        return "march_scout";
    case Return:
    case Gather:
    case Trade:
    case ReturningTrade:
        return "march_gather";
    default:
        return "march_army";
    }
}

// Armies are larger in one of the sibling games.
static double SizeOf(March::Type type) {
    const bool isLarge = GameSwitcherSettings::IsPelv();
    switch (type) {
    case March::Type::Rally: // many armies together
        return isLarge ? 1.6 : 1.3;
    case March::Type::Scout:
    case March::Type::ScoutReturn:
        return isLarge ? 1.33 : 1;
    default:
        return isLarge ? 1.38 : 1;
    }
}

static double Part(double value) { return value - std::floor(value); }

void KingdomScenery::Step() {
    const bool wasEmpty = moving_.empty() && lines_.empty();
    moving_.clear(), lines_.clear();
    const double time = FrameLoop::Now();
    static const bool isStrong = PerformanceManager::CanUseParticles(); // weak devices do without smoke and clouds
    for (const MarchManager::MarchRecord &march : MarchManager::Marches()) {
        const QPointF from = GridToWorld(march->Way.From() - origin), to = GridToWorld(march->Way.To() - origin);
        const QPointF way = to - from;
        lines_.push_back({from, to, ColourOf(march->Type)});
        const bool isNorth = march->PlayerSide == PlayerSide::North || GameSwitcherSettings::IsOrlu();
        const auto *picture = KingdomPictures::Find(QString(PictureOf(march->Type)) + (isNorth ? "_north" : "_south"));
        if (!picture) continue;
        // Clockwise from the north. Corrects for the perspective, which shortens vertical distances.
        const auto direction = std::lround(std::atan2(way.x(), -way.y() / 0.67) / (M_PI / 4)) + 8;
        const KingdomPictures::Picture cell =
            picture->Cell(static_cast<int>(time * 6) % 4, static_cast<int>(direction) % 8, 8);
        Add(&cell, PlaceOf(*march), SizeOf(march->Type));
    }
    for (const auto &[tile, city] : cities_) {
        const QPointF middle = GridToWorld(tile - origin);
        const double shift = tile.x * 0.37;
        const auto &[side, foot, size] = city.flag;
        const auto *flag = KingdomPictures::Find(side == PlayerSide::North ? "map_flag_north" : "map_flag_south");
        if (flag && side != PlayerSide::None) {
            const int frame = static_cast<int>((time + shift) / period) % 8;
            const KingdomPictures::Picture cell = flag->Cell(frame % 4, frame / 4, 2);
            Add(&cell, middle + foot, size);
        }
        for (int puff = 0; isStrong && (city.fire || city.smoke) && puff < 4; ++puff) {
            const double age = Part(time / 4 + puff * 0.25 + shift);
            Add("map_smoke", middle + QPointF(10 + 100 * age * age, -70 - 240 * age), 2 + 3 * age,
                (1 - age * age) * std::min(1., age * 12));
        }
        for (int i = 0; city.fire && i < 3; ++i)
            Add("map_flames", middle + QPointF(i * 62 - 66, i % 2 ? -34 : 12),
                0.75 + 0.2 * std::sin(time * 9 + i * 2.1), 1);
        for (int rocket = 0; isStrong && city.fireworks && rocket < 3; ++rocket) {
            const double moment = time / 2.4 + rocket / 3. + shift, age = Part(moment);
            const double chance = std::floor(moment) * 2.4 + rocket; // another place and colour each time
            const KingdomPictures::Picture burst =
                KingdomPictures::Find("map_fireworks")->Cell(static_cast<int>(chance) % 4, 0, 1);
            Add(&burst, middle + QPointF(120 * std::sin(chance * 1.7), -180 - 50 * std::cos(chance * 2.9)),
                0.3 + 0.9 * std::sqrt(age), 1.6 - 1.6 * age);
        }
    }
    clashes.Draw(origin, [this](const KingdomPictures::Picture &picture, QPointF middle, qreal size, qreal opacity) {
        Add(&picture, middle, size, opacity);
    });
    // Clouds drift over the land, far from each other.
    constexpr double between = 2900;
    const double drift = time * 22;
    for (double x = std::floor((inSight.left() - drift) / between) - 1;
         isStrong && x * between + drift < inSight.right() + between; ++x)
        for (double y = std::floor(inSight.top() / between) - 1; y * between < inSight.bottom() + between; ++y)
            Add("map_cloud", {x * between + drift + 900 * std::sin(y * 5), y * between + 800 * std::sin(x * 3)}, 1, 1);
    if (!wasEmpty || !moving_.empty() || !lines_.empty()) update();
}

namespace {

struct SceneryNode : QSGOpacityNode {
    QSGOpacityNode lines, figures; // see Group in KingdomDrawing.h
    std::vector<std::shared_ptr<QSGTexture>> textures;
    std::unique_ptr<QSGTexture> dashes;
    SceneryNode() {
        for (QSGNode *part : {&lines, &figures}) {
            part->setFlag(OwnedByParent, false);
            appendChildNode(part);
        }
    }
};

// Adds or removes children until there are `count`.
template<class Make> void Fit(QSGNode &parent, std::size_t count, const Make &make) {
    for (auto have = static_cast<std::size_t>(parent.childCount()); have < count; ++have)
        parent.appendChildNode(make());
    for (auto have = static_cast<std::size_t>(parent.childCount()); have > count; --have) {
        QSGNode *last = parent.lastChild();
        parent.removeChildNode(last);
        delete last;
    }
}

} // namespace

QSGNode *KingdomScenery::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    auto *node = static_cast<SceneryNode *>(old);
    if (!node) node = new SceneryNode;
    QQuickWindow &canvas = *window();

    // Dashes that move along the routes, clipped to the visible part.
    struct Piece {
        QPointF at;
        double turn, length, offset;
        int colour;
    };
    std::vector<Piece> pieces;
    const double run = Part(FrameLoop::Now() * 0.9) * dash;
    for (const Line &line : lines_) {
        const QPointF way = line.to - line.from;
        const double length = std::hypot(way.x(), way.y());
        double begin = 0, end = 1;
        const auto cut = [&](double from, double along, double low, double high) {
            if (along == 0) {
                if (from < low || from > high) end = 0;
                return;
            }
            const auto [first, last] = std::minmax({(low - from) / along, (high - from) / along});
            begin = std::max(begin, first), end = std::min(end, last);
        };
        cut(line.from.x(), way.x(), inSight.left() - dash, inSight.right() + dash);
        cut(line.from.y(), way.y(), inSight.top() - dash, inSight.bottom() + dash);
        const double turn = std::atan2(way.y(), way.x()) * 180 / M_PI;
        for (double at = begin * length; at < end * length; at += dash * (dashesInRow - 1))
            pieces.push_back({line.from + way * (at / length), turn,
                              std::min<double>(end * length - at, dash * (dashesInRow - 1)),
                              Part((at - run) / dash + 0.5) * dash, line.colour});
    }
    if (!node->dashes) node->dashes.reset(canvas.createTextureFromImage(DrawDashes()));
    Fit(node->lines, pieces.size(), [&] {
        auto *turn = new QSGTransformNode;
        turn->appendChildNode(KingdomPictures::NodeFor(canvas, *node->dashes, {}, {}));
        return turn;
    });
    QSGNode *next = node->lines.firstChild();
    for (const Piece &piece : pieces) {
        QMatrix4x4 matrix;
        matrix.translate(static_cast<float>(piece.at.x()), static_cast<float>(piece.at.y()));
        matrix.rotate(static_cast<float>(piece.turn), 0, 0, 1);
        static_cast<QSGTransformNode *>(next)->setMatrix(matrix);
        auto *image = static_cast<QSGImageNode *>(next->firstChild());
        image->setRect(0, -dashRow / 2., piece.length, dashRow);
        image->setSourceRect(piece.offset, piece.colour * dashRow, piece.length, dashRow);
        next = next->nextSibling();
    }

    const auto before = std::exchange(node->textures, {});
    Fit(node->figures, moving_.size(), [&] {
        auto *figure = new QSGOpacityNode;
        figure->appendChildNode(KingdomPictures::NodeFor(canvas, *node->dashes, {}, {}));
        return figure;
    });
    next = node->figures.firstChild();
    for (const Moving &moving : moving_) {
        node->textures.push_back(KingdomPictures::Sheet(canvas, moving.picture.sheet));
        static_cast<QSGOpacityNode *>(next)->setOpacity(moving.opacity);
        auto *image = static_cast<QSGImageNode *>(next->firstChild());
        image->setTexture(node->textures.back().get());
        image->setRect(moving.place);
        image->setSourceRect(moving.picture.source);
        next = next->nextSibling();
    }
    return node;
}

#include "moc_KingdomScenery.cpp"
