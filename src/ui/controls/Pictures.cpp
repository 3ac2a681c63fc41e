#include "ui/controls/Pictures.h"
#include "core/GameSwitcher.h"
#include "core/device/PerformanceManager.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/PngHeader.h"
#include "ui/controls/CityColours.h"
#include "ui/controls/PictureCache.h"
#include <QDataStream>
#include <QFileInfo>
#include <QHash>
#include <QImageReader>
#include <QPainter>
#include <QQuickItem>
#include <QQuickWindow>
#include <QResource>
#include <QSGTexture>
#include <QSet>
#include <QSvgRenderer>
#include <QTimer>
#include <span>
#include <unordered_map>
#include <zlib.h>

extern const char icons_sum[], pictures_sum[]; // checksums of all files in these folders

namespace Pictures {

static size_t qHash(const Sprite &sprite, size_t seed) {
    return qHashMulti(seed, sprite.name, sprite.box.width(), sprite.box.height(), int(sprite.fit), sprite.tint,
                      sprite.gray, sprite.isSmall);
}

namespace {

const QString assets = ":/assets/";

// The colours of an icon, which is drawn from a silhouette, lit from above and outlined.
struct Metal {
    char name[8];
    QRgb light, top, bottom, edge;
};
constexpr Metal metals[] = {
    {"gold", 0xfffff3c0, 0xffffd75e, 0xffd98a1c, 0xff4a2608},
    {"white", 0xffffffff, 0xfffff8e6, 0xffe2d3b4, 0xff3a2413},
    {"steel", 0xffffffff, 0xffdfe7ec, 0xff8fa1ad, 0xff232c33},
    {"stone", 0xfff4f0e8, 0xffcfc8bb, 0xff8d8577, 0xff2e2a24},
    {"wood", 0xfff0c78c, 0xffc98a4b, 0xff85491f, 0xff331806},
    {"leather", 0xffe0a878, 0xffb06a3c, 0xff6f3a1c, 0xff2b1206},
    {"green", 0xffe6ffb0, 0xff9bd647, 0xff4b911d, 0xff16300a},
    {"red", 0xffffc9b4, 0xfff0644a, 0xffb02418, 0xff3d0a06},
    {"blue", 0xffd6f1ff, 0xff6fbdea, 0xff2d6ea8, 0xff0c2440},
    {"purple", 0xfff3d6ff, 0xffc27fe6, 0xff7a3aa6, 0xff2a0d3d},
    {"orange", 0xffffe3b0, 0xffffa53d, 0xffd9601a, 0xff461a05},
    {"ink", 0xff6b4a2d, 0xff6b4a2d, 0xff4a2f1a, 0},
};

const Metal *FindMetal(QByteArrayView name) {
    const auto found = std::ranges::find_if(metals, [&](const Metal &metal) { return name == metal.name; });
    return found == std::end(metals) ? nullptr : found;
}

struct Drawing {
    QString file;
    const Metal *metal = nullptr; // null: the drawing has its own colours
    QString painting;             // replaces the icon where there is room for it
    bool isRed = false;           // where the file is blue
};

// Looks up the name in the table of sprites, which is loaded on first use: cached pictures don't need it.
std::optional<Drawing> FindInTable(const QByteArray &name) {
    static const QMultiHash<QByteArray, QByteArray> table = [] {
        const auto text = Files::Read(assets + "icons/sprites.txt");
        if (!text) qFatal("The table of sprites is missing");
        QMultiHash<QByteArray, QByteArray> rows;
        for (const QByteArray &line : text->split('\n'))
            if (const qsizetype space = line.indexOf(' '); space > 0)
                rows.insert(line.first(space), line.mid(space + 1));
        return rows;
    }();
    std::optional<Drawing> drawing;
    for (const QByteArray &row : table.values(name)) {
        const QList<QByteArray> words = row.split(' ');
        if (!drawing) drawing = Drawing();
        (words[0].startsWith("pictures/") ? drawing->painting : drawing->file) = assets + QString::fromUtf8(words[0]);
        if (words.size() > 1) drawing->metal = FindMetal(words[1]);
    }
    if (drawing && drawing->file.isEmpty()) drawing->file = drawing->painting;
    return drawing;
}

// Pictures of the city and the map, and flags, are files with the name of the sprite.
std::optional<Drawing> FindFile(const QString &name) {
    constexpr std::pair<const char *, const char *> folders[] = {{"pictures/city/", ".png"},
                                                                 {"pictures/city/", ".jpg"},
                                                                 {"pictures/map/", ".png"},
                                                                 {"pictures/map/", ".jpg"},
                                                                 {"icons/flags/", ".svg"}};
    for (const auto &[folder, ending] : folders)
        if (const QString file = assets + folder + name + ending; QResource(file).isValid())
            return Drawing{file, nullptr, {}};
    return {};
}

const Drawing *FindDrawing(const QString &name) {
    static std::unordered_map<QString, std::optional<Drawing>> known;
    if (const auto found = known.find(name); found != known.end()) return found->second ? &*found->second : nullptr;
    std::optional<Drawing> drawing;
    if (!name.contains('/')) {
        drawing = FindInTable(name.toUtf8());
        if (!drawing) drawing = FindFile(name);
    }
    // The South's look of a picture; castles of another kingdom look the same.
    const qsizetype ending = name.endsWith("_south") ? 6 : name.endsWith("KVK") ? 3 : 0;
    if (const Drawing *northern = !drawing && ending ? FindDrawing(name.chopped(ending)) : nullptr) {
        drawing = *northern;
        drawing->isRed = true;
    }
    // A name without a picture gets that of its kind: token_grind_spring that of "token_*", chess_social_icon that of
    // "*_social_icon".
    for (qsizetype length = name.size(); !drawing && length > 0; --length)
        drawing = FindInTable(name.first(length).toUtf8() + '*');
    for (qsizetype length = name.size(); !drawing && length > 0; --length)
        drawing = FindInTable('*' + name.last(length).toUtf8());
    const bool isCountry = name.size() == 2 && name.isUpper();
    if (!drawing && isCountry) drawing = FindFile("XX"); // as for players without one
    std::optional<Drawing> &kept = known[name] = std::move(drawing);
    return kept ? &*kept : nullptr;
}

QImage Empty(QSize size) {
    QImage image(size, QImage::Format_ARGB32_Premultiplied);
    image.fill(0);
    return image;
}

QImage Fill(QImage shape, QRgb top, QRgb bottom) {
    QLinearGradient gradient(0, 0, 0, shape.height());
    gradient.setColorAt(0, QColor::fromRgba(top));
    gradient.setColorAt(1, QColor::fromRgba(bottom));
    QPainter painter(&shape);
    painter.setCompositionMode(QPainter::CompositionMode_SourceIn);
    painter.fillRect(shape.rect(), gradient);
    return shape;
}

QImage DrawIcon(const QString &file, QSize box, const Metal &metal) {
    const int side = std::min(box.width(), box.height());
    const qreal edge = metal.edge ? std::max(1.0, side / 28.0) : 0;
    QImage shape = Empty({side, side});
    QPainter outline(&shape);
    QSvgRenderer(file).render(&outline, QRectF(shape.rect()).marginsRemoved({edge, edge, edge, edge * 1.5}));
    outline.end();

    // The face is drawn slightly lower than the light, which leaves a lit rim along every upper edge.
    QImage face = Fill(shape, metal.light, metal.light);
    QPainter shading(&face);
    shading.setCompositionMode(QPainter::CompositionMode_SourceAtop);
    shading.drawImage(QPointF(0, std::max(0.6, edge * 0.7)), Fill(shape, metal.top, metal.bottom));
    shading.end();
    if (!metal.edge) return face;

    QImage image = Empty({side, side});
    QPainter painter(&image);
    const QImage dark = Fill(shape, metal.edge, metal.edge);
    const qreal slant = edge * 0.7;
    for (const QPointF &at :
         {QPointF(-edge, 0), QPointF(edge, 0), QPointF(0, -edge), QPointF(0, edge * 1.5), QPointF(-slant, -slant),
          QPointF(slant, -slant), QPointF(-slant, slant * 1.5), QPointF(slant, slant * 1.5)})
        painter.drawImage(at, dark);
    painter.drawImage(0, 0, face);
    return image;
}

QImage DrawPicture(const QString &file, QSize box, Fit fit) {
    const auto fitted = [&](QSize size) {
        if (fit == Fit::Stretch) return box;
        return size.scaled(box, fit == Fit::Inside ? Qt::KeepAspectRatio : Qt::KeepAspectRatioByExpanding);
    };
    QImage image;
    if (file.endsWith(".svg")) {
        QSvgRenderer svg(file);
        image = Empty(fitted(svg.defaultSize()));
        QPainter painter(&image);
        svg.render(&painter);
    } else {
        QImageReader reader(file, QFileInfo(file).suffix().toLatin1());
        reader.setAutoDetectImageFormat(false); // detection would load every decoder
        // A picture is never made larger here: the renderer does that at no cost.
        const QSize size = fitted(reader.size());
        const bool isSmaller = size.width() < reader.size().width(), hasPalette = file.endsWith(".png");
        if (isSmaller && !hasPalette) reader.setScaledSize(size);
        image = reader.read();
        if (isSmaller && hasPalette) { // converted first: scaling would keep the palette's few colours
            image.convertTo(QImage::Format_ARGB32_Premultiplied);
            image = image.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        }
    }
    if (fit != Fit::Cover) return image;
    QRect middle({}, box.scaled(image.size(), Qt::KeepAspectRatio));
    middle.moveCenter(image.rect().center());
    return middle == image.rect() ? image : image.copy(middle);
}

// Turns the North's blue roofs, flags and coats into the South's red ones.
QImage RedForBlue(QImage image) {
    image.convertTo(QImage::Format_ARGB32);
    for (int y = 0; y < image.height(); ++y) {
        auto *line = reinterpret_cast<QRgb *>(image.scanLine(y));
        for (QRgb &pixel : std::span(line, static_cast<std::size_t>(image.width()))) {
            const int red = qRed(pixel), green = qGreen(pixel), blue = qBlue(pixel), alpha = qAlpha(pixel);
            if (blue <= red || blue < green || (alpha < 250 && blue < 64)) continue; // shadows are dark blue
            const double share = std::clamp(3. * (blue - red) / std::max(blue, 12) - 0.35, 0., 1.);
            const auto mix = [share](int old, double dyed) {
                return std::min(static_cast<int>(old * (1 - share) + dyed * share), 255);
            };
            pixel = qRgba(mix(red, blue * 1.16), mix(green, red * 0.7), mix(blue, red * 0.55), alpha);
        }
    }
    return image;
}

// Buildings and people of the player's own city, without the number at the end, and other pictures that show them.
bool IsOfOwnCity(QStringView name) {
    static const QSet<QStringView> names{
        u"0_avatar_",      u"castle_",           u"walls_",     u"watchtower_",      u"barracks_",      u"hall_of_war_",
        u"guard_",         u"soldier_",          u"flag_",      u"castleSkin",       u"city",           u"city_quests",
        u"instantUpgrade", u"kingdom_view_icon", u"map_home",   u"attackWon",        u"header_castle",  u"header_gate",
        u"header_victory", u"tutorial_hand",     u"fort-pack-", u"pack_builderPack", u"pack_shieldPack"};
    while (!name.isEmpty() && name.back().isDigit()) name.chop(1);
    return names.contains(name);
}
bool isSouthern = false;

// Cache key: all that a picture depends on, including the game's version and the source files.
template<class... Parts> QByteArray KeyOf(const Parts &...parts) {
    static const auto sources = [] {
        const QByteArray all =
            icons_sum + QByteArray(pictures_sum) + QByteArray(reinterpret_cast<const char *>(metals), sizeof metals);
        return quint32(crc32(0, reinterpret_cast<const Bytef *>(all.data()), uInt(all.size())));
    }();
    QByteArray key;
    QDataStream all(&key, QIODevice::WriteOnly);
    all << GameSwitcherSettings::Instance().ActiveGameData().Version << sources;
    (all << ... << parts);
    return key;
}

QImage Gray(const QImage &image) {
    QImage gray = image.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    for (int y = 0; y < gray.height(); ++y) {
        QRgb *line = reinterpret_cast<QRgb *>(gray.scanLine(y));
        for (int x = 0; x < gray.width(); ++x) {
            const int value = qGray(line[x]);
            line[x] = qRgba(value, value, value, qAlpha(line[x]));
        }
    }
    return gray;
}

Frame DrawFrame(QQuickWindow &window, const QString &name, qreal scale) {
    const QString file = assets + "pictures/frames/" + name + ".png";
    const PngHeader head(file);
    if (head.size.isEmpty()) {
        qWarning("Unknown frame \"%s\"", qUtf8Printable(name));
        return {nullptr, scale, {}, {}, {}};
    }
    // The file contains its measures as texts.
    const auto measures = [&](const char *key) {
        const QByteArrayList sides = head.texts[key].split(' ');
        return QMarginsF(sides.value(0).toInt(), sides.value(1).toInt(), sides.value(2).toInt(),
                         sides.value(3).toInt());
    };
    const QMarginsF edges = measures("edges"), shadow = measures("shadow");
    const QSizeF size = QSizeF(head.size) / head.texts["scale"].toDouble();
    const QRectF middle = QRectF({}, size).marginsRemoved(edges);
    const QSize pixels = (size * scale).toSize();
    const QByteArray key = KeyOf(file, pixels);
    QImage image = PictureCache::Find(key);
    if (image.isNull()) {
        image = QImage(file);
        image.convertTo(QImage::Format_ARGB32_Premultiplied); // scaling would keep the colours of a palette
        if (pixels != image.size()) image = image.scaled(pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        PictureCache::Add(key, image);
    }
    return {std::shared_ptr<QSGTexture>(window.createTextureFromImage(image, QQuickWindow::TextureCanUseAtlas)), scale,
            edges, shadow,
            QRectF(middle.x() / size.width(), middle.y() / size.height(), middle.width() / size.width(),
                   middle.height() / size.height())};
}

// All textures of one window. They belong to its render thread, which uses them while the main thread is blocked.
class Gallery : public QObject {
  public:
    explicit Gallery(QQuickWindow &window) : QObject(&window), window_(window), scale_(Scale(window)) {
        resized_.setSingleShot(true);
        resized_.setInterval(100);
        connect(&resized_, &QTimer::timeout, this, [this] {
            if (scale_ == Scale(window_)) return;
            scale_ = Scale(window_);
            Redraw(*window_.contentItem());
        });
        const auto resized = [this] { resized_.start(); };
        connect(&window, &QWindow::widthChanged, this, resized);
        connect(&window, &QWindow::heightChanged, this, resized);
        connect(&window, &QWindow::screenChanged, this, resized);
        covered_ = Device::CoveredEdges.Subscribe([this](const QMargins &) { resized_.start(); });
        connect(
            &window, &QQuickWindow::sceneGraphInvalidated, this,
            [this] {
                sprites_.clear();
                frames_.clear();
                newBytes_ = 0;
            },
            Qt::DirectConnection);
    }

    std::shared_ptr<QSGTexture> FindSprite(const Sprite &sprite) {
        if (sprite.name.isEmpty() || sprite.box.isEmpty()) return nullptr;
        if (const auto found = sprites_.constFind(sprite); found != sprites_.cend()) return *found;
        if (newBytes_ > 16'000'000) DropUnused();
        std::shared_ptr<QSGTexture> texture;
        const QByteArray key =
            KeyOf(sprite.name, sprite.box, int(sprite.fit), sprite.tint, sprite.gray, sprite.isSmall);
        QImage image = PictureCache::Find(key);
        if (image.isNull()) {
            image = Draw(sprite);
            PictureCache::Add(key, image);
        }
        if (!image.isNull()) {
            texture.reset(window_.createTextureFromImage(image, QQuickWindow::TextureCanUseAtlas));
            newBytes_ += image.sizeInBytes();
        }
        sprites_.insert(sprite, texture); // also null, so that the warning is logged once
        return texture;
    }

    Frame FindFrame(const QString &name) {
        const qreal scale = std::min(Scale(window_), 3.0);
        Frame &frame = frames_[name];
        if (frame.scale != scale) frame = DrawFrame(window_, name, scale);
        return frame;
    }

    static void Redraw(QQuickItem &item) {
        if (item.flags() & QQuickItem::ItemHasContents) item.update();
        for (QQuickItem *child : item.childItems()) Redraw(*child);
    }

  private:
    // Called after so many new bytes, whatever the total: the textures in use alone can exceed any limit, since closed
    // windows keep theirs. Then each new picture would drop the others, even those of a running animation.
    void DropUnused() {
        sprites_.removeIf([](const auto &entry) { return entry.value().use_count() == 1; });
        newBytes_ = 0;
    }

    QQuickWindow &window_;
    qreal scale_;
    QTimer resized_;
    Subscription covered_;
    QHash<Sprite, std::shared_ptr<QSGTexture>> sprites_;
    QHash<QString, Frame> frames_;
    qint64 newBytes_ = 0; // of the textures made since the last DropUnused
};

QHash<QQuickWindow *, Gallery *> galleries;

Gallery &FindGallery(QQuickWindow &window) {
    Gallery *&gallery = galleries[&window];
    if (!gallery) {
        gallery = new Gallery(window);
        QObject::connect(gallery, &QObject::destroyed, [&window] { galleries.remove(&window); });
    }
    return *gallery;
}

} // namespace

qreal StageScale(const QWindow &window) {
    const QSize free = QRect({}, window.size()).marginsRemoved(Device::CoveredEdges).size();
    return std::min(free.width() / 450.0, free.height() / 760.0);
}

qreal Scale(const QQuickWindow &window) {
    static const bool isWeak = !PerformanceManager::CanUseParticles();
    const qreal scale = window.effectiveDevicePixelRatio() * StageScale(window);
    return isWeak ? std::min(scale, std::max(1.0, scale / 2)) : scale;
}

QImage Draw(const Sprite &sprite) {
    const Drawing *drawing = FindDrawing(sprite.name);
    if (!drawing) {
        qWarning("Unknown sprite \"%s\"", qUtf8Printable(sprite.name));
        return {};
    }
    QImage image;
    if (sprite.tint)
        image = DrawIcon(drawing->file, sprite.box, {"", sprite.tint, sprite.tint, sprite.tint, 0});
    else if (!drawing->painting.isEmpty() && !sprite.isSmall)
        image = DrawPicture(drawing->painting, sprite.box, sprite.fit);
    else if (drawing->metal)
        image = DrawIcon(drawing->file, sprite.box, *drawing->metal);
    else
        image = DrawPicture(drawing->file, sprite.box, sprite.fit);
    if (drawing->isRed && !sprite.tint) image = RedForBlue(image);
    return sprite.gray ? Gray(image) : image;
}

std::shared_ptr<QSGTexture> FindSprite(QQuickWindow &window, Sprite sprite) {
    const int limit = qRound(18 * std::min(1.0, Scale(window))); // small phones show the same pictures as larger ones
    sprite.isSmall = std::min(sprite.box.width(), sprite.box.height()) < limit;
    if (isSouthern && IsOfOwnCity(sprite.name)) sprite.name += "_south";
    return FindGallery(window).FindSprite(sprite);
}
Frame FindFrame(QQuickWindow &window, const QString &name) { return FindGallery(window).FindFrame(name); }
void Watch(QQuickWindow &window) { FindGallery(window); }

void SetSide(PlayerSide side) {
    if (isSouthern == (side == PlayerSide::South)) return;
    isSouthern = !isSouthern;
    for (const QQuickWindow *window : galleries.keys()) Gallery::Redraw(*window->contentItem());
}

} // namespace Pictures
