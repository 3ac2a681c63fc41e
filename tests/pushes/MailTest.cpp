#include "PushTest.h"
#include "messaging/MessagingEvents.h"
#include "messaging/MessagingRequests.h"
#include "messaging/mail/MailConversation.h"

namespace {

class MailTest : public PushTest {
  protected:
    MailTest() {
        LISTEN(UpdateConversation), LISTEN(UpdateInbox), LISTEN(UpdateGroupReports), LISTEN(UpdateUnreadThreads),
            LISTEN(UpdateUnreadMessages), LISTEN(UpdateUnreadArenaReports);
        Game::Mail.SelectedMailCategory.reset();
        Game::Mail.m_UnreadConversations = Game::Mail.m_UnreadReports = 0;
        Game::Mail.MailsThreadUnreadCounter.clear();
    }

    // The numbers of unread conversations and personal threads, then the threads with their messages or reports.
    static std::string Mail() {
        std::string text = Text(Game::Mail.m_UnreadConversations, Game::Mail.MailsThreadUnreadCounter.Get(1));
        for (const auto &[id, thread] : Game::Mail.MailThreads) {
            text += " | " + std::to_string(id) + (thread->IsRead ? "" : "*") + ":";
            if (const auto conversation = std::dynamic_pointer_cast<MailThreadConversation>(thread))
                for (const MailConversationMessage &message : conversation->Messages)
                    text += " " + message.Body.toStdString();
            if (const auto group = std::dynamic_pointer_cast<MailThreadGroup>(thread))
                for (const MailThreadGroup::ReportGroup &report : group->Reports)
                    text += " " + std::to_string(report.Id);
        }
        return text;
    }
};

TEST_F(MailTest, MessagesReachTheMailThatIsOpen) {
    const char *first = R"({"id":5,"threadId":8,"threadType":"Personal","isNew":true,"body":"hi",
        "timestamp":"2024-03-05T10:00:00.000Z","sender":{"id":9},"conversation":{"id":3,"subject":"War"}})";
    Check({{"onNewMessage", first, Mail, "0 0"}}); // the mail was never opened
    Game::Mail.SelectedMailCategory = MailCategory::Alliance;
    Game::Mail.HasFirstPage = true;
    Check({{"onNewMessage", first, Mail, "0 1", "UpdateUnreadThreads"}});
    Game::Mail.SelectedMailCategory = MailCategory::Personal;
    server.AnswerOnce("city.messagesHandler.getMessages",
                      R"({"code":200,"msg":[{"id":2,"body":"old","timestamp":"2024-03-05T07:00:00.000Z"},{"id":3}]})");
    Check({
        {"onNewMessage", first, Mail, "1 2 | 8*: hi", "UpdateUnreadThreads UpdateInbox UpdateUnreadMessages"},
        {"onNewMessage",
         R"({"id":6,"threadId":8,"body":"ho","read":true,"timestamp":"2024-03-05T09:00:00.000Z","sender":{"id":9}})",
         Mail, "2 2 | 8*: ho hi", "UpdateConversation UpdateInbox UpdateUnreadMessages"},
        {"onNewMessage", // the player's own, in a new thread
         R"({"id":7,"threadId":9,"isNew":true,"body":"hey","timestamp":"2024-03-05T11:00:00.000Z","sender":{"id":4711},
             "conversation":{"id":4,"threadId":9}})",
         Mail, "2 2 | 9: hey | 8*: ho hi", "UpdateInbox UpdateUnreadMessages"},
        {"onNewMessage", // of a conversation that the client does not have: it asks for the rest
         R"({"id":4,"threadId":10,"body":"new","timestamp":"2024-03-05T08:00:00.000Z","sender":{"id":9},
             "conversation":{"id":12}})",
         Mail, "3 2 | 9: hey | 8*: ho hi | 10*:  old new", "UpdateInbox UpdateUnreadMessages UpdateConversation"},
    });
    const auto &asked = server.Received("city.messagesHandler.getMessages");
    ASSERT_EQ(asked.size(), 1);
    EXPECT_EQ(ToText(*asked[0]), R"({"conversationId":12,"fromId":4})");
}

TEST_F(MailTest, ReportsReachTheMailThatIsOpen) {
    constexpr char counts[] = "UpdateUnreadThreads UpdateUnreadMessages UpdateUnreadArenaReports";
    const std::string stored = std::string(counts) + " UpdateInbox";
    const std::string grouped = std::string(counts) + " UpdateGroupReports UpdateInbox";
    Game::CreateNewMailThread(json::value{{"threadId", 20},
                                          {"itemType", "Group"},
                                          {"itemId", "Gather"},
                                          {"readAt", "2024-03-05T10:00:00.000Z"},
                                          {"details", {{{"id", 1}, {"timestamp", "2024-03-05T09:00:00.000Z"}}}}});
    const auto report = [](const char *type, int id) {
        return R"({"report":{"thread":{"threadId":)" + std::to_string(id)
               + R"(,"threadType":"Reports","itemType":"Report","updatedAt":"2024-03-05T10:00:00.000Z","type":")" + type
               + R"("},"details":{}}})";
    };
    const std::string scout = report("staminaRefund", 11), trade = report("trade", 12), unknown = report("dance", 13);
    Check({{"onNewReport", scout.c_str(), Mail, "0 0 | 20: 1", counts}});
    Game::Mail.SelectedMailCategory = MailCategory::Reports;
    Game::Mail.HasFirstPage = true;
    Check({
        {"onNewReport", scout.c_str(), Mail, "0 0 | 11*: | 20: 1", stored.c_str()},
        {"onNewReport", trade.c_str(), Mail, "0 0 | 11*: | 20: 1", stored.c_str()},
        {"onNewReport", unknown.c_str(), Mail, "0 0 | 11*: | 20: 1", stored.c_str()},
    });
    Game::Mail.SelectedMailCategory = MailCategory::Personal;
    Check(
        {{"onNewReport", // another one of the group
          R"({"report":{"id":2,"timestamp":"2024-03-05T11:00:00.000Z","thread":{"threadId":20,"threadType":"Reports"}}})",
          Mail, "0 0 | 20*: 2 1 | 11*:", grouped.c_str()}});
}

TEST_F(MailTest, AThreadIsReadAsItsKindWritesIt) {
    const MailThreadReport fort(
        json::value{{"itemId", 4}, {"type", "rally"}, {"details", {{"targetType", "Fort"}}}, {"status", "read"}});
    EXPECT_EQ(fort.ClientType, MailThreadReport::ReportType::RallyFort);
    EXPECT_EQ(fort.Id, 4);
    EXPECT_TRUE(fort.IsRead);
    const MailThreadReport gift(json::value{
        {"itemId", 4}, {"id", 5}, {"type", "buyerBuyForAFriend"}, {"status", "Read"}, {"updatedAt", 1709632800}});
    EXPECT_EQ(gift.ClientType, MailThreadReport::ReportType::BuyForAFriendResult);
    EXPECT_EQ(gift.Id, 5);
    EXPECT_FALSE(gift.IsRead);
    EXPECT_EQ(gift.UpdatedAt, DateTime(std::chrono::seconds(1709632800)));
}

} // namespace
