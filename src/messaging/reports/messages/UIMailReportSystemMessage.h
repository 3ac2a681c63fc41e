// A message from the operators of the game, with its gifts. Drawn by UIMailReportSystemMessage.qml.
#pragma once
#include "messaging/reports/UIMailReportView.h"
#include "messaging/reports/blocks/UIReportComponentItems.h"
#include "messaging/reports/messages/UIReportComponentMessage.h"

class UIMailReportSystemMessage : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIReportComponentMessage, _message)
    SCENE_REF(UIReportComponentItems, _rewards)
    SCENE_REF(Button, _collectButton)

  protected:
    void Awake() override;
    void Set() override;
};
