#include "ui/framework/UIManager.h"
#include "ui/controls/Button.h"
#include "ui/framework/ScreenManager.h"
#include <QQuickWindow>

void UIManager::AddGuideArrow(QQuickItem *target, const QRectF &part) {
    UIManager *self = Instance();
    if (!self) return;
    DestroyActiveGuideArrow();
    if (target) self->pending_.Start(self->IPoint(target, part));
}

void UIManager::AddRepeatingGuideArrow(QQuickItem *target) {
    if (target && CanShowGuideArrow()) AddGuideArrow(target);
}

void UIManager::AddGuideArrowOnMapCenter() { AddGuideArrow(Instance()); }

static bool Covers(const BaseScreen *screen, const QQuickItem *target) {
    return screen && !screen->isAncestorOf(target);
}

Routine<> UIManager::IPoint(QPointer<QQuickItem> target, QRectF part) {
    co_await Seconds(0.2);
    co_await NextFrame(); // on slow devices, the city or the window gets to its place only with it
    if (!target || !target->isVisible()) co_return;
    if (ScreenManager *screens = ScreenManager::IfAny()) {
        if (target != this && Covers(screens->Current, target)) co_return;
        screens_ = screens->onScreenShow.Subscribe([target](const BaseScreen *opened) {
            if (Covers(opened, target)) DestroyActiveGuideArrow();
        });
    }
    PointAt(*target, part.isEmpty() ? target->boundingRect() : part);
    targetHidden_ = connect(target, &QQuickItem::visibleChanged, this, &UIManager::DestroyActiveGuideArrow);
    constexpr double maxSecondsVisible = 10;
    co_await Seconds(maxSecondsVisible);
    DestroyActiveGuideArrow();
}

// Without rotation, the arrow points down and its tip is at the lower edge.
void UIManager::PointAt(const QQuickItem &target, const QRectF &part) {
    const QRectF place = target.mapRectToItem(this, part);
    const ScreenManager *screens = ScreenManager::IfAny();
    QPointF tip = place.center();
    qreal turn = 0;
    const bool isInScreen = screens && screens->Current && screens->Current->isAncestorOf(&target);
    // Tiles have neighbours: a small arrow covers a corner of the picture, but not the texts below and beside it.
    const bool isTile = isInScreen && place.height() > place.width();
    guideArrow_->setScale(isTile ? 0.75 : 1);
    if (isTile) {
        turn = 45;
    } else if (isInScreen) {
        // From the side with more room, so that the lines above and below stay visible.
        const bool fromRight = width() - place.right() >= place.left();
        turn = fromRight ? 90 : -90;
        tip.setX(fromRight ? std::min(place.right(), width() - guideArrow_->height())
                           : std::max(place.left(), guideArrow_->height()));
    } else if (&target != this) { // things in the upper half are pointed at from below
        const bool fromBelow = place.center().y() < height() / 2;
        turn = fromBelow ? 180 : 0;
        tip.setY(fromBelow ? place.bottom() : place.top());
    }
    guideArrow_->setPosition(tip - QPointF(guideArrow_->width() / 2, guideArrow_->height()));
    guideArrow_->setRotation(turn);
    guideArrow_->setVisible(true);
    if (window()) window()->installEventFilter(this);
}

void UIManager::DestroyActiveGuideArrow() {
    UIManager *self = Instance();
    if (!self) return;
    self->pending_.StopAll();
    disconnect(self->targetHidden_);
    self->screens_.End();
    self->guideArrow_.SetVisible(false);
    if (self->window()) self->window()->removeEventFilter(self);
}

bool UIManager::CanShowGuideArrow() { return !Button::IsAnyHeld && ScreenManager::Instance()->GetActiveWindows() == 0; }
bool UIManager::IsGuideArrowVisible() { return Instance() && Instance()->guideArrow_.IsVisible(); }

bool UIManager::eventFilter(QObject *window, QEvent *event) {
    if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin) DestroyActiveGuideArrow();
    return Component::eventFilter(window, event);
}

#include "moc_UIManager.cpp"
