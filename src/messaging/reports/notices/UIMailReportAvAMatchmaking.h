// The members who take part in the battle against another alliance. Drawn by UIMailReportAvAMatchmaking.qml.
#pragma once
#include "messaging/reports/UIMailReportView.h"

class UIMailReportAvAMatchmaking : public UIMailReportView {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _layout)

  protected:
    void Set() override;
};
