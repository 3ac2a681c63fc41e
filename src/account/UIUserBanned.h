// Shows banned players the reason and the time left, offers a mail to the support, and logs in again when the ban ends
// or the player goes back.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class UIUserBanned : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _timerText)
    SCENE_REF(Label, _reasonText)
    SCENE_REF(Button, _supportButton)

  public:
    void SetUserStatus(bool userBanned, DateTime unbannedTime, const QString &banReason, const QString &userId);
    void SendBannedSupportMail();

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { countdown_.Stop(); }

  private:
    void UpdateTimer();
    void LogInAgain();

    DateTime unbannedDateTime;
    QString banReasonMessage, _userId;
    FrameLoop::Ticker countdown_;
};
