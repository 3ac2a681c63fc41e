#include "ui/notices/UITooltip.h"
#include "platform/QtInternals.h"
#include "platform/Tween.h"
#include "ui/framework/ScreenManager.h"
#include <QGuiApplication>
#include <QPointerEvent>
#include <QQuickWindow>

void UITooltip::Awake() {
    if (!BecomeInstance()) return;
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, &UITooltip::Hide);
}

void UITooltip::Show(const QQuickItem &pressed, const QString &title, const QString &description,
                     const UIComponentNotification::Rewards &items) {
    UITooltip *self = Instance();
    if (!self) return;
    UITooltipSheet &sheet = *self->sheet_;
    sheet.titleLabel->setText(title);
    sheet.descriptionLabel->setText(description);
    sheet.items = UIComponentNotification::RowsOf(items);
    emit sheet.itemsChanged();
    // The sheet's place depends on its height, and that on the texts.
    connect(&sheet, &QQuickItem::heightChanged, self, &UITooltip::Place, Qt::UniqueConnection);
    disconnect(self->pressedHidden_);
    self->pressedHidden_ = connect(&pressed, &QQuickItem::visibleChanged, self, &UITooltip::Hide);
    self->opened_ = ScreenManager::Instance()->onScreenShow.Subscribe([](const BaseScreen *) { Hide(); });
    self->isSheetTouched_ = false;
    self->pressed_ = pressed.mapRectToItem(self, pressed.boundingRect());
    sheet.setVisible(true);
    self->Place();
    self->fade_.StopAll();
    self->fade_.Start(Tween(0.2, QEasingCurve::OutCubic, [self](double t) { self->sheet_->setOpacity(t); }));
    if (self->window()) self->window()->installEventFilter(self);
}

void UITooltip::Hide() {
    UITooltip *self = Instance();
    if (!self || !self->sheet_.IsVisible()) return;
    self->sheet_.SetVisible(false);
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
    const double w = sheet_->width(), h = sheet_->height(), toPointer = 28;
    const TooltipOrientation orientation = FindOrientation(size(), pressed_, {w, h});
    const bool isAbove = sheet_->isAbove = orientation == BottomLeft || orientation == BottomRight;
    const bool isRight = sheet_->isRight = orientation == BottomLeft || orientation == TopLeft;
    emit sheet_->placed();
    const double x = pressed_.center().x() - (isRight ? toPointer : w - toPointer);
    const double y = isAbove ? pressed_.top() - h - 8 : pressed_.bottom() + 8;
    sheet_->setPosition(
        {std::clamp(x, 4.0, std::max(4.0, width() - w - 4)), std::clamp(y, 4.0, std::max(4.0, height() - h - 4))});
}

bool UITooltip::eventFilter(QObject *window, QEvent *event) {
    if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin) {
        auto &touch = static_cast<QPointerEvent &>(*event);
        QtInternals::Locate(touch);
        isSheetTouched_ = sheet_->contains(sheet_->mapFromScene(touch.point(0).scenePosition()));
        if (!isSheetTouched_) Hide();
    } else if (event->type() == QEvent::MouseButtonRelease || event->type() == QEvent::TouchEnd) {
        if (isSheetTouched_) Hide(); // not before, so that the sheet takes the touch
    }
    return Component::eventFilter(window, event);
}

#include "moc_UITooltip.cpp"
