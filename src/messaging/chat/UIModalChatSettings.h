// Lets the player choose the bubble for their own chat messages: the plain one, or one that they own.
#pragma once
#include "messaging/chat/UITextChatMessage.h"
#include "net/Response.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// A bubble with a sample in it. Drawn by ChatBubbleRow.qml.
class UIChatBubbleListing : public Button {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UITextChatMessage, _sample)
    SCENE_REF(QQuickItem, _checkmark)

  public:
    using Button::Button;
    void Set(int chatBubble);
};

class UIModalChatSettings : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _bubbles)

  protected:
    void OnEnable() override;

  private:
    void Show();

    std::vector<int> bubbles_; // item ids; 0 is the plain one
};

namespace GameManager {
Routine<Response> UseVanityChatBubble(int chatBubble);
}
