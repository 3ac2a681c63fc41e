// The open conversation of the mail window: members, messages, and a field to reply. Drawn by MailConversation.qml.
#pragma once
#include "messaging/MessageDrafts.h"
#include "messaging/mail/MailConversation.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

// One message. Drawn by ConversationMessage.qml.
class UIMailConversationListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _senderButton)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _date)
    SCENE_REF(Label, _body)
    SCENE_REF(Button, _copyButton)
    SCENE_REF(Button, _acceptButton)
    SCENE_REF(Button, _rejectButton)
    Q_PROPERTY(bool isOwn MEMBER isOwn_ NOTIFY changed)
    Q_PROPERTY(bool isInvitation MEMBER isInvitation_ NOTIFY changed)
    Q_PROPERTY(bool isDeclined MEMBER isDeclined_ NOTIFY changed)

  public:
    void SetData(const MailThreadConversation &conversation, const MailConversationMessage &message);

  signals:
    void changed();
    void jumped(); // to show the player where to read on

  private:
    bool isOwn_ = false, isInvitation_ = false, isDeclined_ = false;
};

class UIMailConversationView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _avatar)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _subtitle)
    SCENE_REF(Label, _date)
    SCENE_REF(Label, _count) // number of messages
    SCENE_REF(Button, _previousButton)
    SCENE_REF(Button, _nextButton)
    SCENE_REF(ScrollList, _messages)
    SCENE_REF(QQuickItem, _replyArea)
    SCENE_REF(InputField, _replyField)
    SCENE_REF(Button, _replyButton)

  public:
    Event<int> OnStep; // -1 for the previous thread, 1 for the next one

    void SetConversation(std::shared_ptr<MailThreadConversation> conversation);
    void EnableArrows(bool hasOthers);
    void EnableOrDisableReplyField(); // disabled if the player has blocked the other one

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void LoadView();
    void Reply();

    std::shared_ptr<MailThreadConversation> CurrentMailThreadConversation;
    MessageDrafts words_;
    FrameLoop::Pending jump_;
};
