#include "ui/framework/ScreenManager.h"
#include "core/MetricsManager.h"
#include "localization/Localization.h"
#include "platform/SceneItems.h"
#include "ui/controls/Button.h"
#include "ui/controls/Taps.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UINotification.h"
#include <QQuickWindow>

static std::map<QString, ScreenAsset> &Assets() {
    static std::map<QString, ScreenAsset> assets;
    return assets;
}

ScreenAsset::ScreenAsset(const char *screenName, const char *qmlFile, Opening opening)
    : qmlFile(qmlFile)
    , opening(opening) {
    Assets().emplace(screenName, *this);
}

const std::map<QString, ScreenAsset> &ScreenAsset::All() { return Assets(); }

constexpr double stepLength = 0.1;

void ScreenManager::Awake() {
    dontDestroyOnLoad = false; // true would put it in front of the notices
    if (!BecomeInstance()) return;
    ServiceLocator::Instance().Register(this, true);
    if (window()) window()->installEventFilter(this);
    screenQueue.reserve(50);
    aside_.setParent(this); // owned, but not a visual child
    if (overlay) {
        overlay->setParentItem(this);
        overlay->setOpacity(0);
        overlay->setVisible(false);
        // A tap beside a window closes it, but not a swipe that began there, or the hand that holds the phone. A pop-up
        // waits for an answer.
        if (auto *beside = overlay->findChild<Button *>())
            beside->SetButtonActions([this] {
                if (fingers_.IsSwipe() || fingers_.IsGrip()) return;
                if (Current && Current->cancelSelection && Current->layerPriority < Popup) GoBack();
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
    for (auto *event : {&UIWindow::OpenWindow, &UIWindow::CloseWindow}) WhileAlive(event->Subscribe(Taps::OnScreen));
    // Existing screens have texts in the old language: they are deleted now, or when they close.
    WhileAlive(Localization::TextsChanged.Subscribe([this] {
        std::erase_if(screensList, [](const auto &made) {
            const auto &[name, screen] = made;
            if (!ScreenAsset::All().contains(name)) return false;
            return screen->isDuplicate = screen->canBeDestroyed = true;
        });
        DeleteClosedCopies();
    }));
    ShowDefault(false);
}

BaseScreen *ScreenManager::Registered(const QString &name, const char *operation) const {
    const auto found = screensList.find(name);
    if (found == screensList.end())
        throw std::out_of_range("ScreenManager: " + std::string(operation) + " failed. Screen with name '"
                                + name.toStdString() + "' does not exist.");
    return found->second;
}

BaseScreen *ScreenManager::ShowScreen(const QString &name, bool force) {
    return ShowScreen(Registered(name, "Show"), force);
}

BaseScreen *ScreenManager::ShowScreen(BaseScreen *screen, bool force) {
    if (!screen) throw std::out_of_range("ScreenManager: Show(BaseScreen) failed, screen is Null.");
    const bool isLast = !screenQueue.empty() && screenQueue.back() == screen;
    if (isLast && screen == Current) return screen;
    if (!force && (isLast || step_.IsWaiting())) return screen;
    Prepare(screen);
    // Above screens of its own layer, below the higher layers.
    const auto above = [](const BaseScreen *a, const BaseScreen *b) { return a->CompareTo(*b) < 0; };
    screenQueue.insert(std::upper_bound(screenQueue.begin(), screenQueue.end(), screen, above), screen);
    if (screenQueue.back() != Current) ScheduleStep();
    MetricsManager::LogScreen(screen->objectName());
    return screen;
}

void ScreenManager::Prepare(BaseScreen *screen) {
    if (screen->IsShown()) screen->OnDeactivated(false); // it closes before it opens again
    screen->PrepareToOpen();
    std::erase(screenQueue, screen); // it leaves its previous place
}

void ScreenManager::PutOnTop(BaseScreen *screen) {
    if (!screenQueue.empty() && screenQueue.back() == screen) return;
    Prepare(screen);
    screenQueue.push_back(screen);
    MetricsManager::LogScreen(screen->objectName());
    ScheduleStep();
}

void ScreenManager::Hide() {
    GetActiveWindows();
    if (Current && (step_.IsWaiting() || !Current->IsTransitioning())) Hide(Current);
}

void ScreenManager::Hide(BaseScreen *screen) {
    std::erase(screenQueue, screen);
    screen->OnDeactivated(screen != Current);
    ScheduleStep();
}

void ScreenManager::HideAll() {
    if (!Current && screenQueue.empty()) return; // else no button would take a tap for a moment (Taps.h)
    HideOverlay();
    for (BaseScreen *screen : std::exchange(screenQueue, {})) {
        if (screen == Current) continue;
        screen->selectedObject = nullptr;
        screen->OnDeactivated(true);
    }
    ScheduleStep();
}

BaseScreen *ScreenManager::HideAndShow(const QString &name) {
    BaseScreen *screen = Registered(name, "HideAllAndShow");
    HideAndShow(screen);
    return screen;
}

void ScreenManager::HideAndShow(BaseScreen *screen) {
    if (!screenQueue.empty() && screenQueue.back() != screen) Hide(screenQueue.back());
    PutOnTop(screen);
}

BaseScreen *ScreenManager::HideAllAndShow(const QString &name) {
    return HideAllAndShow(Registered(name, "HideAllAndShow"));
}

BaseScreen *ScreenManager::HideAllAndShow(BaseScreen *screen) {
    HideAll();
    PutOnTop(screen);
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

void ScreenManager::OpenScreen(const QString &name) {
    const auto asset = ScreenAsset::All().find(name);
    if (asset != ScreenAsset::All().end() && asset->second.opening == ScreenAsset::WithSubject)
        throw std::invalid_argument("The screen \"" + name.toStdString()
                                    + "\" doesn't open by name: it needs the object that it shows.");
    OpenScreen<BaseScreen>(name, {});
}

BaseScreen *ScreenManager::Create(const QString &name) {
    const auto asset = ScreenAsset::All().find(name);
    if (asset == ScreenAsset::All().end())
        throw std::runtime_error("ScreenManager: LoadScreen failed. Resource '" + name.toStdString()
                                 + "' could not be loaded.");
    return &dynamic_cast<BaseScreen &>(*SceneItems::Make(asset->second.qmlFile, *this, [&](QQuickItem &screen) {
        screen.setObjectName(name);
        screen.setVisible(false); // Awake() runs when it is first shown
        screen.setSize(size());
    }));
}

Routine<BaseScreen *> ScreenManager::ILoadScreen(QString name, bool hideCurrent) {
    if (_loadingScreens.contains(name))
        throw std::runtime_error("ScreenManager: LoadScreen failed. Screen '" + name.toStdString()
                                 + "' is already being loaded.");
    BaseScreen *screen = HasScreen(name) ? screensList[name] : nullptr,
               *last = screenQueue.empty() ? nullptr : screenQueue.back();
    const bool isOpen = screen && IsWanted(screen), isNew = !screen || (isOpen && screen->stacks);
    if (last && last->objectName() == name && (last != Current || !last->stacks)) {
        screen = last;
    } else if (isNew) {
        _loadingScreens.insert(name);
        co_await NextFrame(); // the tapped button reacts first
        _loadingScreens.erase(name);
        screen = Create(name);
        screen->Initialize(this, isOpen);
        if (!isOpen) screensList[name] = screen;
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

// --- Steps: ten per second at most, and none while nothing is to change.

void ScreenManager::ScheduleStep() {
    Taps::OnScreen();
    if (step_.IsWaiting()) return;
    step_ = FrameLoop::After(lastStep_ + stepLength - FrameLoop::Now(), [this] {
        if (_loadingScreens.empty()) return Step();
        // Wait for the screens that are being created: what lies behind them would only be seen for a moment.
        step_ = FrameLoop::OnNextFrame([this] { Step(); });
    });
}

void ScreenManager::Step() {
    lastStep_ = FrameLoop::Now();
    Change();
    if (!touchMode && alwaysOnSelection) KeepSelection();
}

void ScreenManager::Change() {
    const auto forgetSelection = [this] {
        if (window() && window()->activeFocusItem() && !touchMode) window()->activeFocusItem()->setFocus(false);
    };
    QPointer<BaseScreen> closed;
    if (Current && !IsWanted(Current)) {
        closed = Current;
        onScreenHide(closed);
        forgetSelection();
        closed->selectedObject = nullptr;
        closed->OnDeactivated(true);
        Current = nullptr;
    }
    BaseScreen *top = screenQueue.empty() ? nullptr : screenQueue.back();
    if (top && (top != Current || !top->IsShown())) {
        if (top->IsTransitioning()) return ScheduleStep(); // still closing
        BaseScreen *previous = std::exchange(Current, top);
        if (previous && previous != top) {
            previous->selectedObject = window() ? window()->activeFocusItem() : nullptr;
            forgetSelection();
        }
        onScreenShow(top);
        top->OnActivated();
        // After a pop-up has closed, the one below is still visible.
        if (!previous && screenQueue.size() > 1 && screenQueue.end()[-2]->IsShown()) previous = screenQueue.end()[-2];
        if (previous && previous != top && top->hideCurrent) previous->OnDeactivated(false);
    }
    if (closed && closed->isVisible() && closed->keepOnTopWhenHiding) MoveToFront(closed);
    if (!top) EventLayerHandler::OnCloseEngineUi();
    DeleteClosedCopies();
}

// A pop-up or a picker reports to the screen that opened it. That may have closed meanwhile, but must still exist.
void ScreenManager::DeleteClosedCopies() {
    int lastOpen = 0;
    std::vector<BaseScreen *> closed;
    for (auto *screen : findChildren<BaseScreen *>(Qt::FindDirectChildrenOnly)) {
        if (IsWanted(screen) || screen == Current || screen->isVisible())
            lastOpen = std::max(lastOpen, screen->opening_);
        else if (screen->isDuplicate && screen->canBeDestroyed)
            closed.push_back(screen);
    }
    for (BaseScreen *screen : closed)
        if (screen->opening_ > lastOpen) screen->DestroyAtEndOfFrame();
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
    return Current || step_.IsWaiting();
}

bool ScreenManager::eventFilter(QObject *, QEvent *event) {
    if (!event->isPointerEvent()) return false;
    return !fingers_.Accepts(static_cast<QPointerEvent &>(*event));
}

#include "moc_ScreenManager.cpp"
