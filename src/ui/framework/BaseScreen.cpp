#include "ui/framework/BaseScreen.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Taps.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/ScreenManager.h"
#include <QRandomGenerator>

void MoveToFront(QQuickItem *item) {
    if (QQuickItem *last = item->parentItem()->childItems().last(); last != item) item->stackAfter(last);
}

BaseScreen::BaseScreen(QQuickItem *parent) : Component(parent) { setTransformOrigin(Center); }

void BaseScreen::Initialize(ScreenManager *manager, bool isCopy) {
    screenManager = manager;
    isDuplicate = isCopy;
    const auto fill = [this] { setSize(screenManager->size()); }; // devices can be rotated, or share their display
    connect(manager, &QQuickItem::widthChanged, this, fill);
    connect(manager, &QQuickItem::heightChanged, this, fill);
    setVisible(false);
    isShown = false;
}

void BaseScreen::OnActivated() {
    const bool returns = std::exchange(waits_, false);
    setParentItem(screenManager);
    setVisible(true);
    EventLayerHandler::OnOpenEngineUi();
    if (isShown) {
        ScheduleSelection();
    } else {
        isInit = isShown = isTransitioningIn = true;
        OnAnimationIn();
        if (!returns) OnShow();
        onShow(this);
    }
    MoveToFront(this);
}

void BaseScreen::OnDeactivated(bool destroy) {
    if (destroy) canBeDestroyed = true;
    if (!isInit) return; // a copy may be closed before it is shown
    const bool goesBehind = !destroy && screenManager->Current && screenManager->Current != this;
    if (!std::exchange(isShown, false)) {
        if (!goesBehind) StopWaiting();
        return;
    }
    waits_ = goesBehind;
    isTransitioningIn = false;
    isTransitioningOut = true;
    OnAnimationOut();
    if (!waits_) OnHide();
}

void BaseScreen::PrepareToOpen() {
    opening_ = ++openings;
    canBeDestroyed = false; // not until it has closed again
    StopWaiting();
    if (!isTransitioningOut) return;
    transition_.StopAll(); // or its end would undo what the next opening sets up
    OnAnimationOutEnd();
}

// A hidden screen that is closed or opened anew won't come back as it was.
void BaseScreen::StopWaiting() {
    if (!std::exchange(waits_, false)) return;
    OnHide();
    if (isTransitioningOut) return; // FinishClosing() follows when the transition ends
    FinishClosing();
    setParentItem(screenManager);
}

void BaseScreen::Close() { screenManager->Hide(this); }

void BaseScreen::CloseAround(const QQuickItem &part) {
    for (QQuickItem *item = part.parentItem(); item; item = item->parentItem())
        if (auto *screen = qobject_cast<BaseScreen *>(item)) return screen->Close();
}

void BaseScreen::StartTransition(Routine<> transition) {
    transition_.StopAll();
    transition_.Start(std::move(transition));
}

void BaseScreen::OnAnimationInEnd() {
    isTransitioningIn = false;
    ScheduleSelection();
}

// The next opening begins at the top of every list.
static void ReturnListsToStart(QQuickItem &item) {
    if (auto *view = qobject_cast<QQuickFlickable *>(&item)) ReturnToStart(*view);
    for (QQuickItem *child : item.childItems()) ReturnListsToStart(*child);
}

void BaseScreen::FinishClosing() {
    setVisible(false);
    ReturnListsToStart(*this);
    OnClosed();
}

void BaseScreen::OnAnimationOutEnd() {
    isTransitioningOut = false;
    if (waits_) {
        TouchFilter::CancelTouches(*this);
        setParentItem(&screenManager->aside_); // changes outside of the scene cause no redrawing
    } else {
        FinishClosing();
    }
    onHide(this);
    screenManager->GetActiveWindows();
    screenManager->DeleteClosedCopies();
}

// Keyboard navigation needs a control to start from.
void BaseScreen::ScheduleSelection() {
    if (!screenManager->touchMode) screenManager->StartRoutine(ISelect());
}

static QQuickItem *FindFirstEnabledSelectable(QQuickItem *node) {
    for (QQuickItem *child : node->childItems()) {
        if (child->isVisible() && child->isEnabled() && child->activeFocusOnTab()) return child;
        if (QQuickItem *found = FindFirstEnabledSelectable(child)) return found;
    }
    return nullptr;
}

Routine<> BaseScreen::ISelect() {
    const QPointer<BaseScreen> alive = this;
    do co_await EndOfFrame();
    while (alive && IsTransitioning());
    if (!alive || !isShown) co_return;
    QQuickItem *first = selectedObject ? selectedObject.data() : defaultSelection;
    if (!first) first = FindFirstEnabledSelectable(this);
    if (first) first->forceActiveFocus(Qt::OtherFocusReason);
}

// Presses the cancel control; a screen without one closes. If instantCancelButton is false, the first call only selects
// the control, for navigation by keys.
void BaseScreen::Cancel() {
    if (!cancelSelection) return Close();
    if (!cancelSelection->isEnabled()) return;
    if (screenManager->instantCancelButton || cancelSelection->hasActiveFocus())
        cancelSelection->Click();
    else if (!screenManager->touchMode)
        cancelSelection->forceActiveFocus(Qt::OtherFocusReason);
}

// --- SimpleTweenScreen

void SimpleTweenScreen::OnAnimationIn() { StartTransition(IAnimate(true)); }
void SimpleTweenScreen::OnAnimationOut() { StartTransition(IAnimate(false)); }

Routine<> SimpleTweenScreen::IAnimate(bool in) {
    co_await Tween(0.2, in ? QEasingCurve::OutBack : QEasingCurve::OutCubic, [this, in](double eased) {
        Taps::OnScreenFrame();
        const double size = in ? eased : 1 - eased;
        setScale(size);
        setOpacity(std::clamp(size, 0.0, 1.0));
    });
    if (in)
        OnAnimationInEnd();
    else
        OnAnimationOutEnd();
}

// --- TweenedScreen

void TweenedScreen::OnAnimationIn() { StartTransition(IPopUpAll()); }

Routine<> TweenedScreen::IPopUpAll() {
    setOpacity(1);
    std::vector<Routine<>> parts;
    for (QQuickItem *child : childItems())
        if (child->isVisible()) parts.push_back(IPopUp(child));
    for (Routine<> &part : parts) co_await part;
    OnAnimationInEnd();
}

Routine<> TweenedScreen::IPopUp(QPointer<QQuickItem> part) {
    auto *random = QRandomGenerator::global();
    part->setScale(0);
    co_await Seconds(random->bounded(0.6));
    const auto grow = [part](double t) {
        if (part) part->setScale(t);
    };
    co_await Tween(0.2 + random->bounded(0.5), QEasingCurve::OutBack, grow);
}

void TweenedScreen::OnAnimationOut() { StartTransition(IFade()); }

Routine<> TweenedScreen::IFade() {
    co_await Tween(0.5, QEasingCurve::OutCubic, [this](double t) { setOpacity(1 - t); });
    OnAnimationOutEnd();
}

// --- AnimatorScreen

void AnimatorScreen::OnAnimationIn() { StartTransition(IPlay(true)); }
void AnimatorScreen::OnAnimationOut() { StartTransition(IPlay(false)); }

Routine<> AnimatorScreen::IPlay(bool in) {
    setState(in ? animationIn : animationOut);
    co_await NextFrame();
    co_await Seconds(duration);
    if (in)
        OnAnimationInEnd();
    else
        OnAnimationOutEnd();
}

// --- MessagePopup

void MessagePopup::OnShow() {
    if (textMessage) textMessage->setText(Message);
}

void MessagePopup::OnAnimationIn() { StartTransition(IAnimate(true)); }
void MessagePopup::OnAnimationOut() { StartTransition(IAnimate(false)); }

Routine<> MessagePopup::IAnimate(bool in) {
    QQuickItem *box = childItems().value(1, this);
    co_await Tween(in ? 0.5 : 0.3, in ? QEasingCurve::OutBack : QEasingCurve::OutCubic,
                   [box, in](double t) { box->setScale(in ? t : 1 - t); });
    if (in)
        OnAnimationInEnd();
    else
        OnAnimationOutEnd();
}

#include "moc_BaseScreen.cpp"
