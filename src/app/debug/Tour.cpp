#include "app/debug/Tour.h"
#include "app/GameWindow.h"
#include "app/NativeDialogView.h"
#include "city/scene/CityGuides.h"
#include "localization/Localization.h"
#include "map/MapCommands.h"
#include "platform/DeepLink.h"
#include "platform/Device.h"
#include "platform/QtInternals.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/intro/GameIntroManager.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/framework/ScreenManager.h"
#include <QDir>
#include <QGuiApplication>
#include <QMouseEvent>
#include <cstdio>

// Qt exports it for Qt Test, without a header.
Q_GUI_EXPORT void qt_handleMouseEvent(QWindow *window, const QPointF &place, const QPointF &onDisplay,
                                      Qt::MouseButtons held, Qt::MouseButton button, QEvent::Type type,
                                      Qt::KeyboardModifiers keys, int time);

Tour::Tour(GameWindow &window, const QString &folder, const QStringList &steps, Push push)
    : window_(window)
    , folder_(folder)
    , push_(std::move(push)) {
    QDir().mkpath(folder);
    routine_.Start(ITravel(steps));
}

void Tour::Save(const QString &name) {
    const QString path = QDir(folder_).absoluteFilePath(name + ".png");
    if (!window_.SavePicture(path)) throw std::runtime_error("Cannot write " + path.toStdString());
    std::printf("%s\n", qPrintable(path));
}

// true if a dialog or screen is waiting for the player.
static bool IsNoticeShown() {
    const StartSceneManager *scene = StartSceneManager::Instance();
    const auto *dialogs = Component::FindFirst<NativeDialogView>();
    return dialogs->_box.IsVisible() || scene->AccountOverlay.IsVisible() || scene->userBanned.IsVisible()
           || scene->_maintenanceScreen.IsVisible() || Component::FindFirst<GameIntroManager>();
}

// Events that are sent to the window directly would count as touches that a list passes on (TouchFilter.h).
void Tour::Touch(QWindow &window, QEvent::Type type, QPointF place) {
    const auto button = type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton;
    const auto held = type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton;
    const auto time = static_cast<int>(1000 * FrameLoop::Now()); // lists tell a drag from a long press by it
    qt_handleMouseEvent(&window, place, window.mapToGlobal(place), held, button, type, {}, time);
}

Routine<> Tour::IDrag(QPointF from, QPointF to) {
    constexpr int moves = 10;
    const auto touch = [this](QEvent::Type type, QPointF place) {
        Touch(window_, type, window_.Stage()->mapToScene(place));
    };
    touch(QEvent::MouseButtonPress, from);
    for (int i = 1; from != to && i <= moves; ++i) {
        co_await NextFrame();
        touch(QEvent::MouseMove, from + (to - from) * i / moves);
    }
    co_await Seconds(0.1); // a pause, so that the release doesn't count as a flick
    touch(QEvent::MouseButtonRelease, to);
}

static QPointF Place(const QString &text) {
    return {text.section(',', 0, 0).toDouble(), text.section(',', 1, 1).toDouble()};
}

// Finds the foremost visible control with the given text.
template<class Control>
static Control *Find(const QQuickItem &parent, const QString &text, const QString &(Control::*textOf)() const) {
    const QList<QQuickItem *> children = parent.childItems();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->isVisible()) continue;
        if (Control *found = Find(**child, text, textOf)) return found;
        auto *control = qobject_cast<Control *>(*child);
        if (control && (control->*textOf)() == text) return control;
    }
    return nullptr;
}

// Counts the items that have changed since the last frame and thus caused this one.
static void CountChanged(QQuickWindow &window, std::map<QString, int> &counts) {
    std::set<QString> changed;
    for (const QQuickItem *item : QtInternals::ChangedItems(window)) {
        const QQuickItem *owner = item; // the item or its nearest parent with a class of the game
        while (owner->parentItem() && QByteArray(owner->metaObject()->className()).startsWith("QQuick"))
            owner = owner->parentItem();
        changed.insert(QString("%1 in %2").arg(item->metaObject()->className(), owner->metaObject()->className()));
    }
    for (const QString &name : changed) ++counts[name];
}

Routine<> Tour::ICountFrames(double seconds) {
    int drawn = 0;
    std::map<QString, int> counts;
    const auto count = QObject::connect(
        &window_, &QQuickWindow::beforeSynchronizing, &window_,
        [&] {
            ++drawn;
            CountChanged(window_, counts);
        },
        Qt::DirectConnection);
    co_await Seconds(seconds);
    QObject::disconnect(count);
    std::printf("%.1f frames a second\n", drawn / seconds);
    std::vector<std::pair<int, QString>> most;
    for (const auto &[name, times] : counts) most.emplace_back(times, name);
    std::ranges::sort(most, std::greater());
    for (std::size_t i = 0; i < std::min<std::size_t>(most.size(), 8); ++i)
        std::printf("  %5.1f %s\n", most[i].first / seconds, qPrintable(most[i].second));
}

Routine<> Tour::IFilm(QString name, double seconds) {
    constexpr double pause = 0.1;
    const double start = FrameLoop::Now();
    for (int i = 0; i * pause < seconds; ++i) {
        co_await Seconds(start + i * pause - FrameLoop::Now());
        Save(QString("%1-%2").arg(name).arg(i, 3, 10, QChar('0')));
    }
}

Routine<> Tour::IStep(QString verb, QString rest) {
    if (!ScreenManager::HasInstance() && (verb == "open" || verb == "building" || verb == "go"))
        throw std::runtime_error("The city is not there yet: something at the start waits for the player.");
    if (verb == "wait") {
        co_await Seconds(rest.toDouble());
    } else if (verb == "tap" || verb == "drag") {
        co_await Until([] { return !GameIntroManager::Instance() || !GameIntroManager::Instance()->IsOpening(); });
        co_await IDrag(Place(rest.section(' ', 0, 0)), Place(rest.section(' ', -1)));
        co_await Seconds(0.7); // until whatever it opens is visible
    } else if (verb == "press") {
        const Button *button = Find(*window_.Stage(), rest, &Button::text);
        if (!button) throw std::runtime_error("There is no button \"" + rest.toStdString() + "\"");
        const QPointF place = button->mapToItem(window_.Stage(), button->boundingRect().center());
        co_await IDrag(place, place);
        co_await Seconds(0.7);
    } else if (verb == "write") {
        const QString placeholder = rest.section(": ", 0, 0);
        InputField *field = Find(*window_.Stage(), placeholder, &InputField::placeholder);
        if (!field) throw std::runtime_error("There is no field \"" + placeholder.toStdString() + "\"");
        field->setText(rest.section(": ", 1));
    } else if (verb == "link") {
        DeepLink::Activated(rest);
        co_await Seconds(1.5);
    } else if (verb == "away") {
        emit qGuiApp->applicationStateChanged(Qt::ApplicationSuspended);
        FrameLoop::Skip(rest.toDouble());
        emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    } else if (verb == "follow") {
        // Each scene has its own tutorial; after one has ended, the next may take a moment to appear.
        const auto canTap = [] {
            const auto *tutorial = TutorialManager::Instance();
            return tutorial && tutorial->CanTap();
        };
        const auto isOver = [] { return Game::GameLoaded && !GameTutorial::IsActive; };
        for (int taps = rest.toInt(); taps > 0; --taps) {
            co_await Until([=] { return canTap() || isOver(); });
            if (!canTap()) break;
            const auto *tutorial = TutorialManager::Instance();
            const QPointF place = tutorial->mapToItem(window_.Stage(), tutorial->Target().center());
            co_await IDrag(place, place);
            co_await Seconds(0.7);
        }
    } else if (verb == "go") {
        const QPoint place = Place(rest).toPoint();
        const QString kingdom = rest.section(',', 2);
        GameManager::GoToMapCoordinates({place.x(), place.y()},
                                        kingdom.isEmpty() ? Game::m_User->DisplayKingdomId() : kingdom.toInt());
        co_await Seconds(1.5);
    } else if (verb == "wheel") {
        const QPointF place = window_.Stage()->mapToScene(Place(rest.section(' ', 0, 0)));
        QWheelEvent event(place, window_.mapToGlobal(place), {}, {0, rest.section(' ', 1).toInt()}, {}, {},
                          Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(&window_, &event);
    } else if (verb == "language") {
        Localization::SetLanguage(rest);
        Localization::TextsChanged();
    } else if (verb == "size") {
        const QPoint size = Place(rest).toPoint();
        window_.resize(size.x(), size.y());
        co_await Seconds(0.2);
    } else if (verb == "notch") {
        const QPoint covered = (Place(rest) * window_.Stage()->scale()).toPoint();
        Device::CoveredEdges.Set({0, covered.x(), 0, covered.y()});
    } else if (verb == "open") {
        if (!ScreenAsset::All().contains(rest))
            throw std::runtime_error("There is no screen \"" + rest.toStdString() + "\"");
        ScreenManager::Instance()->OpenScreen(rest);
        co_await Seconds(0.7);
    } else if (verb == "building") {
        GameManager::OpenBuilding(rest.toInt());
        co_await Seconds(0.7);
    } else if (verb == "push") {
        push_(rest.section(' ', 0, 0), rest.section(' ', 1));
        co_await Seconds(0.7);
    } else if (verb == "film") {
        films_.Start(IFilm(rest.section(' ', 0, 0), rest.section(' ', 1).toDouble()));
    } else if (verb == "frames") {
        co_await ICountFrames(rest.toDouble());
    } else if (verb == "back") {
        QKeyEvent released(QEvent::KeyRelease, Qt::Key_Back, Qt::NoModifier);
        QCoreApplication::sendEvent(&window_, &released);
        co_await Seconds(0.4);
    } else if (verb == "picture") {
        Save(rest);
    } else {
        throw std::runtime_error("There is no step \"" + verb.toStdString() + "\"");
    }
}

Routine<> Tour::ITravel(QStringList steps) {
    try {
        co_await IPlay(steps);
        co_await Until([this] { return films_.IsIdle(); });
        QCoreApplication::quit();
    } catch (const std::exception &error) {
        qCritical().noquote() << error.what();
        QCoreApplication::exit(1);
    }
}

Routine<> Tour::IPlay(QStringList steps) {
    co_await Until([] { return Component::FindFirst<StartSceneManager>() != nullptr; });
    if (!steps.isEmpty()) {
        co_await Until([] { return Game::GameLoaded || IsNoticeShown(); });
        co_await Seconds(1);
        for (const QString &step : steps) co_await IStep(step.section(' ', 0, 0), step.section(' ', 1));
        co_return;
    }
    co_await Seconds(0.2);
    Save("1-splash");
    const StartSceneManager *scene = StartSceneManager::Instance();
    co_await Until([scene] { return scene->_progressSprite->fillAmount() > 0.2 || IsNoticeShown(); });
    Save("2-loading");
    co_await Until([] { return Game::GameLoaded || IsNoticeShown(); });
    co_await Seconds(1);
    Save(IsNoticeShown() ? "3-notice" : "3-main-screen");
}
