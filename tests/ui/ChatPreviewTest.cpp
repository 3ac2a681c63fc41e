#include "Fingers.h"
#include "GameScene.h"
#include "core/ChangeEvents.h"
#include "overlay/ChatPreviewWindow.h"
#include "platform/Scenes.h"
#include "state/Game.h"
#include "state/User.h"
#include <QQuickWindow>
#include <private/qquickdeliveryagent_p_p.h>
#include <private/qquickitem_p.h>

namespace {

using Type = ChatChannel::Type;

struct ChatPreviewTest : GameScene {
    ChatPreviewTest() { EnterGame(); }

    static ChatPreviewWindow &Strip() { return *Component::FindFirst<ChatPreviewWindow>(); }
    static const QQuickItem &Pages() { return *Component::FindFirst<ChatPreviewScreen>()->parentItem()->parentItem(); }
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
    Say("alliance_7", "Hi!");
    Say("alliance_7", "مرحبا");
    EXPECT_EQ(Words(), "<b>Kim:</b> Hi!<br>\u2068<b>\u2068Kim\u2069:</b> مرحبا\u2069")
        << "in its own reading direction";
    Say("alliance_7", "Hi!");
    EXPECT_EQ(Words(), "<b>\u2068Kim\u2069:</b> مرحبا<br>\u2068<b>Kim:</b> Hi!\u2069");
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
    EXPECT_EQ(Pages().property("currentIndex"), static_cast<int>(Type::Kingdom));
}

TEST_F(ChatPreviewTest, AShortSwipeKeepsTheRoom) {
    const QQuickItem &pages = Pages();
    QQuickWindow window;
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    window.grabWindow(); // places the pages
    auto &delivery = *QQuickItemPrivate::get(window.contentItem())->deliveryAgentPrivate();
    Fingers fingers(window);
    const struct {
        int way;
        Type room;
        bool rests = true;
    } swipes[] = {{-80, Type::Alliance},        {-160, Type::Kingdom},  {80, Type::Kingdom},  {160, Type::Alliance},
                  {-160, Type::Kingdom, false}, {-160, Type::Language}, {160, Type::Kingdom}, {500, Type::Alliance}};
    for (const auto &[way, room, rests] : swipes) {
        const QPointF middle = pages.mapToScene(pages.boundingRect().center());
        fingers.Press(middle);
        for (int step = 1; step <= 20; ++step) {
            fingers.Move(middle + QPointF(way, 0) * step / 20);
            delivery.flushFrameSynchronousEvents(&window); // Qt delivers moves once per frame
        }
        fingers.Release();
        EXPECT_EQ(ChatManager::CurrentActiveChatChannel(), room) << way;
        const double place = static_cast<int>(room) * pages.width();
        const auto isAtRest = [&pages, place] {
            return !pages.property("moving").toBool() && pages.property("contentX").toDouble() == place;
        };
        if (rests) EXPECT_TRUE(PassUntil(isAtRest, 0)) << way;
    }
    Scenes::Stage()->setParentItem(nullptr);
}

} // namespace
