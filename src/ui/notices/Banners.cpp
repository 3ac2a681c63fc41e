#include "ui/notices/Banners.h"
#include "core/GameSwitcher.h"
#include "platform/Tween.h"

static Routine<> IShow(QQuickItem *banner, double seconds) {
    banner->setVisible(true);
    co_await Tween(0.3, QEasingCurve::OutCubic, [banner](double t) { banner->setOpacity(t); });
    co_await Seconds(seconds);
    co_await Tween(0.3, QEasingCurve::OutCubic, [banner](double t) { banner->setOpacity(1 - t); });
    banner->setVisible(false);
}

void UIComponentCoordinatesNotification::ShowCoordinatesNotification(const QString &k, const QString &x,
                                                                     const QString &y) {
    UIComponentCoordinatesNotification *self = Instance();
    if (!self) return;
    self->banner_->label->setText(
        QString("%1: %2   X: %3   Y: %4").arg(GameSwitcherSettings::KingdomLetter(), k, x, y));
    self->display_.StopAll();
    self->display_.Start(IShow(self->banner_.Get(), 2.3));
}

void ErrorDisplay::Display(const QString &message) {
    ErrorDisplay *self = Instance();
    if (!self) return;
    self->banner_->label->setText(message);
    self->display_.StopAll();
    self->display_.Start(IShow(self->banner_.Get(), 2));
}

#include "moc_Banners.cpp"
