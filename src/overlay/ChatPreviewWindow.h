// The chat preview in the overlay: a page for each room with its latest messages. A swipe changes the room, a tap opens
// the chat. Drawn by ChatPreview.qml.
#pragma once
#include "messaging/chat/ChatManager.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/widgets/UIComponentRedDot.h"

// The page of one room.
class ChatPreviewScreen : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int room MEMBER room_)
    SCENE_REF(Button, _button)
    SCENE_REF(Label, _textDisplay)
    SCENE_REF(QQuickItem, _loader)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void RefreshChatText();
    void OnClick();

    int room_ = 0;
};

class ChatPreviewWindow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentRedDot, _notificationBubble) // unread messages of the alliance
    Q_PROPERTY(int currentScreen READ CurrentScreen NOTIFY currentScreenChanged)

  public:
    int CurrentScreen() const { return static_cast<int>(ChatManager::CurrentActiveChatChannel()); }
    Q_INVOKABLE void SwipeTo(int screen);

  signals:
    void currentScreenChanged();

  protected:
    void OnEnable() override;
};
