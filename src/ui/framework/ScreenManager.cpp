#include "ui/framework/ScreenManager.h"
#include "core/MetricsManager.h"
#include "ui/controls/Button.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/notices/UINotification.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>

static std::map<QString, QString> &Assets() {
    static std::map<QString, QString> assets;
    return assets;
}

ScreenAsset::ScreenAsset(const char *screenName, const char *qmlFile) {
    Assets()[screenName] = QString("qrc:/") + qmlFile;
}

const std::map<QString, QString> &ScreenAsset::All() { return Assets(); }

constexpr double stepLength = 0.1;

void ScreenManager::Awake() {
    dontDestroyOnLoad = false; // its place among what lies in front of the game is the scene's to say
    if (!BecomeInstance()) return;
    ServiceLocator::Instance().Register(this, true);
    screenQueue.reserve(50);
    if (overlay) {
        overlay->setParentItem(this);
        overlay->setOpacity(0);
        overlay->setVisible(false);
        // A tap beside a window closes it. A question waits for its answer.
        if (auto *beside = overlay->findChild<Button *>())
            connect(beside, &Button::clicked, this, [this] {
                const QQuickItem *close = Current ? Current->cancelSelection : nullptr;
                const auto *window = close ? qobject_cast<const Frame *>(close->parentItem()) : nullptr;
                if (window && window->frame() == "window") GoBack();
            });
    }
    for (QQuickItem *child : childItems())
        if (auto *screen = qobject_cast<BaseScreen *>(child)) {
            screen->Initialize(this, false);
            screensList[screen->objectName()] = screen;
        }
    WhileAlive(ActiveWindows.Subscribe([this](int count) {
        if (count == 0) HideOverlay();
    }));
    ShowDefault(false);
}

void ScreenManager::OnEnable() {
    if (screenQueueDirty) MarkDirty();
}

BaseScreen *ScreenManager::Registered(const QString &name, const char *operation) const {
    const auto found = screensList.find(name);
    if (found == screensList.end())
        throw std::out_of_range("ScreenManager: " + std::string(operation) + " failed. Screen with name '"
                                + name.toStdString() + "' does not exist.");
    return found->second;
}

void ScreenManager::Enqueue(BaseScreen *screen) {
    screen->BeginAnew();
    std::erase(screenQueue, screen); // where it was before, there is no more to come back to
    // Above its equals, below the layers above.
    const auto above = [](const BaseScreen *a, const BaseScreen *b) { return a->CompareTo(*b) < 0; };
    screenQueue.insert(std::upper_bound(screenQueue.begin(), screenQueue.end(), screen, above), screen);
}

BaseScreen *ScreenManager::ShowScreen(const QString &name, bool force) {
    return ShowScreen(Registered(name, "Show"), force);
}

BaseScreen *ScreenManager::ShowScreen(BaseScreen *screen, bool force) {
    if (!screen) throw std::out_of_range("ScreenManager: Show(BaseScreen) failed, screen is Null.");
    if (screen == Current) return Current;
    if (!force && (screenQueueDirty || (!screenQueue.empty() && screenQueue.back() == screen))) return screen;
    Enqueue(screen);
    if (!Current || Current->CompareTo(*screen) <= 0) {
        if (Current) Current->OnDeactivated(false, false);
        MarkDirty();
    }
    MetricsManager::LogScreen(screen->objectName());
    return screen;
}

void ScreenManager::Hide() {
    GetActiveWindows();
    if (!screenQueueDirty && Current && Current->IsTransitioning()) return;
    screenToKill = Current;
    MarkDirty();
}

void ScreenManager::Hide(BaseScreen *screen) {
    if (!screenQueueDirty && screen->IsTransitioning()) return;
    screen->OnDeactivated(true, screen != Current);
    if (screen == Current)
        screenToKill = screen;
    else
        std::erase(screenQueue, screen); // or it would open again when those above it have gone
    MarkDirty();
}

void ScreenManager::HideAll() {
    executeAfterHideAll_ = nullptr;
    HideOverlay();
    for (BaseScreen *screen : std::exchange(screenQueue, {})) {
        if (screen == Current) continue;
        screen->selectedObject = nullptr;
        screen->OnDeactivated(true, true);
    }
    screenToKill = Current;
    MarkDirty();
}

BaseScreen *ScreenManager::HideAndShow(const QString &name) {
    BaseScreen *screen = Registered(name, "HideAllAndShow");
    HideAndShow(screen);
    return screen;
}

void ScreenManager::HideAndShow(BaseScreen *screen) {
    screen->BeginAnew();
    Hide();
    screenToShowInTheEnd = screen;
    if (screenToKill == screen) screenToKill = nullptr;
}

BaseScreen *ScreenManager::HideAllAndShow(const QString &name) {
    return HideAllAndShow(Registered(name, "HideAllAndShow"));
}

BaseScreen *ScreenManager::HideAllAndShow(BaseScreen *screen) {
    HideAll();
    screen->BeginAnew();
    screenToShowInTheEnd = screen;
    if (screenToKill == screen) screenToKill = nullptr;
    return screen;
}

void ScreenManager::ShowDefault(bool force) {
    if (defaultScreen) ShowScreen(defaultScreen, force);
}

int ScreenManager::GetActiveWindows() {
    int count = 0;
    for (const QQuickItem *child : childItems()) count += child != overlay && child->isVisible();
    ActiveWindows.SetAndNotify(count);
    return count;
}

void ScreenManager::ShowOverlay() {
    if (!overlay) return;
    MoveToFront(overlay);
    Dim(1);
}

void ScreenManager::HideOverlay() {
    if (overlay) Dim(0);
}

void ScreenManager::Dim(double opacity) {
    overlay->setEnabled(opacity > 0);
    dimming_.StopAll();
    if (overlay->opacity() != opacity) dimming_.Start(IDim(opacity));
}

Routine<> ScreenManager::IDim(double opacity) {
    const double before = overlay->opacity();
    overlay->setVisible(true);
    co_await Tween(0.2, QEasingCurve::Linear,
                   [=, this](double t) { overlay->setOpacity(before + (opacity - before) * t); });
    overlay->setVisible(opacity > 0);
}

bool ScreenManager::IsScreenShown(const QString &name) const {
    const auto screen = screensList.find(name);
    return screen != screensList.end() && screen->second->IsShown();
}

bool ScreenManager::Exists(const QString &name) const {
    if (HasScreen(name) || ScreenAsset::All().contains(name)) return true;
    GameManager::ShowComingSoonNotification();
    return false;
}

BaseScreen *ScreenManager::Create(const QString &name) {
    const auto asset = ScreenAsset::All().find(name);
    QQmlComponent component(qmlEngine(this));
    if (asset != ScreenAsset::All().end()) component.loadUrl(QUrl(asset->second), QQmlComponent::PreferSynchronous);
    auto *screen = qobject_cast<BaseScreen *>(component.beginCreate(qmlContext(this)));
    if (!screen) {
        qWarning().noquote() << "Screen" << name << component.errorString();
        throw std::runtime_error("ScreenManager: LoadScreen failed. Resource '" + name.toStdString()
                                 + "' could not be loaded.");
    }
    screen->setObjectName(name);
    screen->setVisible(false); // awakes when it is shown
    screen->setParent(this);
    screen->setParentItem(this);
    screen->setSize(size());
    component.completeCreate();
    return screen;
}

Routine<BaseScreen *> ScreenManager::ILoadScreen(QString name, bool hideCurrent) {
    if (_loadingScreens[name])
        throw std::runtime_error("ScreenManager: LoadScreen failed. Screen '" + name.toStdString()
                                 + "' is already being loaded.");
    BaseScreen *screen = HasScreen(name) ? screensList[name] : nullptr;
    if (!screen) {
        _loadingScreens[name] = true;
        co_await NextFrame(); // the button that was tapped moves first
        _loadingScreens[name] = false;
        screen = Create(name);
        screen->Initialize(this, false);
        screensList[name] = screen;
    } else if (screen == Current) {
        co_return screen;
    }
    if (hideCurrent)
        HideAndShow(screen);
    else
        ShowScreen(screen, true);
    co_return screen;
}

BaseScreen *ScreenManager::ShowCopy(const QString &name) {
    if (!ScreenAsset::All().contains(name)) Registered(name, "Show");
    BaseScreen *copy = Create(name);
    copy->Initialize(this, true);
    copy->setObjectName(QString("%1 (%2)").arg(name).arg(copy->ID));
    return ShowScreen(copy, true);
}

// --- The step. Ten a second at most, and none while nothing is to change.

void ScreenManager::MarkDirty() {
    screenQueueDirty = true;
    if (step_.IsWaiting()) return;
    step_ = FrameLoop::After(lastStep_ + stepLength - FrameLoop::Now(), [this] { Step(); });
}

void ScreenManager::Step() {
    lastStep_ = FrameLoop::Now();
    Change();
    if (!touchMode && alwaysOnSelection) KeepSelection();
    if (screenQueueDirty) MarkDirty();
}

void ScreenManager::Change() {
    const auto forgetSelection = [this] {
        if (window() && window()->activeFocusItem() && !touchMode) window()->activeFocusItem()->setFocus(false);
    };
    if (screenToKill && screenToKill == Current) {
        BaseScreen *closed = Current;
        onScreenHide(closed);
        const auto last = std::find(screenQueue.rbegin(), screenQueue.rend(), closed);
        if (last != screenQueue.rend()) screenQueue.erase(std::next(last).base());
        forgetSelection();
        closed->selectedObject = nullptr;
        closed->OnDeactivated(true, true);
        if (closed->keepOnTopWhenHiding) screenToKeepOnTop = closed;
        screenToKill = nullptr;
        Current = nullptr;
    }
    if (screenToShowInTheEnd) {
        MetricsManager::LogScreen(screenToShowInTheEnd->objectName());
        std::erase(screenQueue, screenToShowInTheEnd);
        screenQueue.push_back(screenToShowInTheEnd);
        screenToShowInTheEnd = nullptr;
    }

    BaseScreen *top = screenQueue.empty() ? nullptr : screenQueue.back();
    if (Current != top) {
        BaseScreen *previous = Current;
        if (previous) {
            previous->selectedObject = window() ? window()->activeFocusItem() : nullptr;
            forgetSelection();
        }
        if (top && top->IsTransitioning()) {
            Current = nullptr;
            return; // still dirty: the next step tries again
        }
        Current = top ? top : defaultScreen;
        if (Current) {
            onScreenShow(Current);
            Current->OnActivated();
        }
        if (previous) previous->OnDeactivated(!Current || Current->hideCurrent, false);
        if (screenToKeepOnTop && screenToKeepOnTop->isVisible()) {
            MoveToFront(screenToKeepOnTop);
            screenToKeepOnTop = nullptr;
        }
    }
    screenQueueDirty = false;
    if (Current || !screenQueue.empty()) return;
    EventLayerHandler::OnCloseEngineUi();
    if (const auto action = TakeQueuedAction()) action();
}

void ScreenManager::KeepSelection() {
    if (!window() || !Current || Current->IsTransitioning()) return;
    QQuickItem *selected = window()->activeFocusItem();
    if (selected && selected->isVisible() && Current->isAncestorOf(selected))
        lastSelection = selected;
    else if (lastSelection && lastSelection->isVisible() && Current->isAncestorOf(lastSelection))
        lastSelection->forceActiveFocus(Qt::OtherFocusReason);
    else if (Current->defaultSelection && Current->defaultSelection->isVisible())
        (lastSelection = Current->defaultSelection)->forceActiveFocus(Qt::OtherFocusReason);
}

bool ScreenManager::GoBack() {
    if (Current && !Current->IsTransitioning()) Current->Cancel();
    return Current || screenQueueDirty;
}

#include "moc_ScreenManager.cpp"
