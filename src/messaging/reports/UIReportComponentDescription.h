// The text of a report, with an icon beside it. Drawn by ReportDescription.qml.
#pragma once
#include "messaging/mail/MailThread.h"
#include "platform/Component.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UIReportComponentDescription : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _text)
    SCENE_REF(Image, _icon)

  public:
    void Set(const MailThreadReport &report);
};
