// Begins a conversation with a player, or writes to all of the alliance. GameManager::ComposeMessage opens it.
#pragma once
#include "messaging/MessageDrafts.h"
#include "messaging/mail/MailConversation.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/framework/BaseScreen.h"

class UIModalComposeMail : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, _toField)
    SCENE_REF(InputField, _subjectField)
    SCENE_REF(InputField, _replyField)
    SCENE_REF(Button, _sendButton)

  public:
    bool IsUninterrupted() const override { return true; }
    void Set(const DestinationUser &user);

  protected:
    void Awake() override;

  private:
    void CheckIfCanSendMessage();
    void ReplySuccess();
    void ReplyError();

    ::DestinationUser DestinationUser;
    MessageDrafts subject_, body_;
};
