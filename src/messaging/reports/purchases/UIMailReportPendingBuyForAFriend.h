// A friend's gift, to be accepted or declined. Drawn by UIMailReportPendingBuyForAFriend.qml.
#pragma once
#include "messaging/reports/blocks/ReportWithItems.h"
#include "ui/widgets/Countdown.h"

class UIMailReportPendingBuyForAFriend : public UIMailReportItems {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _acceptButton)
    SCENE_REF(Button, _declineButton)
    SCENE_REF(Countdown, _giftStatus)

  protected:
    void Awake() override;
    void Set() override;

  private:
    void Answer(Button *button, const char *action);
    void ShowStatus();
};
