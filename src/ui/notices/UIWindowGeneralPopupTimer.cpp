#include "ui/notices/UIWindowGeneralPopupTimer.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("General Popup Timer", "Client/Ui/UIWindowGeneralPopupTimer.qml");

UIWindowGeneralPopupTimer *UIWindowGeneralPopupTimer::ShowGeneralTimer(Action okAction, Action cancelAction,
                                                                       const QString &headerText,
                                                                       const QString &contentText, TimerType,
                                                                       const QString &okButtonText,
                                                                       const QString &cancelButtonText) {
    auto *popup = ScreenManager::Instance()->ShowPopup<UIWindowGeneralPopupTimer>("General Popup Timer");
    popup->SetValues(std::move(okAction), std::move(cancelAction), headerText, contentText, okButtonText,
                     cancelButtonText);
    return popup;
}

void UIWindowGeneralPopupTimer::OnEnable() {
    _timerObservable = FrameLoop::Ticker(1, [this] { UpdateDayChangeRefreshTimer(); });
}

void UIWindowGeneralPopupTimer::UpdateDayChangeRefreshTimer() {
    using std::chrono::days;
    const DateTime now = FrameLoop::UtcNow() + Game::m_TimeOffset;
    const DateTime first = std::chrono::floor<days>(GameManager::currentUserLoggedInTime) + days(1);
    const double seconds = ToSeconds((now > first ? first + days(1) : first) - now) - 1;
    timer->setText(seconds > 0 ? Utils::FormatTime(seconds) : QString());
}

#include "moc_UIWindowGeneralPopupTimer.cpp"
