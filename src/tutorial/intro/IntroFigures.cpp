#include "tutorial/intro/IntroFigures.h"
#include "platform/PngHeader.h"
#include <QFile>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QSGTexture>
#include <QTextStream>
#include <cmath>

using Qorn::Map::MapObject, Qorn::Map::MapObjectProjectileHelper, Qorn::Marches::XMarch;

// The layout made by painting/battle.py: a row for each direction, a column for each animation frame.
constexpr int columns = 8, rows = 5, atEase = 4, inFight = 5;
constexpr double pixels = 2;                   // per unit of the land
constexpr int straightAhead = 2, between = 25; // row index, and degrees between rows

void IntroFigures::Load(PlayerSide side) {
    const QString folder = ":/assets/pictures/battle/";
    QHash<QString, QPointF> corners;
    QFile file(folder + "places.txt");
    if (!file.open(QIODevice::ReadOnly)) qFatal("The table of the battle's pictures is missing");
    while (!file.atEnd()) {
        QTextStream line(file.readLine());
        QString name;
        qreal x = 0, y = 0;
        line >> name >> x >> y;
        corners[name] = {x, y};
    }
    for (const char *kind : {"infantry", "ranged", "cavalry", "siege"}) {
        const QString name = QString(kind) + (side == PlayerSide::North ? "_north" : "_south");
        const QString path = folder + name + ".png";
        const QSize size = PngHeader(path).size;
        pictures_.push_back({path, corners.value(name) / pixels, {size.width() / columns, size.height() / rows}});
    }
}

static int RowOf(int heading) {
    const double turn = std::remainder(heading, 360) / between;
    return std::clamp(static_cast<int>(std::lround(turn)) + straightAhead, 0, rows - 1);
}

static int ColumnOf(const MapObject &figure, const MapObjectProjectileHelper &weapon, double phase) {
    const double time = FrameLoop::Now();
    switch (figure.CurrentState()) {
    case MapObject::State::Idle: // raises the weapon now and then
        return std::fmod(time + phase, 4.2) < 0.5 ? inFight : atEase;
    case MapObject::State::Moving:
        return static_cast<int>(time * 7 + phase) % 4;
    case MapObject::State::Battle:
        break;
    }
    if (!figure.CanSpawnProjectile) { // strikes repeatedly, with pauses
        constexpr int blows[] = {0, 1, 2, 2, 0, 1, 2, 2, 2, 2};
        return inFight + blows[static_cast<int>(time * 5 + phase * 3) % 10];
    }
    const double since = time - weapon.LastShot(), slow = figure.IsFar ? 1.6 : 1;
    return inFight + (since < 0.3 * slow ? 1 : since < 0.9 * slow ? 2 : 0);
}

void IntroFigures::Show(const Qorn::Marches::XMarchManager &marches, PlayerSide side) {
    if (pictures_.empty()) Load(side);
    figures_.clear();
    for (const auto &march : marches.m_Marches)
        for (std::size_t i = 0; i < march->troops.size(); ++i) {
            const MapObject &figure = *march->troops[i];
            const double phase = static_cast<double>(i % 7) * 0.6; // keeps them out of step
            figures_.push_back({figure.SortOrder(), static_cast<std::size_t>(figure.type - 1),
                                IntroGround::ToPicture(figure.GetPositionInMapSpace()),
                                ColumnOf(figure, *march->weapons[i], phase), RowOf(figure.CurrentOrientation())});
        }
    std::stable_sort(figures_.begin(), figures_.end(),
                     [](const Figure &a, const Figure &b) { return a.order < b.order; });
    update();
}

// Owns the textures, so that they are destroyed in the thread that created them.
struct Armies : QSGTransformNode { // the software renderer ignores nodes added to a plain one later
    std::vector<std::unique_ptr<QSGTexture>> textures;
};

QSGNode *IntroFigures::updatePaintNode(QSGNode *old, UpdatePaintNodeData *) {
    auto *armies = static_cast<Armies *>(old);
    if (!armies) armies = new Armies;
    for (std::size_t i = armies->textures.size(); i < pictures_.size(); ++i)
        armies->textures.emplace_back(
            window()->createTextureFromImage(QImage(pictures_[i].name), QQuickWindow::TextureHasMipmaps));
    auto *node = static_cast<QSGImageNode *>(armies->firstChild());
    for (const Figure &figure : figures_) {
        const Picture &picture = pictures_[figure.picture];
        const bool isNew = !node;
        if (isNew) {
            node = window()->createImageNode();
            node->setFiltering(QSGTexture::Linear);
            node->setMipmapFiltering(QSGTexture::Linear);
        }
        if (QSGTexture *texture = armies->textures[figure.picture].get(); node->texture() != texture)
            node->setTexture(texture);
        const QPoint moment(figure.column * picture.size.width(), figure.row * picture.size.height());
        node->setRect(QRectF(figure.foot + picture.corner, QSizeF(picture.size) / pixels));
        node->setSourceRect(QRectF(moment, picture.size));
        if (isNew) armies->appendChildNode(node); // the software renderer needs the texture first
        node = static_cast<QSGImageNode *>(node->nextSibling());
    }
    return armies;
}

#include "moc_IntroFigures.cpp"
