#include "GameScene.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "messaging/mail/window/UIModalComposeMail.h"
#include "messaging/mail/window/UIModalWelcomeBack.h"
#include "messaging/mail/window/UIWindowMail.h"
#include "state/Game.h"
#include "ui/framework/ScreenManager.h"

namespace {

struct MailWindowTest : GameScene {
    static BaseScreen *Current() { return ScreenManager::Instance()->Current; }
    UIWindowMail &OpenMail(MailCategory category) {
        Game::Mail.SelectedMailCategory = category;
        ScreenManager::Instance()->OpenScreen("Window - Mail");
        time.Advance(1);
        auto *mail = dynamic_cast<UIWindowMail *>(Current());
        if (!mail) throw std::runtime_error("The mail did not open");
        return *mail;
    }
};

TEST_F(MailWindowTest, GreetsThoseWhoWereAwayAndLeadsToTheirLetter) {
    server.world.mail["welcomeBackLetter"] = server.world.mail["systemMessages"].at("4");
    EnterGame();
    ASSERT_TRUE(PassUntil([] { return dynamic_cast<UIModalWelcomeBack *>(Current()) != nullptr; }));
    auto *greeting = dynamic_cast<UIModalWelcomeBack *>(Current());
    EXPECT_TRUE(greeting->welcomeBackLabel->text().contains("30"));
    Tap(greeting->showMeButton);
    ASSERT_TRUE(PassUntil([] { return dynamic_cast<UIWindowMail *>(Current()) != nullptr; }));
    time.Advance(1);
    auto *mail = dynamic_cast<UIWindowMail *>(Current());
    EXPECT_EQ(Game::Mail.SelectedMailCategory, MailCategory::System);
    EXPECT_TRUE(mail->_reportView->isVisible());
}

TEST_F(MailWindowTest, DeletesWhatIsSelectedAndNothingElse) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    std::vector<std::uint32_t> before;
    for (const auto &[id, thread] : Game::Mail.MailThreads) before.push_back(id);
    ASSERT_GT(before.size(), 2u);
    Tap(mail._selectButton);
    mail._listingView->_list->ensurePolished(); // makes the rows in sight
    auto *row = qobject_cast<UIMailListing *>(mail._listingView->_list->itemAtIndex(0));
    ASSERT_TRUE(row);
    Tap(row->_button);
    EXPECT_EQ(mail._listingView->GetAllSelectedThreads(), std::vector{before.front()});
    Tap(mail._deleteButton);
    time.Advance(1);
    for (const std::uint32_t id : before) EXPECT_EQ(Game::Mail.MailThreads.Contains(id), id != before.front()) << id;
}

TEST_F(MailWindowTest, KeepsAMessageThatTheServersRefuse) {
    EnterGame();
    server.AnswerAlways("city.messagesHandler.startConversation", R"({"code":500,"msg":"Not now"})");
    ScreenManager::Instance()->OpenScreen<UIModalComposeMail>("Modal - Compose Mail", [](auto &mail) {
        mail.Set({4712, "Bertram"});
    });
    time.Advance(1);
    auto *compose = dynamic_cast<UIModalComposeMail *>(Current());
    ASSERT_TRUE(compose);
    EXPECT_EQ(compose->_toField->text(), "Bertram");
    compose->_subjectField->setText("Iron");
    compose->_replyField->setText("Do you have some?");
    Tap(compose->_sendButton);
    EXPECT_EQ(compose->_replyField->text(), "Do you have some?");
    EXPECT_NE(Sent("city.messagesHandler.startConversation"), "nothing");
}

} // namespace
