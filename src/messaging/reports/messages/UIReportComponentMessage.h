// The text of a message from the operators of the game, which can be copied, and a button that opens a web page or the
// store. Drawn by MailMessage.qml.
#pragma once
#include "messaging/mail/SystemMessages.h"
#include "ui/controls/Button.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIReportComponentMessage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _text)
    SCENE_REF(Button, _copyButton)
    SCENE_REF(Button, _genericButton)
    SCENE_REF(UIComponentRedDot, _redDot)

  public:
    void Set(std::shared_ptr<MailThreadSystemMessage> message);
    static bool HasNotification(const MailThreadSystemMessage &message); // its link has not been used yet

  protected:
    void Awake() override;

  private:
    void OpenLink();

    std::shared_ptr<MailThreadSystemMessage> message_;
};
