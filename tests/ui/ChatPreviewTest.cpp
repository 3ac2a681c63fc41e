#include "GameScene.h"
#include "core/ChangeEvents.h"
#include "overlay/ChatPreviewWindow.h"
#include "state/Game.h"
#include "state/User.h"

namespace {

using Type = ChatChannel::Type;

struct ChatPreviewTest : GameScene {
    ChatPreviewTest() { EnterGame(); }

    static ChatPreviewWindow &Strip() { return *Component::FindFirst<ChatPreviewWindow>(); }
    static QString Words() { return Component::FindFirst<ChatPreviewScreen>()->_textDisplay->text(); }
    void Say(const char *channel, const char *text) {
        server.Push("onChatMessage", QString(R"({"channelId":"%1","message":{"id":9,"playerName":"Kim","body":"%2"}})")
                                         .arg(channel, text)
                                         .toStdString());
        time.Advance(0.1);
    }
};

TEST_F(ChatPreviewTest, TheStripShowsTheLastWords) {
    Say("alliance_7", "One");
    Say("alliance_7", "Two");
    EXPECT_EQ(Words(), "<b>Kim:</b> One<br><b>Kim:</b> Two");
    Say("alliance_7", "This one needs the room of both lines");
    EXPECT_EQ(Words(), "<b>Kim:</b> This one needs the room of both lines");
    Game::m_User->AllianceId = 0;
    ChatManager::GetChatChannel(Type::Alliance).Disconnect(true);
    GameManager::OnRefreshUser();
    EXPECT_EQ(Words(), "Join an alliance to chat with its members.");
}

TEST_F(ChatPreviewTest, ASwipeChangesTheRoom) {
    EXPECT_EQ(Strip().CurrentScreen(), static_cast<int>(Type::Alliance));
    Strip().SwipeTo(static_cast<int>(Type::Kingdom));
    time.Advance(1);
    EXPECT_EQ(ChatManager::CurrentActiveChatChannel(), Type::Kingdom);
    EXPECT_FALSE(Strip()._notificationBubble->isVisible());
    Say("alliance_7", "Where are you?");
    EXPECT_TRUE(Strip()._notificationBubble->isVisible());
    Strip().SwipeTo(static_cast<int>(Type::Alliance));
    EXPECT_FALSE(Strip()._notificationBubble->isVisible());
    EXPECT_EQ(server.Received("city.trackingHandler.onSwipeToChangeChat").size(), 1) << "the second is on its way";
}

TEST_F(ChatPreviewTest, TheStripFollowsTheRoomThatIsChosenInTheChat) {
    ChatManager::SetCurrentActiveChatChannel(Type::Kingdom);
    const QQuickItem *pages = Component::FindFirst<ChatPreviewScreen>()->parentItem()->parentItem();
    EXPECT_EQ(pages->property("currentIndex"), static_cast<int>(Type::Kingdom));
}

} // namespace
