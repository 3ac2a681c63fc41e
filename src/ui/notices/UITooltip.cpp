#include "ui/notices/UITooltip.h"
#include "platform/Tween.h"
#include <QGuiApplication>
#include <QMouseEvent>
#include <QQuickWindow>

void UITooltip::Awake() {
    if (!BecomeInstance()) return;
    _sheet->setVisible(false);
    // Its height follows from the texts.
    connect(_sheet, &QQuickItem::heightChanged, this, &UITooltip::Place);
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, &UITooltip::Hide);
}

void UITooltip::Show(const QQuickItem &pressed, const QString &title, const QString &description,
                     const UIComponentNotification::Rewards &items) {
    UITooltip *self = Instance();
    if (!self) return;
    self->titleLabel->setText(title);
    self->descriptionLabel->setText(description);
    self->items_ = UIComponentNotification::RowsOf(items);
    emit self->itemsChanged();
    disconnect(self->pressedHidden_);
    self->pressedHidden_ = connect(&pressed, &QQuickItem::visibleChanged, self, &UITooltip::Hide);
    self->pressed_ = pressed.mapRectToItem(self, pressed.boundingRect());
    self->_sheet->setVisible(true);
    self->Place();
    self->fade_.StopAll();
    self->fade_.Start(Tween(0.2, QEasingCurve::OutCubic, [self](double t) { self->_sheet->setOpacity(t); }));
    if (self->window()) self->window()->installEventFilter(self);
}

void UITooltip::Hide() {
    UITooltip *self = Instance();
    if (!self || !self->_sheet->isVisible()) return;
    self->_sheet->setVisible(false);
    if (self->window()) self->window()->removeEventFilter(self);
}

UITooltip::TooltipOrientation UITooltip::FindOrientation(QSizeF screen, QRectF pressed, QSizeF sheet) {
    const bool isRoomAbove = pressed.top() >= sheet.height(),
               isRoomBelow = pressed.bottom() + sheet.height() <= screen.height();
    const bool isRoomRight = pressed.center().x() + sheet.width() <= screen.width();
    if (isRoomRight && isRoomAbove) return BottomLeft;
    if (isRoomRight && isRoomBelow) return TopLeft;
    return isRoomAbove || !isRoomBelow ? BottomRight : TopRight;
}

void UITooltip::Place() {
    const double w = _sheet->width(), h = _sheet->height(), toPointer = 28;
    orientation_ = FindOrientation(size(), pressed_, {w, h});
    emit orientationChanged();
    const bool isAbove = orientation_ == BottomLeft || orientation_ == BottomRight;
    const bool isRight = orientation_ == BottomLeft || orientation_ == TopLeft;
    const double x = pressed_.center().x() - (isRight ? toPointer : w - toPointer);
    const double y = isAbove ? pressed_.top() - h - 8 : pressed_.bottom() + 8;
    _sheet->setPosition(
        {std::clamp(x, 4.0, std::max(4.0, width() - w - 4)), std::clamp(y, 4.0, std::max(4.0, height() - h - 4))});
}

bool UITooltip::eventFilter(QObject *window, QEvent *event) {
    const bool isPress = event->type() == QEvent::MouseButtonPress;
    const bool isTouch = event->type() == QEvent::TouchBegin;
    if (isPress && _sheet->contains(_sheet->mapFromScene(static_cast<QMouseEvent *>(event)->scenePosition())))
        return false;
    if (isTouch
        && _sheet->contains(_sheet->mapFromScene(static_cast<QTouchEvent *>(event)->points().first().scenePosition())))
        return false;
    if (isPress || isTouch) Hide();
    return Component::eventFilter(window, event);
}

#include "moc_UITooltip.cpp"
