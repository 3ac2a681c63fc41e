// A general popup that also shows the time until the next day of the game.
#pragma once
#include "ui/notices/UIWindowGeneralPopup.h"

class UIWindowGeneralPopupTimer : public UIWindowGeneralPopup {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, timer)

  public:
    enum TimerType { DayChange };

    static UIWindowGeneralPopupTimer *ShowGeneralTimer(Action okAction, Action cancelAction, const QString &headerText,
                                                       const QString &contentText, TimerType type = DayChange,
                                                       const QString &okButtonText = {},
                                                       const QString &cancelButtonText = {});

  protected:
    void OnEnable() override;
    void OnDisable() override { _timerObservable.Stop(); }

  private:
    void UpdateDayChangeRefreshTimer();
    FrameLoop::Ticker _timerObservable;
};
