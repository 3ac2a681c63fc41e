#include "ui/framework/UIManager.h"
#include "ui/controls/Button.h"
#include "ui/framework/ScreenManager.h"
#include <QQuickWindow>

void UIManager::AddGuideArrow(QQuickItem *target) {
    UIManager *self = Instance();
    if (!self) return;
    DestroyActiveGuideArrow();
    if (target) self->pending_.Start(self->IPoint(target));
}

void UIManager::AddRepeatingGuideArrow(QQuickItem *target) {
    if (target && CanShowGuideArrow()) AddGuideArrow(target);
}

void UIManager::AddGuideArrowOnMapCenter() { AddGuideArrow(Instance()); }

static bool Covers(const BaseScreen *screen, const QQuickItem *target) {
    return screen && !screen->isAncestorOf(target);
}

Routine<> UIManager::IPoint(QPointer<QQuickItem> target) {
    co_await Seconds(0.2);
    if (!target || !target->isVisible()) co_return;
    if (ScreenManager *screens = ScreenManager::IfAny()) {
        if (target != this && Covers(screens->Current, target)) co_return;
        screens_ = screens->onScreenShow.Subscribe([target](const BaseScreen *opened) {
            if (Covers(opened, target)) DestroyActiveGuideArrow();
        });
    }
    const QRectF place = target->mapRectToItem(this, target->boundingRect());
    // Things in the upper half are pointed at from below.
    const bool isWholeScreen = target == this, up = !isWholeScreen && place.center().y() < height() / 2;
    Point({place.center().x(), isWholeScreen ? place.center().y() : up ? place.bottom() : place.top()}, up);
    targetHidden_ = connect(target, &QQuickItem::visibleChanged, this, &UIManager::DestroyActiveGuideArrow);
    constexpr double maxSecondsVisible = 10;
    co_await Seconds(maxSecondsVisible);
    DestroyActiveGuideArrow();
}

void UIManager::Point(QPointF place, bool up) {
    _guideArrow->pointsUp = up;
    emit _guideArrow->pointsUpChanged();
    _guideArrow->setPosition(
        {place.x() - _guideArrow->width() / 2, up ? place.y() : place.y() - _guideArrow->height()});
    _guideArrow->setVisible(true);
    if (window()) window()->installEventFilter(this);
}

void UIManager::DestroyActiveGuideArrow() {
    UIManager *self = Instance();
    if (!self) return;
    self->pending_.StopAll();
    disconnect(self->targetHidden_);
    self->screens_.End();
    self->_guideArrow.SetVisible(false);
    if (self->window()) self->window()->removeEventFilter(self);
}

bool UIManager::CanShowGuideArrow() { return !Button::IsAnyHeld && ScreenManager::Instance()->GetActiveWindows() == 0; }
bool UIManager::IsGuideArrowVisible() { return Instance() && Instance()->_guideArrow.IsVisible(); }

bool UIManager::eventFilter(QObject *window, QEvent *event) {
    if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin) DestroyActiveGuideArrow();
    return Component::eventFilter(window, event);
}

#include "moc_UIManager.cpp"
