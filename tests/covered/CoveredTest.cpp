// Nothing covers, cuts off or pushes out anything else. The test opens every window in three sizes, scrolls through it,
// and compares all texts, icons and controls in the order in which they are painted. It does so in a tidy world and in
// one with unusual but possible data.
#include "GameScene.h"
#include "SubjectWindows.h"
#include "WindowTexts.h"
#include "app/GameWindow.h"
#include "events/EventTheme.h"
#include "platform/Device.h"
#include "platform/PurchasingService.h"
#include "platform/Scenes.h"
#include "practice/UntidyWorld.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/Slider.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/widgets/TabsControl.h"
#include <QAnimationDriver>
#include <QCoreApplication>
#include <private/qquickitem_p.h>
#include <private/qquickitemview_p.h>
#include <private/qquickrectangle_p.h>
#include <private/qquicktext_p_p.h>
#include <private/qquickwindow_p.h>

namespace {

QRectF OnStage(const QQuickItem &item, const QRectF &part) { return item.mapRectToItem(Scenes::Stage(), part); }
QRectF OnStage(const QQuickItem &item) { return OnStage(item, item.boundingRect()); }
QRectF StageRect() { return {{}, Scenes::Stage()->size()}; }
QRectF FreeRect() { return StageRect().marginsRemoved(Scenes::CoveredEdges); }

bool IsIn(const QQuickItem *item, const QQuickItem *parent) { return item == parent || parent->isAncestorOf(item); }

template<class Type> const Type *Around(const QQuickItem &item) { // the item itself, or the nearest parent of that type
    const QQuickItem *around = &item;
    while (around && !qobject_cast<const Type *>(around)) around = around->parentItem();
    return static_cast<const Type *>(around);
}

// A folded or empty item shows nothing. Notices, tooltips and falling snow go away by themselves.
bool IsHidden(const QQuickItem &item) {
    return !item.isVisible() || QtInternals::IsCulled(item) || item.opacity() < 0.1
           || (item.clip() && (item.width() < 2 || item.height() < 2)) || qobject_cast<const UINotification *>(&item)
           || qobject_cast<const UITooltip *>(&item) || QString(item.metaObject()->className()).startsWith("Snow");
}

bool IsControl(const QQuickItem &item) {
    return item.isEnabled() && item.acceptedMouseButtons() != Qt::NoButton
           && (qobject_cast<const Button *>(&item) || qobject_cast<const Slider *>(&item)
               || qobject_cast<const InputField *>(&item));
}

// The front item that takes a touch there, as Qt delivers it.
const QQuickItem *TouchedAt(const QQuickItem &item, const QPointF &at) {
    if (!item.isEnabled() || IsHidden(item)) return nullptr;
    const QPointF inside = item.mapFromItem(Scenes::Stage(), at);
    if (item.clip() && !item.contains(inside)) return nullptr;
    const auto children = QQuickItemPrivate::get(&item)->paintOrderChildItems();
    const auto findChild = [&](bool isInFront) -> const QQuickItem * {
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            if (((*child)->z() >= 0) == isInFront)
                if (const QQuickItem *found = TouchedAt(**child, at)) return found;
        return nullptr;
    };
    if (const QQuickItem *found = findChild(true)) return found;
    const bool takesTouches = item.acceptedMouseButtons() != Qt::NoButton && !qobject_cast<const QQuickText *>(&item);
    return takesTouches && item.contains(inside) ? &item : findChild(false);
}

// Whether the player sees that point of the item, can scroll to it, or never sees it.
enum Reach { Visible, Scrolls, Never };
Reach ReachOf(const QQuickItem &item, const QPointF &at) {
    constexpr double overhang = 9; // badges and tiles that stick out
    for (const QQuickItem *area = item.parentItem(); area != Scenes::Stage(); area = area->parentItem()) {
        const QPointF inside = area->mapFromItem(Scenes::Stage(), at);
        if (const auto *view = qobject_cast<const QQuickFlickable *>(area)) {
            if (view->boundingRect().adjusted(-overhang, -1, overhang, 1).contains(inside)) continue;
            if (qobject_cast<const QQuickItemView *>(view)) return Scrolls;
            const QRectF content(0, 0, std::max(view->contentWidth(), view->width()),
                                 std::max(view->contentHeight(), view->height()));
            const QPointF scrolled(view->contentX() - view->originX(), view->contentY() - view->originY());
            return content.adjusted(-overhang - view->leftMargin(), -2 - view->topMargin(),
                                    overhang + view->rightMargin(), 2 + view->bottomMargin())
                           .contains(inside + scrolled)
                       ? Scrolls
                       : Never;
        }
        if (area->clip() && !area->clipRect().adjusted(-1, -1, 1, 1).contains(inside))
            return area->property("expanded") == QVariant(false) ? Scrolls : Never;
    }
    return FreeRect().adjusted(-1, -1, 1, 1).contains(at) ? Visible : Never;
}

// Whether the player can scroll the item out from under its cover.
bool CanEscape(const QQuickItem &item, const QQuickItem &cover) {
    for (const QQuickItem *area = item.parentItem(); area != Scenes::Stage(); area = area->parentItem()) {
        const auto *view = qobject_cast<const QQuickFlickable *>(area);
        if (!view || IsIn(&cover, view->contentItem())) continue;
        if (view->contentHeight() <= view->height() + 2 && view->contentWidth() <= view->width() + 2) continue;
        const bool isAbove = OnStage(cover).center().y() < OnStage(*view).center().y();
        if (isAbove ? !view->isAtYBeginning() : !view->isAtYEnd()) return true;
    }
    return false;
}

// What an item paints.
struct Painted {
    enum Kind { Text, Icon, Surface };
    const QQuickItem *item;
    Kind kind;
    QRectF rect;               // on the stage, as all places here
    std::vector<QRectF> areas; // the lines of a text, or `rect`
    QRectF view;               // where it isn't clipped
    QImage mask = {};          // of a picture

    bool IsOpaque(const QPointF &at) const {
        if (mask.isNull()) return true;
        const QPointF inside = at - rect.topLeft();
        const QPoint pixel(static_cast<int>(inside.x() / rect.width() * mask.width()),
                           static_cast<int>(inside.y() / rect.height() * mask.height()));
        return mask.valid(pixel) && qAlpha(mask.pixel(pixel)) > 140;
    }
    bool Covers(const QPointF &at) const {
        return view.contains(at) && IsOpaque(at)
               && std::ranges::any_of(areas, [&](const QRectF &area) { return area.contains(at); });
    }
    double Step() const { return std::max(1.5, std::min(rect.width(), rect.height()) / 12); }
    std::vector<QPointF> Points() const { // a grid of those that it paints
        std::vector<QPointF> points;
        const double step = Step();
        for (const QRectF &area : areas)
            for (double y = area.top() + step / 2; y < area.bottom(); y += step)
                for (double x = area.left() + step / 2; x < area.right(); x += step)
                    if (IsOpaque({x, y})) points.push_back({x, y});
        return points;
    }
};

// Without the room above and below the letters.
std::vector<QRectF> LinesOf(const Label &label) {
    const QTextLayout &layout = QQuickTextPrivate::get(const_cast<Label *>(&label))->layout;
    const QRectF all = label.boundingRect();
    std::vector<QRectF> lines;
    QRectF natural;
    for (int i = 0; i < layout.lineCount(); ++i) {
        lines.push_back(layout.lineAt(i).naturalTextRect());
        natural |= lines.back();
    }
    if (natural.isEmpty()) return {OnStage(label, all)};
    const QPointF way(natural.width() <= all.width() + 1 ? all.left() - natural.left() : 0, all.top() - natural.top());
    for (QRectF &line : lines)
        line = OnStage(label, line.translated(way).adjusted(1, line.height() * 0.12, -1, -line.height() * 0.22));
    std::erase_if(lines, [](const QRectF &line) { return line.isEmpty(); });
    return lines;
}

const QImage &MaskOf(const Image &image) {
    static std::map<std::tuple<QString, int, int, int>, QImage> masks;
    const double most = image.width() > 120 ? 200 : 40;
    const QSizeF scaled = image.size().scaled(most, most, Qt::KeepAspectRatio);
    const QSize box = (scaled.width() < image.width() ? scaled : image.size()).toSize().expandedTo({2, 2});
    QImage &mask = masks[{image.sprite(), box.width(), box.height(), image.fit()}];
    if (mask.isNull())
        mask = Pictures::Draw(
            {image.sprite(), box, Pictures::Fit(image.fit()), image.tint().isValid() ? image.tint().rgba() : 0});
    return mask;
}

// Moving sprites, smoke and the names on the map belong to a landscape, where things may overlap.
bool IsScenery(const QQuickItem &item) {
    static const QStringList scenery{"MovingSprites", "Effect",        "CityScene",
                                     "CityView",      "KingdomPlaque", "KingdomView"};
    for (const QQuickItem *area = &item; area; area = area->parentItem()) {
        const QString type = area->metaObject()->className();
        if (std::ranges::any_of(scenery, [&](const QString &name) { return type.startsWith(name); })) return true;
    }
    return false;
}

// Looks for faults in what is visible now.
class Page {
  public:
    Page() { Collect(*Scenes::Stage(), FreeRect(), 1); }

    std::vector<std::string> FaultsIn(const QQuickItem &root) {
        for (std::size_t i = 0; i < painted_.size(); ++i)
            if (IsIn(painted_[i].item, &root) && !IsScenery(*painted_[i].item)) CheckPainted(i);
        CheckControls(root);
        return std::move(faults_);
    }

  private:
    // In the order of painting.
    void Collect(const QQuickItem &item, const QRectF &view, double opacity) {
        opacity *= item.opacity();
        if (opacity < 0.1 || IsHidden(item)) return;
        order_[&item] = order_.size();
        const QRectF inner = item.clip() ? view & OnStage(item, item.clipRect()) : view;
        const auto children = QQuickItemPrivate::get(&item)->paintOrderChildItems();
        for (const QQuickItem *child : children)
            if (child->z() < 0) Collect(*child, inner, opacity);
        const double turn = (item.mapToItem(Scenes::Stage(), {1, 0}) - item.mapToItem(Scenes::Stage(), {0, 0})).y();
        if (std::abs(turn) < 0.01) Add(item, view, opacity); // the place of a turned item would be too large
        for (const QQuickItem *child : children)
            if (child->z() >= 0) Collect(*child, inner, opacity);
    }
    void Add(const QQuickItem &item, const QRectF &view, double opacity) {
        const QRectF rect = OnStage(item);
        const auto surface = [&] { painted_.push_back({&item, Painted::Surface, rect, {rect}, view}); };
        if (const auto *label = qobject_cast<const Label *>(&item)) {
            if (!label->text().trimmed().isEmpty())
                painted_.push_back({&item, Painted::Text, rect, LinesOf(*label), view});
        } else if (const auto *image = qobject_cast<const Image *>(&item)) {
            if (image->sprite().isEmpty() || image->width() <= 2 || image->height() <= 2 || opacity <= 0.5) return;
            const QImage &mask = MaskOf(*image);
            if (mask.isNull()) return;
            QRectF drawn = item.boundingRect();
            if (image->fit() == Image::Inside) {
                drawn.setSize(QSizeF(mask.size()).scaled(image->size(), Qt::KeepAspectRatio));
                drawn.moveCenter(item.boundingRect().center());
            }
            const bool isIcon = image->fit() == Image::Inside && std::max(drawn.width(), drawn.height()) <= 120;
            drawn = OnStage(item, drawn);
            painted_.push_back({&item, isIcon ? Painted::Icon : Painted::Surface, drawn, {drawn}, view, mask});
        } else if (const auto *frame = qobject_cast<const Frame *>(&item)) {
            static const QStringList hollow{"", "picture", "hollow", "scroll", "divider"};
            if (!hollow.contains(frame->frame()) && opacity > 0.5) surface();
        } else if (const auto *plain = qobject_cast<const QQuickRectangle *>(&item)) {
            opacity *= plain->color().alphaF();
            if (opacity > 0.2 && rect.contains(StageRect().adjusted(2, 2, -2, -2))) {
                painted_.clear(); // a shade: what lies behind it may be covered
                front_ = order_[&item];
            } else if (opacity > 0.5 && plain->gradient().isUndefined()) {
                surface();
            }
        }
    }

    void CheckControls(const QQuickItem &item) {
        if (IsHidden(item)) return;
        const bool isInFront = order_.contains(&item) && order_.at(&item) > front_;
        if (isInFront && IsControl(item) && item.width() > 2 && item.height() > 2
            && item.height() < 0.7 * Scenes::Stage()->height()) {
            const QPointF middle = OnStage(item).center();
            const Reach reach = ReachOf(item, middle);
            if (reach == Never) faults_.push_back("nobody can reach " + NameOf(item));
            const QQuickItem *touched = reach == Visible ? TouchedAt(*Scenes::Stage(), middle) : &item;
            if (!touched || (!IsIn(touched, &item) && !IsIn(&item, touched) && !CanEscape(item, *touched)))
                faults_.push_back("a tap on " + NameOf(item) + " reaches " + (touched ? NameOf(*touched) : "nothing"));
        }
        for (const QQuickItem *child : item.childItems()) CheckControls(*child);
    }

    // Counts, ticks and locks lie on the picture of their tile.
    static bool IsMark(const QQuickItem &mark, const QQuickItem &picture) {
        const auto *tile = qobject_cast<const Image *>(&picture) ? Around<Button>(picture) : nullptr;
        return tile && tile->width() < 120 && IsIn(&mark, tile)
               && std::max(picture.width(), picture.height()) > 0.45 * std::min(tile->width(), tile->height());
    }
    // Between the text and what lies behind it is a background, such as that of a badge.
    bool HasGround(const QQuickItem &text, const QQuickItem &behind) const {
        for (const QQuickItem *area = text.parentItem(); area && !IsIn(&behind, area); area = area->parentItem())
            if (const auto *frame = qobject_cast<const Frame *>(area);
                frame && !frame->frame().isEmpty() && order_.at(area) > order_.at(&behind))
                return true;
        return false;
    }
    // A heading stays while its table scrolls below a copy of it.
    bool IsCopied(const Painted &text, const QQuickItem &cover) const {
        return text.kind == Painted::Text && std::ranges::any_of(painted_, [&](const Painted &other) {
                   return other.kind == Painted::Text && other.item != text.item && IsIn(other.item, cover.parentItem())
                          && !IsIn(text.item, cover.parentItem()) && other.rect.intersects(text.rect)
                          && static_cast<const Label *>(other.item)->text()
                                 == static_cast<const Label *>(text.item)->text();
               });
    }
    // The card or button that holds it, unless that is a badge or scrolls.
    static const Frame *CardOf(const QQuickItem &item) {
        for (const QQuickItem *area = item.parentItem(); area && !qobject_cast<const QQuickFlickable *>(area);
             area = area->parentItem()) {
            const auto *frame = qobject_cast<const Frame *>(area);
            if (!frame || frame->frame().isEmpty() || qobject_cast<const ProgressBar *>(frame)) continue;
            return QStringList{"badge", "hint", "count"}.contains(frame->frame()) ? nullptr : frame;
        }
        return nullptr;
    }

    // Whether what is painted later hides the other from players, wherever it lies on it.
    bool Hides(const Painted &cover, const Painted &one, bool isSolid) const {
        if (IsIn(cover.item, one.item) || IsMark(*cover.item, *one.item)) return false;
        const auto areaOf = [](const Painted &thing) { return thing.rect.width() * thing.rect.height(); };
        if (isSolid
            && (cover.kind != Painted::Surface || IsIn(one.item, cover.item) || areaOf(cover) < 0.4 * areaOf(one)))
            return false; // its own texts and marks
        return !CanEscape(*one.item, *cover.item);
    }
    // Whether the text must not lie on what is painted before it.
    bool MustAvoid(const Painted &text, const Painted &other) const {
        const bool isSmallControl =
            other.kind == Painted::Surface && IsControl(*other.item) && other.rect.width() < 130;
        if (text.kind != Painted::Text || (other.kind != Painted::Icon && !isSmallControl)) return false;
        const QQuickItem *button = Around<Button>(*other.item);
        return !IsIn(text.item, button ? button : other.item->parentItem()) && !HasGround(*text.item, *other.item)
               && !CanEscape(*text.item, *other.item);
    }

    // Other things that share points with one: how many, and which has the most.
    struct Overlap {
        std::vector<const Painted *> others;
        std::map<const Painted *, double> points = {};

        void Count(const QPointF &at) {
            const auto found = std::ranges::find_if(others, [&](const Painted *other) { return other->Covers(at); });
            if (found != others.end()) ++points[*found];
        }
        double Sum() const {
            double sum = 0;
            for (const auto &[other, count] : points) sum += count;
            return sum;
        }
        const QQuickItem &Most() const {
            return *std::ranges::max_element(points, {}, [](const auto &part) { return part.second; })->first->item;
        }
    };

    // Which part of it is cut off, covered, or elsewhere than it belongs?
    void CheckPainted(std::size_t index) {
        const Painted &one = painted_[index];
        const auto *frame = qobject_cast<const Frame *>(one.item);
        const bool isSmallControl = frame && IsControl(*frame) && frame->width() <= 150;
        const bool isSolid = one.kind == Painted::Surface && frame && (frame->frame() == "ribbon" || isSmallControl);
        if (one.kind == Painted::Surface && !isSolid) return;
        Overlap covers, below;
        for (std::size_t i = 0; i < painted_.size(); ++i) {
            const Painted &other = painted_[i];
            if (!other.rect.intersects(one.rect)) continue;
            if (i > index && Hides(other, one, isSolid)) covers.others.push_back(&other);
            if (i < index && MustAvoid(one, other)) below.others.push_back(&other);
        }
        const Frame *card = CardOf(*one.item);
        const QRectF room = card ? OnStage(*card) : QRectF();
        double unseen = 0, outside = 0;
        const std::vector<QPointF> points = one.Points();
        for (const QPointF &at : points) {
            const Reach reach = one.view.contains(at) ? Visible : ReachOf(*one.item, at);
            unseen += reach == Never;
            if (reach != Visible) continue;
            outside += card && !room.adjusted(-5, -5, 5, 5).contains(at);
            covers.Count(at);
            below.Count(at);
        }
        const double mayMiss = static_cast<double>(points.size())
                               * (one.kind == Painted::Text ? 0.08
                                  : isSolid                 ? 0.15
                                                            : 0.45);
        const auto tell = [&](const std::string &fault) {
            faults_.push_back(NameOf(*one.item) + ' ' + Shown(*one.item) + fault);
        };
        const QRectF line = one.areas.size() == 1 ? one.areas[0] : QRectF();
        const bool isTooWide = one.kind == Painted::Text && room.contains(line.center())
                               && (line.left() < room.left() - 1 || line.right() > room.right() + 1)
                               && ReachOf(*one.item, line.center()) == Visible;
        constexpr double few = 12; // square units
        if (!isSolid && unseen > mayMiss) tell(" is cut off");
        if (!isSolid && (outside > mayMiss || isTooWide)) tell(" leaves " + NameOf(*card));
        if (below.Sum() * one.Step() * one.Step() > few) tell(" runs over " + NameOf(below.Most()));
        if (covers.Sum() > mayMiss && !IsCopied(one, covers.Most())) tell(" is covered by " + NameOf(covers.Most()));
    }
    static std::string Shown(const QQuickItem &item) {
        const auto *label = qobject_cast<const Label *>(&item);
        const auto *image = qobject_cast<const Image *>(&item);
        return label ? "\"" + label->text().toStdString() + "\"" : image ? image->sprite().toStdString() : "";
    }

    std::vector<Painted> painted_;
    std::map<const QQuickItem *, std::size_t> order_;
    std::size_t front_ = 0; // place in this order of the last shade
    std::vector<std::string> faults_;
};

// Lets Qt's animations follow the test's clock.
struct Animations : QAnimationDriver {
    Animations() { install(); }
    ~Animations() override { uninstall(); }
    qint64 elapsed() const override { return milliseconds; }
    void Advance(double seconds) {
        milliseconds += static_cast<qint64>(seconds * 1000);
        if (isRunning()) advance();
    }
    qint64 milliseconds = 0;
};

struct Display {
    QSize size;
    QMargins covered; // by a notch and the system's bars
};

struct CoveredTest : GameScene, testing::WithParamInterface<std::tuple<Display, EventTheme>> {
    void Settle(double seconds = 0.06) { // layouts take several steps
        for (int step = 0; step < 3; ++step) {
            time.Advance(seconds / 3);
            animations.Advance(seconds / 3);
            QQuickWindowPrivate::get(&window)->polishItems();
            QCoreApplication::processEvents();
        }
    }

    // A long amount hides the lower half of the lock, which is enough to know it.
    static constexpr std::string_view accepted = "locked_building_indicator is covered by ItemTile/Frame";

    void Look(const QQuickItem &root, const std::string &place) {
        for (const std::string &fault : Page().FaultsIn(root))
            if (!fault.ends_with(accepted) && known_.insert(fault).second) ADD_FAILURE() << place << ": " << fault;
    }
    void CheckPages(QQuickItem &root, const std::string &place) {
        Look(root, place);
        std::vector<QPointer<QQuickFlickable>> views;
        for (QQuickFlickable *view : AllIn<QQuickFlickable>(root)) views.push_back(view);
        for (const auto &view : views) {
            constexpr int most = 6; // pages of a long list
            const double start = view ? view->contentY() : 0;
            for (int i = 1; i <= most && view && view->height() >= 20; ++i) {
                const double page = view->height() * 0.8, end = view->contentHeight() - view->height();
                if (page * (i - 1) >= end - 2) break;
                view->setContentY(view->originY() + std::min(page * i, end));
                Settle();
                if (view) Look(*view, place);
            }
            if (view) view->setContentY(start);
        }
    }
    // Checks what has opened, with all its tabs, and closes it.
    void CheckWindow(const std::string &name) {
        Settle(0.7);
        while (BaseScreen *screen = ScreenManager::Instance()->Current) {
            const std::vector<TabsControl *> found = AllIn<TabsControl>(*screen);
            const QPointer<TabsControl> tabs = found.empty() ? nullptr : found.front();
            for (int tab = 0; tab == 0 || (tabs && tab < tabs->tabs().size()); ++tab) {
                if (tab > 0) tabs->choose(tab), Settle(0.7);
                if (screen != ScreenManager::Instance()->Current) break;
                CheckPages(*screen, name + (tab ? ", tab " + std::to_string(tab) : ""));
            }
            ScreenManager::Instance()->Hide();
            Settle(0.7);
        }
    }

    ~CoveredTest() override { Device::CoveredEdges.Set({}); }

    Animations animations;
    GameWindow window;

  private:
    std::set<std::string> known_; // rows of a list have the same fault
};

TEST_P(CoveredTest, EverythingCanBeSeenAndTapped) {
    const auto &[display, season] = GetParam();
    const bool isUntidy = season != EventTheme::Generic;
    window.resize(display.size);
    Device::CoveredEdges.Set(display.covered);
    if (isUntidy) practice::MakeUntidy(server, static_cast<int>(season));
    std::vector<IAPProduct> products;
    const Subscription prices =
        PurchasingService::ProductsLoaded.Subscribe([&](const auto &loaded) { products = loaded; });
    EnterGame();
    if (isUntidy) { // a currency with many digits
        std::vector<IAPProduct> dear = products;
        for (IAPProduct &product : dear) product.price = "IDR 1.499.000,00";
        PurchasingService::ProductsLoaded(dear);
    }
    Settle(5);
    CheckPages(*Scenes::Stage(), "city");
    GameManager::OpenKingdomView();
    Settle(3);
    CheckPages(*Scenes::Stage(), "map");
    std::vector<NamedWindow> windows = AllSubjectWindows(server);
    for (const auto &[name, asset] : ScreenAsset::All())
        if (asset.opening == ScreenAsset::ByName && name != "Widgets"
            && name != "Battle Pass Modal") // empty without its door
            windows.push_back({name, [name] { ScreenManager::Instance()->OpenScreen(name); }});
    for (const auto &[name, open] : windows) {
        open();
        CheckWindow(name.toStdString());
    }
    EXPECT_THAT(Warnings(), testing::Each("All NTP servers failed.")) << "what can't be created covers nothing";
}

// A tidy world, and untidy ones in several seasons.
constexpr Display small{{450, 800}, {}}, tall{{450, 975}, {0, 40, 0, 24}}, tablet{{600, 800}, {0, 24, 0, 48}};
INSTANTIATE_TEST_SUITE_P(Sizes, CoveredTest,
                         testing::Values(std::tuple(small, EventTheme::Generic), std::tuple(tall, EventTheme::Generic),
                                         std::tuple(tablet, EventTheme::Generic),
                                         std::tuple(small, EventTheme::Christmas),
                                         std::tuple(tall, EventTheme::Halloween),
                                         std::tuple(tablet, EventTheme::easter)));

} // namespace
