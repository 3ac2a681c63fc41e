#include "ui/notices/UIWindowGeneralPopupTimer.h"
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
    const double seconds = ToSeconds(Game::NextDay() - Game::ServerNow()) - 1;
    timer->setText(seconds > 0 ? Utils::FormatTime(seconds) : QString());
}

#include "moc_UIWindowGeneralPopupTimer.cpp"
