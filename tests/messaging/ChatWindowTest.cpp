#include "GameScene.h"
#include "account/PlayerAccount.h"
#include "account/UIModalUserMenu.h"
#include "core/RemoteConfigManager.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingRequests.h"
#include "messaging/PlayerTexts.h"
#include "messaging/chat/ChatFullWindow.h"
#include "messaging/chat/UIModalChatSettings.h"
#include "platform/QtInternals.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

using Type = ChatChannel::Type;

struct ChatWindowTest : GameScene {
    ChatWindowTest() {
        EnterGame();
        MessagingDoors::OpenChat();
        time.Advance(1);
    }

    static ChatFullWindow &Chat() { return *Component::FindFirst<ChatFullWindow>(); }
    // The visible row with a message that contains these words.
    static UITextChatMessage *Row(const QString &words) {
        for (Component *component : Component::All())
            if (auto *row = dynamic_cast<UITextChatMessage *>(component);
                row && row->IsActive() && !QtInternals::IsCulled(*row) && row->_body->text().contains(words))
                return row;
        return nullptr;
    }
    void Say(const QString &text, int player = 4713, const char *room = "alliance_7") {
        static int id = 1000;
        const json::object message{
            {"id", ++id}, {"playerId", player}, {"playerName", "Cecily"}, {"body", text.toStdString()}};
        server.Push("onChatMessage", ToText(json::object{{"channelId", room}, {"message", message}}));
        time.Advance(0.1);
    }
    void Write(const char *text) {
        Chat()._messageInput->setText(text);
        Tap(Chat()._sendButton);
    }
    void ChooseRoom(Type type) {
        Chat()._tabs->choose(static_cast<int>(type));
        time.Advance(1);
    }
};

TEST_F(ChatWindowTest, WhatIsWrittenIsShownAndWhatIsRefusedStaysInTheField) {
    Write("[ff0000]Hello[-] <b>all</b>");
    EXPECT_TRUE(Row("Hello &lt;b&gt;all&lt;/b&gt;"));
    EXPECT_EQ(Chat()._messageInput->text(), "");

    for (const char *reply : {R"({"code":500,"msg":{"errorMessage":"Too fast"}})", R"({"code":1004})"}) {
        server.AnswerOnce("chat.chatHandler.sendMessage", reply);
        Write("Not lost");
        EXPECT_EQ(Chat()._messageInput->text(), "Not lost");
        EXPECT_FALSE(Row("Not lost"));
    }
}

TEST_F(ChatWindowTest, WhoWritesOnBeforeTheReplyBeginsANewMessage) {
    InputField &field = *Chat()._messageInput;
    const auto type = [&](const char *words) {
        QInputMethodEvent event;
        event.setCommitString(words);
        QCoreApplication::sendEvent(field.input(), &event);
    };
    for (const bool isSent : {true, false}) {
        if (!isSent) server.AnswerOnce("chat.chatHandler.sendMessage", R"({"code":500,"msg":{}})");
        for (const char *words : {"Hello", "\n", "Bob"}) type(words);
        time.Advance(1);
        EXPECT_EQ(field.text(), isSent ? "Bob" : "BobHello\nBob");
    }
}

TEST_F(ChatWindowTest, TheLastMessageStandsNextToTheInputFieldHoweverManyThereAre) {
    for (int i = 0; i < 30; ++i) {
        const QString words = QString("Line %1.").arg(i);
        Say(words);
        const UITextChatMessage *row = Row(words);
        ASSERT_TRUE(row) << i;
        const qreal end = row->mapRectToScene(row->boundingRect()).bottom();
        ASSERT_NEAR(end, Chat()._messageInput->mapToScene({}).y(), 16) << i;
    }
}

TEST_F(ChatWindowTest, WhoReadsOlderMessagesStaysThereAndIsToldOfNewOnes) {
    ScrollList &list = *Chat()._messages;
    for (int i = 0; i < 100; ++i) Say("Line " + QString::number(i) + "."); // the room drops the oldest ones
    EXPECT_TRUE(list.isAtYEnd());
    EXPECT_EQ(list.RowCount(), ChatChannel::maxMessagesInHistory);

    list.positionViewAtIndex(30, QQuickItemView::Beginning);
    const QString first = "Line 51."; // a row below the upper edge
    ASSERT_TRUE(Row(first));
    const qreal place = Row(first)->mapToScene({}).y();
    Say("One");
    Say("Two");
    EXPECT_EQ(Chat()._chatArrow->isVisible(), true);
    EXPECT_EQ(Chat().property("unseen"), 2);
    ASSERT_TRUE(Row(first));
    EXPECT_NEAR(Row(first)->mapToScene({}).y(), place, 1);

    Tap(Chat()._chatArrow);
    EXPECT_TRUE(Row("Two"));
    EXPECT_FALSE(Chat()._chatArrow->isVisible());
    list.positionViewAtBeginning();
    Write("Mine");
    EXPECT_TRUE(Row("Mine")) << "the player's own words are always seen";
}

TEST_F(ChatWindowTest, NewMessagesAreSeenWithoutAnIdToo) {
    for (int i = 0; i < 30; ++i) {
        const std::string line = "Line " + std::to_string(i) + ".";
        server.Push("onChatMessage", R"({"channelId":"alliance_7","message":{"body":")" + line + R"("}})");
        time.Advance(0.1);
        EXPECT_TRUE(Row(QString::fromStdString(line))) << i;
    }
}

TEST_F(ChatWindowTest, LongWordsAreSeenToTheirEnd) {
    ScrollList &list = *Chat()._messages;
    const QString words = QString("many words ").repeated(30);
    for (int i = 0; i < 20; ++i) Say("Few.");
    Say(words);
    EXPECT_GT(Row(words)->height(), 150);
    EXPECT_TRUE(list.isAtYEnd());
    server.AnswerOnce("chat.chatHandler.translateMessage",
                      R"({"code":200,"msg":{"translation":")" + words.toStdString() + R"("}})");
    Tap(Row(words)->_translateButton);
    EXPECT_GT(Row(words)->height(), 300);
    EXPECT_TRUE(list.isAtYEnd()) << "also those of the translation";
    Chat()._messageInput->setText(words);
    EXPECT_TRUE(list.isAtYEnd()) << "above the answer that grows";
    Chat()._messageInput->setText("");
    EXPECT_TRUE(list.isAtYEnd()) << "and shrinks";
    list.positionViewAtIndex(3, QQuickItemView::Beginning);
    const qreal place = list.contentY();
    Chat()._messageInput->setText(words);
    EXPECT_EQ(list.contentY(), place) << "for whoever reads older ones";
}

TEST_F(ChatWindowTest, NobodyCanFillTheChatWithASingleMessage) {
    Say(QString(".\n").repeated(250));
    EXPECT_LT(Row(".<br>")->height(), 900);
}

TEST_F(ChatWindowTest, ATranslationBelongsToItsMessage) {
    Say("Bonjour");
    server.AnswerOnce("chat.chatHandler.translateMessage", R"({"code":500,"msg":{"errorMessage":"Not now"}})");
    Tap(Row("Bonjour")->_translateButton);
    EXPECT_TRUE(Row("Bonjour")->_translateButton->isVisible()) << "to be tried again";

    server.AnswerOnce("chat.chatHandler.translateMessage", "");
    Tap(Row("Bonjour")->_translateButton);
    EXPECT_TRUE(Row("Bonjour")->_translateButton->loading());
    time.Advance(RequestManager::longestWait);
    EXPECT_FALSE(Row("Bonjour")->_translateButton->loading()) << "no answer will come";

    server.AnswerOnce("chat.chatHandler.translateMessage", R"({"code":200,"msg":{"translation":"Good day"}})");
    Tap(Row("Bonjour")->_translateButton);
    EXPECT_EQ(Row("Bonjour")->_translatedBody->text(), "Good day");
    EXPECT_FALSE(Row("Bonjour")->_translateButton->isVisible());
    for (int i = 0; i < 20; ++i) Say("Line " + QString::number(i));
    for (int i = 10; i < 20; ++i)
        if (const auto *row = Row("Line " + QString::number(i))) EXPECT_FALSE(row->_translatedBody->isVisible()) << i;
    Chat()._messages->positionViewAtIndex(Chat()._messages->RowCount() - 21, QQuickItemView::Beginning);
    ASSERT_TRUE(Row("Bonjour"));
    EXPECT_TRUE(Row("Bonjour")->_translatedBody->isVisible());
}

TEST_F(ChatWindowTest, ABlockedPlayersWordsAreGoneAtOnceAndComeBack) {
    RemoteConfigManager::PlayerProfileEnabled = false; // otherwise a profile's menu opens
    Say("Meet at #112:100:200.");
    Tap(Row("Meet at")->_avatarButton);
    auto *menu = dynamic_cast<UIModalUserMenu *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(menu);
    EXPECT_EQ(menu->_textToCopy->text(), "Meet at #112:100:200.");
    const auto answer = [this] {
        auto *question = dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
        ASSERT_TRUE(question);
        Tap(question->okButton);
    };
    Tap(menu->_blockButton);
    answer();
    EXPECT_TRUE(GameManager::CheckIfUserIsBlocked(4713));
    EXPECT_FALSE(Row("Meet at"));
    EXPECT_TRUE(Row("blocked player"));
    ASSERT_EQ(ScreenManager::Instance()->Current, menu);
    EXPECT_EQ(menu->_textToCopy->text(), "");
    Tap(menu->_unblockButton);
    answer();
    EXPECT_TRUE(Row("<a href=\"openMap?kingdom=112&x=100&y=200\">"));
}

TEST_F(ChatWindowTest, AnotherLanguageReachesWhatWasSaidBefore) {
    Game::Account.blockedUsers[4713] = {};
    Say("Hidden");
    for (const char *language : {"German", "English"}) {
        Localization::SetLanguage(language);
        Localization::TextsChanged();
        EXPECT_TRUE(Row(ScriptLocalization::BlockedUserMessage())) << language;
    }
}

TEST_F(ChatWindowTest, EachRoomShowsItsOwnWords) {
    Say("Only for us");
    ChooseRoom(Type::Kingdom);
    EXPECT_FALSE(Row("Only for us"));
    EXPECT_GT(Chat()._messages->RowCount(), 0);
    Say("Where are you?");
    EXPECT_FALSE(Row("Where are you?"));
    server.Push("onRefreshUser", R"({"user":{"id":4711,"name":"Ann"}})"); // the player was expelled from the alliance
    time.Advance(1);
    ChooseRoom(Type::Alliance);
    EXPECT_EQ(ChatManager::CurrentActiveChatChannel(), Type::Kingdom) << "there is no such room";
}

TEST_F(ChatWindowTest, ARoomThatCantBeJoinedIsTriedAgain) {
    server.AnswerOnce("chat.chatHandler.joinChannel", R"({"code":500})");
    ChooseRoom(Type::Kingdom);
    EXPECT_EQ(Chat()._advice->text(), "That didn't work");
    Tap(Chat()._retryButton);
    EXPECT_EQ(Chat()._advice->text(), "");
    EXPECT_GT(Chat()._messages->RowCount(), 0);
}

TEST_F(ChatWindowTest, ALostConnectionDisturbsNobodyWhoWrites) {
    Chat()._messageInput->setText("Half a sentence");
    server.Drop();
    ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }));
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    ASSERT_TRUE(Component::FindFirst<ChatFullWindow>());
    EXPECT_EQ(Chat()._messageInput->text(), "Half a sentence");
    EXPECT_GT(Chat()._messages->RowCount(), 0);
    Tap(Chat()._closeButton);
    EXPECT_FALSE(UIWindow::HasHistory());
}

TEST_F(ChatWindowTest, WhoLooksAtAnotherAppComesBackToTheChatUnlessItWasClosed) {
    const auto lookElsewhere = [&] {
        GameManager::Instance()->OnApplicationPause(true);
        GameManager::Instance()->OnApplicationPause(false);
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    };
    lookElsewhere();
    ASSERT_TRUE(Component::FindFirst<ChatFullWindow>());
    Tap(Chat()._closeButton);
    lookElsewhere();
    EXPECT_FALSE(Component::FindFirst<ChatFullWindow>());
}

TEST_F(ChatWindowTest, WhatIsBegunInOneRoomIsNotSaidInAnother) {
    const auto become = [this](const char *user) {
        server.Push("onRefreshUser", user);
        time.Advance(1);
    };
    Chat()._messageInput->setText("Our secret plan");
    become(R"({"user":{"id":4711,"name":"Ann","k":12}})"); // the player was expelled from the alliance
    ASSERT_EQ(ChatManager::CurrentActiveChatChannel(), Type::Kingdom);
    EXPECT_EQ(Chat()._messageInput->text(), "");
    Chat()._messageInput->setText("Who takes me in?");
    become(R"({"user":{"id":4711,"name":"Ann","k":13}})");
    EXPECT_EQ(Chat()._messageInput->text(), "") << "another kingdom";
    become(R"({"user":{"id":4711,"name":"Ann","k":12}})");
    EXPECT_EQ(Chat()._messageInput->text(), "Who takes me in?");
    become(R"({"user":{"id":4711,"name":"Ann","k":12,"allianceId":7}})");
    EXPECT_EQ(Chat()._messageInput->text(), "Who takes me in?") << "whoever writes is not interrupted";
    ChooseRoom(Type::Alliance);
    EXPECT_EQ(Chat()._messageInput->text(), "Our secret plan");
    Tap(Chat()._sendButton);
    ChooseRoom(Type::Kingdom);
    ChooseRoom(Type::Alliance);
    EXPECT_EQ(Chat()._messageInput->text(), "");
}

TEST_F(ChatWindowTest, ThePlayerChoosesABubble) {
    Tap(Chat()._personalizeButton);
    auto *settings = dynamic_cast<UIModalChatSettings *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(settings);
    ASSERT_EQ(settings->_bubbles->count(), 2);
    const auto bubble = [settings](int i) {
        return dynamic_cast<UIChatBubbleListing *>(settings->_bubbles->itemAt(i));
    };
    server.AnswerOnce("city.cityHandler.useVanityChatBubble", R"({"code":500})");
    Tap(bubble(1));
    EXPECT_EQ(Game::Account.ActiveChatBubbleId, 0);
    Tap(bubble(1));
    EXPECT_EQ(Game::Account.ActiveChatBubbleId, 623);
    EXPECT_TRUE(bubble(1)->_checkmark->isVisible());
    EXPECT_FALSE(bubble(0)->_checkmark->isVisible());
    Localization::TextsChanged(); // the newest translation has arrived
    EXPECT_EQ(bubble(1)->_sample->property("kind").toInt(), UITextChatMessage::Own);
    Tap(bubble(1));
    EXPECT_EQ(server.Received("city.cityHandler.useVanityChatBubble").size(), 2) << "it is worn already";
}

TEST_F(ChatWindowTest, PlacesInWordsAreLinks) {
    const QString link = "<a href=\"openMap?kingdom=112&x=100&y=200\">#112:100:200</a>";
    const struct {
        const char *words;
        QString markup;
    } rows[] = {
        {"Here: ~#112:100:200~", "Here: " + link},
        {"Meet at #112:100:200.", "Meet at " + link + "."},
        {"#112:100:200 and #112:100:2001", link + " and #112:100:2001"},
        {"We are #1! Meet at #112:100:200: now", "We are #1! Meet at " + link + ": now"},
        {"هاجموا #١١٢:١٠٠:٢٠٠ الآن", "هاجموا " + QString(link).replace(">#112:100:200", ">#١١٢:١٠٠:٢٠٠") + " الآن"},
        {"集合#112：100：200！", "集合" + QString(link).replace(">#112:100:200", ">#112：100：200") + "！"},
        {"集合#112:100:200：8点", "集合" + link + "：8点"}, // at eight
        {"#112:100:200:5", "#112:100:200:5"},
        {"#112:100", "#112:100"},
        {"#112:x:200", "#112:x:200"},
        {"#300:100:200", "#300:100:200"}, // no such kingdom
        {"#112:512:200", "#112:512:200"}, // beyond its border
        {"~#112:100:200~, #112:100:200 or ~#112:3:4~",
         link + ", " + link + " or <a href=\"openMap?kingdom=112&x=3&y=4\">#112:3:4</a>"},
        {"<a href=\"x\">#1</a>\n", "&lt;a href=&quot;x&quot;&gt;#1&lt;/a&gt;<br>"},
        {"Dear all,\n\n\n \n\n\n  Ann", "Dear all,<br><br><br> &nbsp;Ann"},
    };
    for (const auto &[words, markup] : rows) EXPECT_EQ(PlayerTexts::Marked(words), markup);
    EXPECT_EQ(PlayerTexts::WithoutCodes("[b]5[/b] [12] [url=x]men[/url][-]"), "5 [12] men");
}

} // namespace
