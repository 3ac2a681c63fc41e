// A row of the chat: a message with its sender's portrait (the player's own on the right), or an announcement of the
// alliance. Also the sample for choosing a bubble. Drawn by ChatMessageRow.qml.
#pragma once
#include "messaging/chat/ChatMessage.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UITextChatMessage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _avatarButton)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Image, _countryFlag)
    SCENE_REF(Label, _sender)
    SCENE_REF(Label, _vipLabel)
    SCENE_REF(Label, _date)
    SCENE_REF(Label, _titleLabel)
    SCENE_REF(Frame, _bubble)
    SCENE_REF(Label, _body)
    SCENE_REF(Label, _translatedBody)
    SCENE_REF(Button, _translateButton)
    SCENE_REF(Label, _announcement)
    Q_PROPERTY(Kind kind MEMBER kind_ NOTIFY kindChanged)

  public:
    // Images and videos aren't shown: Nothing.
    enum Kind { Others, Own, Announcement, Nothing };
    Q_ENUM(Kind)

    void SetChatMessage(const ChatMessage &message);
    // Shows the player's own words in the bubble with this item id; 0 is the default.
    void SetForDisplay(int chatBubble, const QString &words);

  signals:
    void kindChanged();

  protected:
    void Awake() override;

  private:
    void ShowSender(const ChatMessage &sender, bool isOwn);
    void ShowBody();
    void ShowTranslation();
    void OnUserClickAvatar();

    Kind kind_ = Nothing;
    ChatMessage message_;
    bool isBlocked_ = false;
};
