// The chat: what is said in each of its rooms, and a field to say something oneself. It takes the place of the city or
// the map. Whatever opens it calls Open.
#pragma once
#include "messaging/UnsentWords.h"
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
    SCENE_REF(Button, _chatArrow) // down to the messages that have come while older ones are read
    SCENE_REF(InputField, _messageInput)
    SCENE_REF(Button, _sendButton)
    Q_PROPERTY(int unseen MEMBER unseen_ NOTIFY unseenChanged) // what has come below those in sight

  signals:
    void unseenChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    ChatChannel &Room() const { return ChatManager::GetChatChannel(ChatManager::CurrentActiveChatChannel()); }
    void LoadScreen();
    void ShowTabs();
    void ShowMessages(int above = 0);
    void OnNewChatMessage(const ChatMessage &message);
    void SetUnseen(int count);
    void ChooseRoom(int tab);
    void SubmitTextChatMessage();

    UnsentWords words_;
    int unseen_ = 0;
    bool wasOpen_ = false; // when the session ended
};
