#include "ava/UIAvANotification.h"
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "ui/notices/UINotification.h"

void UIAvANotification::Awake() {
    if (!BecomeInstance()) return;
    WhileAlive(GameManager::OnResetData.Subscribe([this] {
        ending_.Cancel();
        StopShowingNotifications();
    }));
}

void UIAvANotification::ShowOneLine(const QString &title, double duration) {
    Queue({.title = title.toHtmlEscaped(), .duration = duration});
}

void UIAvANotification::ShowWithInfo(const QString &title, const QString &infoText, double duration,
                                     std::function<void()> then, bool isFixed) {
    Queue({title.toHtmlEscaped(), infoText, {}, UIAvABanner::Nobody, duration, 0, isFixed, std::move(then)});
}

void UIAvANotification::ShowWithTimer(const QString &title, double seconds, double duration, bool isFixed) {
    const QString markup = title.toHtmlEscaped().replace('\n', "<br>");
    Queue({markup, {}, {}, UIAvABanner::Nobody, duration, FrameLoop::Now() + seconds, isFixed});
}

void UIAvANotification::ShowBuildingOccupied(const QString &title, const QString &infoText, const QString &iconName,
                                             bool byUserAlliance, double duration, bool isFixed) {
    Queue({title, infoText, iconName, byUserAlliance ? UIAvABanner::Own : UIAvABanner::Enemy, duration, 0, isFixed});
}

void UIAvANotification::ScheduleNotification(double seconds) {
    UIAvANotification *self = Instance();
    if (!self) return;
    self->ending_.Cancel();
    if (seconds <= 0) return;
    self->ending_ = FrameLoop::After(seconds, [] {
        // A battle that is called off leaves the list.
        const bool isFighting = Game::AvAEvent && Game::AvAEvent->AllianceMatched && AvAGameEvent::ListEntry();
        if (isFighting) ShowOneLine(ScriptLocalization::AvaEndingNotification(), 3);
    });
}

void UIAvANotification::Queue(Banner banner) {
    UIAvANotification *self = Instance();
    if (!self) return;
    self->_notifications.push_back(std::move(banner));
    if (std::ssize(self->_notifications) > UINotification::mostWaiting) self->_notifications.pop_front();
    if (self->display_.IsIdle()) self->display_.Start(self->IShowBanners());
}

void UIAvANotification::StopShowingNotifications() {
    UIAvANotification *self = Instance();
    if (!self) return;
    self->display_.StopAll();
    self->countdown_.Stop();
    self->_notifications.clear();
    self->_banner.SetVisible(false);
}

Routine<> UIAvANotification::IShowBanners() {
    constexpr double fade = 0.3;
    _banner->SetButtonActions([this] {
        if (isFixed_) return;
        _banner->setVisible(false); // until the next one
        UINotification::StopShowingNotifications();
    });
    while (!_notifications.empty()) {
        const Banner banner = std::move(_notifications.front());
        _notifications.pop_front();
        isFixed_ = banner.isFixed;
        _banner->_title->setText(banner.title);
        _banner->_infoText->setText(banner.infoText);
        _banner->_icon->setSprite(banner.iconName);
        _banner->side = banner.side;
        emit _banner->sideChanged();
        if (banner.endOfCountdown > 0)
            countdown_ = FrameLoop::Ticker(1, [this, end = banner.endOfCountdown] {
                _banner->_infoText->setText(
                    Utils::FormatTime(static_cast<float>(std::max(0.0, end - FrameLoop::Now()))));
            });
        SoundManager::PlayNotificationSound();
        _banner->setVisible(true);
        co_await Tween(fade, QEasingCurve::OutCubic, [this](double t) { _banner->setOpacity(t); });
        co_await Seconds(banner.duration - 3 * fade);
        co_await Tween(fade, QEasingCurve::OutCubic, [this](double t) { _banner->setOpacity(1 - t); });
        _banner->setVisible(false);
        countdown_.Stop();
        if (banner.then) banner.then();
        co_await Seconds(fade);
    }
}

#include "moc_UIAvANotification.cpp"
