#include "GameScene.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceDefinitions.h"
#include "messaging/MessagingDoors.h"
#include "messaging/chat/ChatLanguage.h"
#include "messaging/chat/ChatManager.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

using Type = ChatChannel::Type;
using Status = ChatChannel::Status;

namespace {

class ChatTest : public GameScene {
  protected:
    ChatChannel &alliance = ChatManager::GetChatChannel(Type::Alliance),
                &kingdom = ChatManager::GetChatChannel(Type::Kingdom),
                &language = ChatManager::GetChatChannel(Type::Language);

    ChatTest() { Game::SetSelectedLanguageChat("German"); }

    QStringList Rooms(const char *route) {
        QStringList rooms;
        for (const JsonPtr &body : server.Received(route)) rooms.append(ConvertJson::ToString(Node(body)["channelId"]));
        return rooms;
    }
    QStringList Joined() { return Rooms("chat.chatHandler.joinChannel"); }
    QStringList Left() { return Rooms("chat.chatHandler.leaveChannel"); }
    void Talk(const char *room, int messages) {
        for (int i = 0; i < messages; ++i)
            server.Push("onChatMessage",
                        R"({"channelId":")" + std::string(room) + R"(","message":{"id":9,"body":"hi"}})");
        time.Advance(0);
    }
};

TEST_F(ChatTest, TheAlliancesRoomIsJoinedAtTheLoginAndShowsWhatIsSaid) {
    EnterGame();
    EXPECT_EQ(Joined(), QStringList("alliance_7")) << "only one room";
    EXPECT_EQ(ChatManager::CurrentActiveChatChannel(), Type::Alliance);
    const std::size_t before = alliance.GetHistory(true).size();
    EXPECT_GT(before, 0);

    StartRoutine(ChatManager::SendChatMessage("Hello <b>all</b>"));
    time.Advance(0.1);
    ASSERT_EQ(alliance.GetHistory(true).size(), before + 1) << "shown when the servers send it back";
    EXPECT_EQ(alliance.GetHistory(true).back().GetPreviewString(40), "<b>Ann:</b> Hello &lt;b&gt;all&lt;/b&gt;");
    time.Advance(5);
    EXPECT_EQ(alliance.GetHistory(true).size(), before + 2) << "somebody answers";
}

TEST_F(ChatTest, ARoomCountsWhatComesWhileAnotherOneIsSeen) {
    EnterGame();
    Talk("alliance_7", 1);
    Talk("kingdom", 1);
    EXPECT_EQ(alliance.UnreadMessagesCount, 0);
    EXPECT_EQ(kingdom.GetHistory(false).size(), 0) << "not joined";

    ChatManager::SetCurrentActiveChatChannel(Type::Kingdom);
    time.Advance(0.1);
    Talk("kingdom", 100);
    Talk("alliance_7", 3);
    EXPECT_EQ(kingdom.UnreadMessagesCount, 0);
    EXPECT_EQ(kingdom.GetHistory(false).size(), ChatChannel::maxMessagesInHistory);
    EXPECT_EQ(alliance.UnreadMessagesCount, 3);

    ChatManager::SetCurrentActiveChatChannel(Type::Alliance);
    time.Advance(0.1);
    EXPECT_EQ(alliance.UnreadMessagesCount, 0);
    EXPECT_EQ(Joined(), QStringList({"alliance_7", "kingdom"}));
    EXPECT_EQ(Left(), QStringList("kingdom"));
}

TEST_F(ChatTest, RoomsAreJoinedOneByOneAndOnlyThoseThatThePlayerStillMeans) {
    EnterGame();
    server.AnswerOnce("chat.chatHandler.joinChannel", R"({"code":3001})");
    ChatManager::Connect(Type::Kingdom, false);
    ChatManager::Connect(Type::Language, false);
    EXPECT_EQ(language.ChannelStatus, Status::Connecting);
    Game::SetSelectedLanguageChat("French");
    ChatManager::Connect(Type::Language, true);
    time.Advance(0);
    EXPECT_EQ(kingdom.ChannelStatus, Status::ConnectError);
    time.Advance(0.1);
    EXPECT_EQ(Joined(), QStringList({"alliance_7", "kingdom", "language_French"}));

    Game::SetSelectedLanguageChat("Italian");
    ChatManager::Connect(Type::Language, true);
    Game::SetSelectedLanguageChat("Spanish"); // before the Italian room has been joined
    ChatManager::Connect(Type::Language, true);
    time.Advance(0.1);
    EXPECT_EQ(Joined().last(), "language_Spanish");
    EXPECT_EQ(language.ChannelStatus, Status::Connected);
    ChatManager::Connect(Type::Kingdom, false);
    kingdom.Disconnect(true);
    time.Advance(0.1);
    EXPECT_EQ(kingdom.ChannelStatus, Status::NotJoined);
    EXPECT_EQ(Left(), QStringList({"language_French", "language_Italian", "kingdom"}));
}

TEST_F(ChatTest, SlowServersKeepNobodyOut) {
    EnterGame();
    server.connector.work = 25;
    ChatManager::Connect(Type::Kingdom, false);
    ChatManager::Connect(Type::Language, false);
    time.Advance(11);
    EXPECT_EQ(kingdom.ChannelStatus, Status::ConnectError) << "the player can try again";
    EXPECT_EQ(Joined().size(), 3) << "the other room isn't held up";
    ChatManager::Connect(Type::Kingdom, false);
    time.Advance(15);
    EXPECT_EQ(kingdom.ChannelStatus, Status::Connected) << "by the first attempt";
    time.Advance(60);
    for (const ChatChannel *room : {&kingdom, &language}) EXPECT_EQ(room->ChannelStatus, Status::Connected);
    EXPECT_EQ(Left(), QStringList());
}

TEST_F(ChatTest, NobodyCanWriteAMessageThatKeepsOthersOut) {
    EnterGame();
    server.AnswerOnce("chat.chatHandler.joinChannel", R"({"code":200,"msg":{"channelHistory":[
        {"channelId":"kingdom","message":{"id":1,"body":
            "{\"type\":\"Announcement\",\"text\":\"activatedExpertise\",\"level\":99999999999}"}},
        {"channelId":"kingdom","message":{"id":2,"body":"hi"}}]}})");
    ChatManager::Connect(Type::Kingdom, false);
    time.Advance(0.1);
    EXPECT_EQ(kingdom.ChannelStatus, Status::Connected);
    ASSERT_EQ(kingdom.History().size(), 1);
    EXPECT_EQ(kingdom.History()[0].Body, "hi");
}

TEST_F(ChatTest, NobodyCanPushOutWhatOthersSaid) {
    EnterGame();
    const std::size_t before = alliance.History().size();
    for (int i = 0; i < 100; ++i)
        server.Push("onChatMessage", R"({"channelId":"alliance_7","message":{"playerId":9,
                                         "body":"{\"type\":\"Image\",\"text\":\"x\"}"}})");
    time.Advance(0.1);
    EXPECT_EQ(alliance.History().size(), before);
}

TEST_F(ChatTest, WhatPlayersWriteIsNoAnnouncement) {
    EnterGame();
    StartRoutine(ChatManager::SendChatMessage(R"({"type":"Announcement","text":"left"})"));
    time.Advance(0.1);
    ChatMessage message;
    message.Read(server.Received("chat.chatHandler.sendMessage").back()); // from servers that don't wrap it
    EXPECT_EQ(message.MessageType, ChatMessage::ChatMessageType::Text);
}

TEST_F(ChatTest, WhoLeavesTheAllianceFindsTheKingdomsRoom) {
    EnterGame();
    std::vector<Type> told;
    const Subscription listening = ChatManager::OnRoomChanged.Subscribe([&told](Type type) { told.push_back(type); });
    server.Push("onRefreshUser", R"({"user":{"id":4711,"name":"Ann","allianceId":7}})");
    server.Push("onRefreshUser", R"({"user":{"id":4711,"name":"Ann"}})");
    time.Advance(0.1);
    EXPECT_EQ(Left(), QStringList("alliance_7"));
    EXPECT_EQ(Joined().last(), "kingdom");
    EXPECT_THAT(told, testing::ElementsAre(Type::Kingdom));
    ASSERT_EQ(alliance.GetHistory(true).size(), 1);
    EXPECT_EQ(alliance.GetHistory(true)[0].Body, "Join an alliance");
    EXPECT_EQ(alliance.GetHistory(false).size(), 0);
}

TEST_F(ChatTest, WhatIsSaidBehindAWindowIsUnreadUntilTheChatOpens) {
    EnterGame();
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    time.Advance(1);
    Talk("alliance_7", 2);
    StartRoutine(ChatManager::SendChatMessage("hi"));
    time.Advance(0.1);
    EXPECT_EQ(alliance.UnreadMessagesCount, 2) << "the player's own isn't news";
    MessagingDoors::OpenChat();
    time.Advance(1);
    Talk("alliance_7", 1);
    EXPECT_EQ(alliance.UnreadMessagesCount, 0);
}

TEST_F(ChatTest, AfterALostConnectionEveryMessageCountsOnce) {
    EnterGame();
    ChatManager::SetCurrentActiveChatChannel(Type::Kingdom);
    time.Advance(0.1);
    Talk("alliance_7", 2);
    server.Drop();
    ASSERT_TRUE(PassUntil([this] { return Joined().size() == 4 && alliance.ChannelStatus == Status::Connected; }));
    EXPECT_EQ(ChatManager::CurrentActiveChatChannel(), Type::Kingdom) << "the player stays where they were";
    EXPECT_EQ(alliance.UnreadMessagesCount, 0);
    Talk("alliance_7", 1);
    EXPECT_EQ(alliance.UnreadMessagesCount, 1);
}

TEST_F(ChatTest, WhoMovesToAnotherKingdomFindsItsRoom) {
    EnterGame();
    ChatManager::SetCurrentActiveChatChannel(Type::Kingdom);
    time.Advance(0.1);
    for (const int kingdomId : {12, 13, 13}) {
        server.Push("onRefreshUser", R"({"user":{"id":4711,"allianceId":7,"k":)" + std::to_string(kingdomId) + "}}");
        time.Advance(0.1);
    }
    EXPECT_EQ(Joined(), QStringList({"alliance_7", "kingdom", "kingdom"}));
    EXPECT_EQ(Left(), QStringList("kingdom"));
}

TEST_F(ChatTest, APreviewIsOneLineOfWhatWasSaid) {
    EnterGame();
    Game::Account.blockedUsers[13].UserId = 13;
    const struct {
        int player;
        const char *body, *preview;
    } rows[] = {
        {9, "hi", "<b>K&amp;m:</b> hi"},
        {13, "hi", "<i>Message from a blocked player</i> "},
        {9, " one\ntwo three ", "<b>K&amp;m:</b> one two th..."},
        {9, "{\"type\":5}", "<b>K&amp;m:</b> {&quot;type&quot;:5}"},
        {9, R"({"type":"Text","text":"5 < 6"})", "<b>K&amp;m:</b> 5 &lt; 6"},
        {9, R"({"type":"text","text":"hi"})", ""},
        {9, R"({"type":"Image","text":"cat.png"})", ""},
        {9, R"({"type":"announcement","text":"joined"})", "K&amp;m has joined the alliance"},
        {9, R"({"type":"Announcement","text":"Left"})", "K&amp;m has left the alliance"},
        {9, R"({"type":"Announcement","text":"activatedExpertise","expertiseId":0})", ""},
        {9, R"({"type":"Announcement","text":"Free gold!"})", "<b>K&amp;m:</b> Free gold!"},
    };
    for (const auto &[player, body, preview] : rows) {
        ChatMessage message;
        message.Read(json::value{{"playerId", player}, {"playerName", "K&m"}, {"body", body}});
        EXPECT_EQ(message.GetPreviewString(10), preview) << body;
    }
}

TEST_F(ChatTest, OnePlayerBlockedTwiceUnblocksNobody) {
    server.world.player["blockedUsers"] = {{{"id", 4713}}, {{"id", 4713}}, {{"id", 4714}}};
    EnterGame();
    EXPECT_TRUE(GameManager::CheckIfUserIsBlocked(4714));
}

} // namespace
