// The chat window: the messages of each room, and a field to write one. It replaces the city or the map.
// MessagingDoors::OpenChat() opens it.
#pragma once
#include "messaging/MessageDrafts.h"
#include "messaging/chat/ChatManager.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/TabsControl.h"

class ChatFullWindow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _closeButton)
    SCENE_REF(Button, _personalizeButton)
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(Button, _changeLanguageButton)
    SCENE_REF(Label, _changeLanguageLabel)
    SCENE_REF(ScrollList, _messages)
    SCENE_REF(QQuickItem, _loader)
    SCENE_REF(Label, _advice)
    SCENE_REF(Button, _retryButton)
    SCENE_REF(Button, _chatArrow) // scrolls down to messages that arrived while reading older ones
    SCENE_REF(InputField, _messageInput)
    SCENE_REF(Button, _sendButton)
    Q_PROPERTY(int unseen MEMBER unseen_ NOTIFY unseenChanged) // number of new messages below the visible ones

  signals:
    void unseenChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    ChatChannel &Room() const { return ChatManager::GetChatChannel(ChatManager::CurrentActiveChatChannel()); }
    void LoadScreen();
    void ShowTabs();
    void ShowMessages();
    void OnNewChatMessage(const ChatMessage &message);
    void SetUnseen(int count);
    void ChooseRoom(int tab);
    void SubmitTextChatMessage();

    MessageDrafts words_;
    int unseen_ = 0;
    bool wasOpen_ = false; // when the session ended
};
