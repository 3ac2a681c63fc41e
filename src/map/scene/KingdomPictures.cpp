#include "map/scene/KingdomPictures.h"
#include "platform/PngHeader.h"
#include "ui/controls/Pictures.h"
#include <QFile>
#include <QHash>
#include <QPainter>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QSGTexture>
#include <QTextStream>
#include <cstring>
#include <map>

namespace KingdomPictures {

namespace {

const QString folder = ":/assets/pictures/map/";
constexpr int side = 2048, gap = 2; // the sheet size that every phone supports; space between pictures

enum class Where { Everywhere, HereAndThere, OtherKingdoms }; // each has separate sheets
// Rare pictures are loaded only when they come into view, so their sheets are smaller.
constexpr int HighestSheet(Where where) { return where == Where::Everywhere ? side : side / 4; }

struct Entry {
    QString name;
    QRect place;
    Where where;
};

// The lava repeats itself like the green land. In its sheet it continues beyond each side by lavaEdge, and on the right
// by another half piece, for tiles that begin there.
constexpr QSize lavaSize(960, 720), lavaPiece(320, 80); // piece: as wide as a tile, half as high
constexpr int lavaColumns = 6, lavaRows = 9, lavaEdge = 8;

struct Page {
    std::vector<Entry> entries;
    int height = 0;
    QImage image;           // until the texture is created
    int cleared = 0;        // number of its lines that are cleared
    std::size_t loaded = 0; // number of entries that are drawn in the image

    bool LoadNext();
};

struct Collection {
    QHash<QString, Picture> pictures;
    std::vector<Page> sheets;
    Collection();
};

// Packs the pictures row by row, the tallest first.
Collection::Collection() {
    QFile file(folder + "places.txt");
    if (!file.open(QIODevice::ReadOnly)) qFatal("The table of the kingdom's pictures is missing");
    std::vector<Entry> entries;
    while (!file.atEnd()) {
        QTextStream line(file.readLine());
        QString name;
        qreal x = 0, y = 0, scale = 1;
        line >> name >> x >> y >> scale;
        if (name.isEmpty() || name == "#") continue;
        const QSize size = PngHeader(folder + name + ".png").size;
        const QRectF place(QPointF(x, y) / scale, QSizeF(size) / scale);
        pictures[name].place = place;
        static const QStringList special{"map_lava", "map_border", "map_swamp", "super", "miniSuper", "ava"},
            rare{"map_resource", "map_landmark", "map_monument_christmas", "miniWonder"};
        const bool isCastle = name.startsWith("map_castle"), isSkin = isCastle && !name.back().isDigit();
        const auto begins = [&name](const QString &kind) { return name.startsWith(kind); };
        const QString monster = name.section('_', 0, 1); // monsters and their forts may have a seasonal variant
        static const QStringList feasting{"map_ogre", "map_wraith", "map_dragon", "map_fort"};
        const bool isDressed = name != monster && !name.endsWith("_moves") && feasting.contains(monster);
        const Where where = std::ranges::any_of(special, begins) || name.contains("_super") ? Where::OtherKingdoms
                            : isSkin || isDressed || std::ranges::any_of(rare, begins)      ? Where::HereAndThere
                                                                                            : Where::Everywhere;
        entries.push_back({name, {{}, size}, where});
        const auto addRed = [&](const QString &red, Where area) {
            pictures[red].place = place;
            entries.push_back({red, {{}, size}, area});
        };
        if (isCastle) addRed(name + "KVK", Where::OtherKingdoms);
        if (isCastle && !isSkin) addRed(name + "_south", where);
    }
    entries.push_back(
        {"lava", {{}, lavaSize + QSize(lavaPiece.width() / 2 + 2 * lavaEdge, 2 * lavaEdge)}, Where::OtherKingdoms});
    std::stable_sort(entries.begin(), entries.end(), [](const Entry &a, const Entry &b) {
        return std::pair(a.where, -a.place.height()) < std::pair(b.where, -b.place.height());
    });
    QPoint at;
    int row = 0;
    for (Entry &entry : entries) {
        const QSize size = entry.place.size() + QSize(gap, gap);
        if (at.x() + size.width() > side) at = {0, at.y() + std::exchange(row, 0)};
        if (sheets.empty() || at.y() + size.height() > HighestSheet(entry.where)
            || sheets.back().entries.front().where != entry.where) {
            sheets.emplace_back();
            at = {}, row = 0;
        }
        entry.place.moveTopLeft(at);
        at.rx() += size.width();
        row = std::max(row, size.height());
        sheets.back().height = at.y() + row;
        pictures[entry.name].source = entry.place;
        pictures[entry.name].sheet = static_cast<int>(sheets.size()) - 1;
        sheets.back().entries.push_back(entry);
    }
}

bool Page::LoadNext() {
    if (image.isNull()) {
        image = QImage(side, height, QImage::Format_ARGB32_Premultiplied);
        cleared = 0;
        loaded = 0;
    }
    if (cleared < height) { // a part at a time: clearing up to 17 MB at once held up a frame
        const int lines = std::min(height - cleared, 256);
        std::memset(image.scanLine(cleared), 0, static_cast<std::size_t>(lines * image.bytesPerLine()));
        cleared += lines;
        return true;
    }
    if (loaded == entries.size()) return false;
    const Entry &entry = entries[loaded++];
    if (entry.name == "lava") {
        QPainter painter(&image);
        painter.setBrushOrigin(entry.place.topLeft() + QPoint(lavaEdge, lavaEdge));
        painter.fillRect(entry.place, QBrush(QImage(folder + "lava.jpg")));
        return true;
    }
    QPainter(&image).drawImage(entry.place.topLeft(), Pictures::Draw({entry.name, entry.place.size()}));
    return true;
}

Collection &All() {
    static Collection all;
    return all;
}

// The textures of one window. They belong to its render thread, so none of them may be a child of the window.
struct Sheets {
    std::vector<std::shared_ptr<QSGTexture>> textures{All().sheets.size()};
    std::shared_ptr<QSGTexture> land;
};
Sheets &SheetsOf(QQuickWindow &window) {
    static std::map<QQuickWindow *, Sheets> all;
    const auto [found, isNew] = all.try_emplace(&window);
    if (isNew) {
        QObject::connect(&window, &QQuickWindow::sceneGraphInvalidated, [sheets = &found->second] { *sheets = {}; });
        QObject::connect(&window, &QObject::destroyed, [&window] { all.erase(&window); });
    }
    return found->second;
}

std::shared_ptr<QSGTexture> Texture(QQuickWindow &window, const QImage &image) {
    // Mipmaps, because zooming out shrinks the pictures.
    return std::shared_ptr<QSGTexture>(window.createTextureFromImage(image, QQuickWindow::TextureHasMipmaps));
}

} // namespace

Picture Picture::Cell(int column, int row, int rows) const {
    const QSizeF cell(source.width() / 4, source.height() / rows);
    const QPointF corner = source.topLeft() + QPointF(column * cell.width(), row * cell.height());
    return {{place.topLeft(), QSizeF(place.width() / 4, place.height() / rows)}, {corner, cell}, sheet};
}

QString KnownName(const QString &name) {
    const auto &pictures = All().pictures;
    for (QString known = name; !known.isEmpty(); known = known.section('_', 0, -2))
        if (pictures.contains(known)) return known;
    return {};
}

const Picture *Find(const QString &name) {
    const auto &pictures = All().pictures;
    const auto found = pictures.constFind(KnownName(name));
    return found == pictures.cend() ? nullptr : &*found;
}

const Picture *FindMoving(const QString &name) {
    const auto &pictures = All().pictures;
    const auto found = pictures.constFind(KnownName(name) + "_moves");
    return found == pictures.cend() ? nullptr : &*found;
}

const Picture *Lava(GridPosition tile) {
    static const auto pieces = [] {
        const Picture &whole = All().pictures["lava"];
        std::array<Picture, lavaColumns * lavaRows> all;
        for (int i = 0; i < lavaColumns * lavaRows; ++i) {
            const QPoint at(i % lavaColumns * lavaPiece.width() / 2, i / lavaColumns * lavaPiece.height());
            all[static_cast<std::size_t>(i)] = {{-192, -48, 384.5, 96.5},
                                                {whole.source.topLeft() + at + QPoint(lavaEdge, lavaEdge), lavaPiece},
                                                whole.sheet};
        }
        return all;
    }();
    const auto part = [](int value, int parts) { return (value % parts + parts) % parts; };
    return &pieces[static_cast<std::size_t>(part(tile.x, lavaColumns) + lavaColumns * part(-tile.y, lavaRows))];
}

std::shared_ptr<QSGTexture> Sheet(QQuickWindow &window, int index) {
    std::shared_ptr<QSGTexture> &texture = SheetsOf(window).textures[static_cast<std::size_t>(index)];
    if (texture) return texture;
    auto &sheet = All().sheets[static_cast<std::size_t>(index)];
    while (sheet.LoadNext()) {
    }
    texture = Texture(window, std::exchange(sheet.image, {}));
    return texture;
}

std::shared_ptr<QSGTexture> Land(QQuickWindow &window) {
    std::shared_ptr<QSGTexture> &texture = SheetsOf(window).land;
    if (!texture) texture = Texture(window, QImage(folder + "land.jpg"));
    return texture;
}

namespace {

// A tiny item behind everything else that shows the textures, to upload each to the GPU with the next frame.
class TextureUploader : public QQuickItem {
  public:
    explicit TextureUploader(const QQuickWindow &window) {
        setFlag(ItemHasContents);
        setSize({1, 1});
        setPosition({window.width() / 2., window.height() / 2.});
        setZ(-1);
        setParentItem(window.contentItem());
    }
    void Upload(int sheets) {
        sheets_ = sheets;
        update();
    }

  protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override {
        delete old;
        auto *node = new QSGNode;
        const auto show = [this, node](const std::shared_ptr<QSGTexture> &texture) {
            node->appendChildNode(NodeFor(*window(), *texture, boundingRect(), boundingRect()));
        };
        show(Land(*window()));
        for (int sheet = 0; sheet < sheets_; ++sheet) show(Sheet(*window(), sheet));
        return node;
    }

  private:
    int sheets_ = 0;
};

} // namespace

Routine<> ILoadAhead(QQuickWindow &window) {
    TextureUploader uploader(window);
    std::vector<Page> &sheets = All().sheets;
    for (std::size_t i = 0; i < sheets.size() && sheets[i].entries.front().where == Where::Everywhere; ++i) {
        while (uploader.window() && !SheetsOf(window).textures[i] && sheets[i].LoadNext()) co_await Seconds(0.05);
        uploader.Upload(static_cast<int>(i) + 1);
    }
    co_await Seconds(0.1); // until the last one is uploaded
}

QSGImageNode *NodeFor(QQuickWindow &window, QSGTexture &texture, QRectF place, QRectF source) {
    QSGImageNode *node = window.createImageNode();
    node->setTexture(&texture);
    node->setFiltering(QSGTexture::Linear);
    node->setMipmapFiltering(QSGTexture::Linear);
    node->setRect(place);
    node->setSourceRect(source);
    return node;
}

} // namespace KingdomPictures
