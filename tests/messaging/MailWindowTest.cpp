#include "GameScene.h"
#include "account/PlayerAccount.h"
#include "core/GameManager.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessageDrafts.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingRequests.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/mail/window/UIModalComposeMail.h"
#include "messaging/mail/window/UIModalWelcomeBack.h"
#include "messaging/mail/window/UIWindowMail.h"
#include "messaging/reports/groups/UIMailGroupView.h"
#include "messaging/reports/messages/UIMailReportSystemMessage.h"
#include "platform/Preferences.h"
#include "platform/Scenes.h"
#include "practice/Armies.h"
#include "practice/Mailbox.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <QQuickWindow>

namespace {

struct MailWindowTest : GameScene {
    static BaseScreen *Current() { return ScreenManager::Instance()->Current; }
    template<class Screen> Screen &Seen() {
        if (!PassUntil([] { return dynamic_cast<Screen *>(Current()) != nullptr; }))
            throw std::runtime_error("The screen did not open");
        time.Advance(1);
        return dynamic_cast<Screen &>(*Current());
    }
    UIWindowMail &OpenMail(MailCategory category) {
        Game::Mail.SelectedMailCategory = category;
        ScreenManager::Instance()->OpenScreen("Window - Mail");
        return Seen<UIWindowMail>();
    }
    std::shared_ptr<MailThreadConversation> OpenNewLetter(UIWindowMail &mail) {
        mail._tabs->chosen(static_cast<int>(MailCategory::Personal) - 1);
        time.Advance(1);
        practice::DeliverMessage(server, 1, "Ore", "Do you have some?");
        time.Advance(1);
        for (const auto &[id, thread] : Game::Mail.MailThreads)
            if (thread->GetTitle().contains("Ore")) {
                mail._listingView->OnOpen(thread);
                return std::dynamic_pointer_cast<MailThreadConversation>(thread);
            }
        throw std::runtime_error("The letter did not arrive");
    }
};

TEST_F(MailWindowTest, GreetsThoseWhoWereAwayAndLeadsToTheirLetter) {
    server.world.mail["welcomeBackLetter"] = server.world.mail["systemMessages"].at("4");
    for (json::value &pack : server.world.events["onRefreshStorePacks"].as_array())
        pack.as_object()["showPopup"] = true; // offers wait until then
    QQuickWindow window;                      // lays out the letter
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    EnterGame();
    auto &greeting = Seen<UIModalWelcomeBack>();
    EXPECT_TRUE(greeting.welcomeBackLabel->text().contains("30"));
    Tap(greeting.showMeButton);
    EXPECT_TRUE(Seen<UIWindowMail>()._reportView->isVisible());
    EXPECT_EQ(Game::Mail.SelectedMailCategory, MailCategory::System);
    window.grabWindow();
    const auto *letter = Component::FindFirst<UIMailReportSystemMessage>();
    const QRectF collect = letter->_collectButton->mapRectToItem(letter, letter->_collectButton->boundingRect());
    EXPECT_TRUE(letter->boundingRect().contains(collect)) << "the gift expires";
    Scenes::Stage()->setParentItem(nullptr);
}

TEST_F(MailWindowTest, AFightIsToldWithItsPrizesAndLeadsToItsReport) {
    server.world.mail.erase("welcomeBackLetter");
    EnterGame();
    json::object won{{"result", "victory"},
                     {"monster", {{"level", 3}}},
                     {"loot", {{"items", json::array({{{"id", 103}, {"amount", 2}}})}}}};
    practice::DeliverReport(server, "monsterAttack", std::move(won));
    time.Advance(0.5);
    const UINotification &notices = *UINotification::Instance();
    EXPECT_TRUE(notices._notification->Title().startsWith("Victory!"));
    EXPECT_EQ(notices._notification->RewardRows().size(), 1);
    Tap(notices._notification->_door);
    UIWindowMail &mail = Seen<UIWindowMail>();
    EXPECT_TRUE(mail._reportView->isVisible());
    EXPECT_EQ(Game::Mail.SelectedMailCategory, MailCategory::Reports);

    const auto closeAndOpen = [&](const auto &open) {
        mail.Close();
        time.Advance(1);
        open();
        Seen<UIWindowMail>();
    };
    const std::uint32_t report = Game::Mail.MailThreads.begin()->first;
    server.AnswerOnce("city.messagesHandler.getThreads", R"({"code":500})");
    closeAndOpen([&] { MessagingDoors::OpenMail(MailCategory::Reports, report); });
    closeAndOpen([] { MessagingDoors::OpenMail(); });
    EXPECT_TRUE(mail._listingView->isVisible()) << "what did not come is not opened another day";
    EXPECT_FALSE(notices._notification->isVisible());
    closeAndOpen([] { MessagingDoors::OpenMail(MailCategory::Reports, 424242); });
    EXPECT_TRUE(notices._notification->isVisible()) << "it was deleted";
    for (int later = 0; later < 12; ++later) practice::DeliverReport(server, "staminaRefund", {});
    closeAndOpen([&] { MessagingDoors::OpenMail(MailCategory::Reports, report); });
    EXPECT_TRUE(mail._reportView->isVisible()) << "from the second page";
}

TEST_F(MailWindowTest, AnArmyThatComesHomeWithNothingSaysSo) {
    server.world.mail.erase("welcomeBackLetter");
    EnterGame();
    const json::object field{{"location", practice::DisplayedPlace(Game::m_User->GridPosition())}};
    practice::DeliverInGroup(server, "Gather", {{"fromTile", field}});
    time.Advance(0.5);
    const UINotification &notices = *UINotification::Instance();
    EXPECT_EQ(notices._notification->Title(), "Gathering");
    Tap(notices._notification->_door);
    EXPECT_TRUE(Component::FindFirst<UIMailGroupView>()->isVisible());
}

TEST_F(MailWindowTest, ResourcesFromAnAllyAreTold) {
    server.world.mail.erase("welcomeBackLetter");
    EnterGame();
    const json::object ally{{"id", 4713}, {"name", "Cecily"}}, player{{"id", Game::m_User->Id}, {"name", "Ann"}};
    const auto deliver = [this](const json::object &from, const json::object &to) {
        practice::DeliverInGroup(server, "Trade", {{"sender", from}, {"receiver", to}, {"resources", {{"2", 5000}}}});
        time.Advance(0.5);
    };
    const auto &notice = UINotification::Instance()->_notification;
    deliver(player, ally);
    EXPECT_FALSE(notice.IsVisible()) << "players know that their own traders arrive";
    deliver(ally, player);
    EXPECT_EQ(notice->Title(), "Cecily");
    EXPECT_EQ(notice->RewardRows().size(), 1);
    UINotification::ShowWithRewards("Quest", {{"gold_l", "20"}}, {});
    EXPECT_EQ(notice->Title(), "Quest") << "players see at once what they claim";
}

TEST_F(MailWindowTest, NoticesOfSpecialVictoriesShineAndSayWhy) {
    server.world.mail.erase("welcomeBackLetter");
    EnterGame();
    const struct {
        const char *type, *details, *title, *text;
    } rows[] = {
        {"monsterAttack", R"({"result":"victory","monster":{"level":3}})", "", ""},
        {"monsterAttack", R"({"result":"victory","isFirstKill":true,"monster":{"level":3,"type":1}})",
         "Victory! Ogre Level 3", "You can now attack level 4!"},
        {"rally", R"({"targetType":"Fort","winner":"attacker","defender":{"type":1,"level":5},"attacker":{"members":[
             {"player":{"id":1,"name":"Kim"}},{"player":{"id":4711}},{"player":{"id":2,"name":"<b>"}}]}})",
         "Victory! Monster Fort, level 5", "Together with Kim, <b>"},
        {"attack", R"({"targetType":"Player","winner":"defender","battleAt":{"x":6456,"y":468},"defender":{"id":4711},
                       "attacker":{"id":5,"name":"Kim"}})",
         "Victory! Your walls have held!", "Kim attacked you"},
        {"attack", R"({"targetType":"Player","winner":"attacker","battleAt":{"x":6456,"y":468},"defender":{"id":4711},
                       "attacker":{"id":5,"name":"Kim"}})",
         "", ""},
    };
    for (const auto &[type, details, title, text] : rows) {
        practice::DeliverReport(server, type, ParseJson(details).get()->as_object());
        time.Advance(0.5);
        const UIComponentNotification &notice = *UINotification::Instance()->_notification;
        EXPECT_EQ(notice.IsFeat(), *title != 0) << details;
        if (notice.IsFeat()) {
            EXPECT_EQ(notice.Title(), title);
            EXPECT_EQ(Utils::WithoutIsolation(notice.Description()), text);
        }
        UINotification::StopShowingNotifications();
    }
}

TEST_F(MailWindowTest, FromAReportThatANoticeOpenedTheArrowsLeadOn) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    const auto first = Game::Mail.MailThreads.begin();
    mail._listingView->OnOpen(first->second); // the player is reading another one
    MessagingDoors::OpenMail(MailCategory::Reports, std::next(first)->first);
    time.Advance(1);
    const auto open = Game::Mail.Open;
    mail._reportView->Header().OnStep(1);
    EXPECT_NE(Game::Mail.Open, open);
}

TEST_F(MailWindowTest, OnlyMessagesWithAWorkingLinkHaveAButton) {
    using enum MailThreadSystemMessage::SystemMessageType;
    for (const auto &[link, type] :
         {std::pair("https://example.org/news", Link), {" https://example.org ", Link}, {"file:///a?https:", Normal}})
        EXPECT_EQ(MailThreadSystemMessage(json::value{{"id", 1}, {"link", link}}).MessageType, type) << link;
}

TEST_F(MailWindowTest, ANewMessageOfTheGameJoinsItsOpenList) {
    json::object &messages = server.world.mail["systemMessages"].as_object();
    const json::value late = messages.at("2");
    messages.erase("2");
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::System);
    mail._tabs->chosen(static_cast<int>(MailCategory::System) - 1);
    time.Advance(1);
    const std::size_t before = mail._listingView->Rows().size();
    messages["2"] = late;
    practice::PushUnreadCounts(server); // the only news of it
    time.Advance(2);
    EXPECT_EQ(mail._listingView->Rows().size(), before + 1);
}

TEST_F(MailWindowTest, WhatArrivesInAnOpenGroupIsRead) {
    EnterGame();
    practice::DeliverInGroup(server, "Gather", {});
    OpenMail(MailCategory::Reports);
    const auto group = std::ranges::find_if(Game::Mail.MailThreads, [](const auto &entry) {
        return std::dynamic_pointer_cast<MailThreadGroup>(entry.second) != nullptr;
    });
    ASSERT_NE(group, Game::Mail.MailThreads.end());
    MessagingDoors::OpenMail(MailCategory::Reports, group->first);
    time.Advance(2);
    const auto unread = [] { return Game::Mail.MailsThreadUnreadCounter.Get(static_cast<int>(MailCategory::Reports)); };
    const auto marked = [] {
        return std::ranges::count_if(Component::All(), [](const Component *component) {
            const auto *row = dynamic_cast<const UIGroupComponentItemListing *>(component);
            return row && row->_isNewIcon->isVisible();
        });
    };
    const auto before = unread();
    const auto markedBefore = marked();
    practice::DeliverInGroup(server, "Gather", {});
    time.Advance(2);
    EXPECT_EQ(unread(), before);
    EXPECT_EQ(marked(), markedBefore + 1) << "the player still sees which ones are new";
}

TEST_F(MailWindowTest, AGroupFromTheOlderMailComesBackWithAllItsReports) {
    EnterGame();
    for (int newer = 0; newer < 10; ++newer) // a page
        practice::DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", 5}});
    OpenMail(MailCategory::Reports);
    const auto countGathered = [] {
        for (const auto &[id, thread] : Game::Mail.MailThreads)
            if (const auto group = std::dynamic_pointer_cast<MailThreadGroup>(thread)) return group->Reports.size();
        return std::size_t(0);
    };
    ASSERT_EQ(countGathered(), 0u);
    practice::DeliverInGroup(server, "Gather", {});
    time.Advance(1);
    EXPECT_GT(countGathered(), 1u);
}

TEST_F(MailWindowTest, AMailboxThatCannotBeReadStaysAsItIs) {
    EnterGame();
    for (int report = 0; report < 200; ++report) practice::DeliverReport(server, "of a later version", {});
    OpenMail(MailCategory::Reports);
    time.Advance(5);
    EXPECT_LT(server.Received("city.messagesHandler.getThreads").size(), 15u);
    EXPECT_EQ(Sent("city.messagesHandler.readThreads"), "nothing");
}

TEST_F(MailWindowTest, WhatOnlyLaterVersionsCanShowIsNotNewForever) {
    EnterGame();
    for (const int readable : {0, 10}) { // then it is alone on the second page
        server.world.mail["threads"].as_array().clear();
        practice::DeliverReport(server, "of a later version", {});
        time.Advance(2);
        for (int newer = 0; newer < readable; ++newer)
            practice::DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", 5}});
        MessagingDoors::OpenMail(MailCategory::Reports, 0);
        time.Advance(1);
        StartRoutine(GameManager::MailGetOlderThreads());
        time.Advance(2);
        EXPECT_EQ(Game::CountUnreadMail(static_cast<int>(MailCategory::Reports)), readable);
    }
}

TEST_F(MailWindowTest, OnlyWhoAskedForOlderReportsIsToldOfAFailure) {
    EnterGame();
    for (int newer = 0; newer < 10; ++newer)
        practice::DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", 5}});
    OpenMail(MailCategory::Reports).Close();
    time.Advance(9); // until the notices are gone
    server.AnswerAlways("city.messagesHandler.getReports", R"({"code":500})");
    practice::DeliverInGroup(server, "Gather", {{"points", 5}});
    time.Advance(1);
    EXPECT_EQ(Sent("city.messagesHandler.getReports").find("nothing"), std::string::npos);
    const UINotification &notices = *UINotification::Instance();
    EXPECT_FALSE(notices._notification->isVisible());
    StartRoutine(GameManager::ThreadGroupGetMoreReports(1, 1, true));
    time.Advance(1);
    EXPECT_TRUE(notices._notification->isVisible());
}

TEST_F(MailWindowTest, TellsWhenNothingIsThereAndAsksAgainWhenThatFailed) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    const UILoadingNote &note = *mail._listingView->_note;
    const auto choose = [&](MailCategory category) {
        mail._tabs->chosen(static_cast<int>(category) - 1);
        time.Advance(1);
    };
    server.AnswerOnce("city.messagesHandler.getThreads", R"({"code":500})");
    choose(MailCategory::Reports);
    practice::DeliverReport(server, "monsterAttack", {{"result", "victory"}, {"monster", {{"level", 3}}}});
    time.Advance(1);
    EXPECT_EQ(note.shown(), UILoadingNote::Failed) << "what comes now is not all that there is";
    Tap(note._againButton);
    EXPECT_EQ(note.shown(), UILoadingNote::Content);
    server.AnswerOnce("city.messagesHandler.getThreads", R"({"code":200,"msg":{}})");
    choose(MailCategory::Favorites);
    time.Advance(15); // longer than the limit for a reply
    EXPECT_EQ(note.shown(), UILoadingNote::Nothing);
}

TEST_F(MailWindowTest, DeletesWhatIsSelectedAndNothingElse) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    std::vector<std::uint32_t> before;
    for (const auto &[id, thread] : Game::Mail.MailThreads) before.push_back(id);
    ASSERT_GT(before.size(), 2u);
    Tap(mail._selectButton);
    mail._listingView->_list->ensurePolished(); // creates the visible rows
    auto *row = qobject_cast<UIMailListing *>(mail._listingView->_list->itemAtIndex(0));
    ASSERT_TRUE(row);
    Tap(row->_button);
    EXPECT_EQ(mail._listingView->GetAllSelectedThreads(), std::vector{before.front()});
    server.connector.delay = 0.6;
    Tap(mail._deleteButton);
    EXPECT_EQ(mail._listingView->Rows().size(), before.size() - 1) << "also before the next page is there";
    time.Advance(1);
    for (const std::uint32_t id : before) EXPECT_EQ(Game::Mail.MailThreads.Contains(id), id != before.front()) << id;

    mail._listingView->OnOpen(Game::Mail.MailThreads.Get(before[1]));
    mail._deleteButton->Click();
    time.Advance(0.3);
    MessagingDoors::OpenMail(MailCategory::Reports, before[2]); // from a notice, before the reply
    time.Advance(2);
    EXPECT_TRUE(mail._reportView->isVisible());
}

TEST_F(MailWindowTest, AFriendsGiftIsNotDeletedUnasked) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    practice::DeliverReport(server, "pendingBuyForAFriend",
                            {{"status", "pending"}, {"expireAt", practice::ServerTime(3600)}});
    time.Advance(1);
    const auto gift = Game::Mail.MailThreads.begin()->second;
    mail._listingView->OnOpen(gift);
    Tap(mail._deleteButton);
    EXPECT_TRUE(Game::Mail.MailThreads.Contains(gift->ThreadId));
    Tap(Seen<UIWindowGeneralPopup>().okButton);
    EXPECT_FALSE(Game::Mail.MailThreads.Contains(gift->ThreadId));
}

TEST_F(MailWindowTest, OlderMailStaysLoadedWhenOneReportIsDeleted) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    StartRoutine(GameManager::MailGetOlderThreads());
    time.Advance(1);
    const std::size_t before = Game::Mail.MailThreads.size();
    mail._listingView->OnOpen(std::prev(Game::Mail.MailThreads.end())->second);
    Tap(mail._deleteButton);
    time.Advance(1);
    EXPECT_EQ(mail._listingView->Rows().size(), before - 1);
}

TEST_F(MailWindowTest, ANewReportMovesNoneThatThePlayerSees) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    ScrollList &list = *mail._listingView->_list;
    const auto deliver = [this] {
        practice::DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", 5}});
        time.Advance(1);
    };
    for (int i = 0; i < 12; ++i) deliver();
    for (const bool isGrouped : {false, true}) {
        if (isGrouped) {
            Tap(mail._groupButton);
            list.ensurePolished();
            Tap(qobject_cast<UIMailListing *>(list.itemAtIndex(3))->_button);
        }
        list.positionViewAtIndex(8, QQuickItemView::Beginning);
        const auto seen = [&] {
            return mail._listingView->Rows()[static_cast<std::size_t>(list.indexAt(9, list.contentY() + 99))];
        };
        const auto before = seen();
        deliver();
        EXPECT_EQ(seen(), before) << isGrouped;
    }
}

TEST_F(MailWindowTest, NothingStaysSelectedBelowAFoldedHeading) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    const auto tapLastHeading = [&] {
        mail._listingView->_list->ensurePolished();
        Tap(qobject_cast<UIMailListing *>(mail._listingView->_list->itemAtIndex(3))->_button);
    };
    Tap(mail._groupButton);
    Tap(mail._selectButton);
    tapLastHeading();
    Tap(mail._selectAllButton);
    ASSERT_FALSE(mail._listingView->GetAllSelectedThreads().empty());
    tapLastHeading();
    tapLastHeading();
    EXPECT_TRUE(mail._listingView->GetAllSelectedThreads().empty()) << "when it opens again";
    Tap(mail._selectAllButton);
    tapLastHeading();
    Tap(mail._backButton);
    Tap(mail._selectButton);
    tapLastHeading();
    EXPECT_TRUE(mail._listingView->GetAllSelectedThreads().empty());
}

TEST_F(MailWindowTest, NothingIsSelectedInAListThatLoadsAnew) {
    EnterGame();
    for (int i = 0; i < 25; ++i)
        practice::DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", 5}});
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    Tap(mail._selectButton);
    Tap(mail._selectAllButton);
    mail._listingView->Ask();
    time.Advance(1);
    const std::size_t before = Game::Mail.MailThreads.size();
    StartRoutine(mail._listingView->LoadOlder());
    time.Advance(1);
    ASSERT_GT(Game::Mail.MailThreads.size(), before);
    EXPECT_TRUE(mail._listingView->GetAllSelectedThreads().empty());
}

TEST_F(MailWindowTest, BelowAHeadingEachPullLooksForReportsOfItsKindOnTenPages) {
    EnterGame();
    for (int newer = 0; newer < 145; ++newer) // more than fourteen pages
        practice::DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", 5}});
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    Tap(mail._groupButton);
    mail._listingView->_list->ensurePolished();
    Tap(qobject_cast<UIMailListing *>(mail._listingView->_list->itemAtIndex(0))->_button);
    const auto first = [&] { return std::dynamic_pointer_cast<MailThread>(mail._listingView->Rows()[1]); };
    ASSERT_FALSE(first()) << "only a hint to load more";
    for (const bool isFound : {false, true}) {
        StartRoutine(mail._listingView->LoadOlder());
        time.Advance(3);
        EXPECT_EQ(first() != nullptr, isFound);
    }
}

TEST_F(MailWindowTest, WhileAllIsSelectedAPullSelectsTheNextHundred) {
    EnterGame();
    for (int newer = 0; newer < 145; ++newer)
        practice::DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", 5}});
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    Tap(mail._selectButton);
    Tap(mail._selectAllButton);
    server.connector.delay = 1;
    StartRoutine(mail._listingView->LoadOlder());
    time.Advance(1.5);
    EXPECT_EQ(mail._listingView->GetAllSelectedThreads().size(), 20u);
    EXPECT_EQ(mail._selectAllButton->kind(), Button::Gold) << "what is selected also looks so while more is loaded";
    time.Advance(20);
    EXPECT_EQ(mail._listingView->GetAllSelectedThreads().size(), 110u);
}

TEST_F(MailWindowTest, WhatWasDeletedIsGoneAlsoIfThePlayerAsksForOlderMailAtOnce) {
    EnterGame();
    OpenMail(MailCategory::Reports);
    const std::uint32_t id = Game::Mail.MailThreads.begin()->first;
    StartRoutine(RequestManager::DeleteMailThreads({id}));
    time.Advance(1);
    StartRoutine(GameManager::MailGetThreads());
    StartRoutine(GameManager::MailGetOlderThreads()); // the player pulls the old list
    time.Advance(1);
    EXPECT_FALSE(Game::Mail.MailThreads.Contains(id));
}

TEST_F(MailWindowTest, WhatWasSeenOnlyBrieflyIsReadInTheListToo) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    mail._listingView->_list->ensurePolished();
    const auto *row = mail._listingView->_list->itemAtIndex(0);
    ASSERT_EQ(row->property("isRead"), false);
    mail._listingView->OnOpen(Game::Mail.MailThreads.begin()->second);
    Tap(mail._backButton);
    EXPECT_EQ(row->property("isRead"), true);
}

TEST_F(MailWindowTest, MarksAsReadAlsoWhatThePlayerStepsOnFrom) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    std::vector<std::shared_ptr<MailThread>> unread;
    for (const auto &[id, thread] : Game::Mail.MailThreads)
        if (!thread->IsRead) unread.push_back(thread);
    ASSERT_GE(unread.size(), 2u);
    const auto open = [&](const std::shared_ptr<MailThread> &thread) {
        mail._listingView->OnOpen(thread);
        time.Advance(0.1);
    };
    open(unread[0]);
    open(unread[1]);
    time.Advance(2);
    EXPECT_TRUE(unread[0]->IsRead);
    EXPECT_TRUE(unread[1]->IsRead);
}

TEST_F(MailWindowTest, AnAnswerBegunForOnePlayerIsNotForTheNext) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Personal);
    mail._tabs->chosen(static_cast<int>(MailCategory::Personal) - 1);
    time.Advance(1);
    const auto conversation = std::ranges::find_if(Game::Mail.MailThreads, [](const auto &entry) {
        const auto *personal = dynamic_cast<const MailThreadConversation *>(entry.second.get());
        return personal && personal->CanReplyToConversation();
    });
    ASSERT_NE(conversation, Game::Mail.MailThreads.end());
    ASSERT_GT(Game::Mail.MailThreads.size(), 1u);
    mail._listingView->OnOpen(conversation->second);
    mail._conversationView->_replyField->setText("Our secret");
    ScreenManager::Instance()->OpenScreen("Modal - Support"); // this doesn't count as leaving
    time.Advance(1);
    ScreenManager::Instance()->Hide();
    time.Advance(2);
    EXPECT_EQ(Current(), &mail);
    EXPECT_TRUE(mail._conversationView->isVisible());
    mail._conversationView->OnStep(1);
    EXPECT_EQ(mail._conversationView->_replyField->text(), "");
}

TEST_F(MailWindowTest, OnlyTheGamesOwnLettersHaveTheAdvisersFace) {
    EnterGame();
    MailConversationMessageSender sender;
    sender.AvatarId = 3;
    for (const int id : {1, 4713}) {
        sender.Id = id;
        EXPECT_EQ(sender.Portrait() == Game::m_User->GetAdvisorSprite(), !sender.IsPlayer()) << id;
    }
}

TEST_F(MailWindowTest, AnOpenConversationKnowsWhoIsBlockedElsewhere) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Personal);
    const auto thread = OpenNewLetter(mail);
    const int sender = thread->GetMessageSender()->Id;
    for (const bool isBlocked : {true, false}) {
        StartRoutine([](int id, bool block) -> Routine<> { // as from the sender's profile
            co_await (block ? GameManager::BlockUser(id, "Kim", "") : GameManager::UnblockUser(id));
        }(sender, isBlocked));
        time.Advance(1);
        EXPECT_EQ(mail._conversationView->_replyField->isEnabled(), !isBlocked);
        EXPECT_EQ(mail._blockButton->text(),
                  isBlocked ? ScriptLocalization::UnblockUser() : ScriptLocalization::BlockUser());
    }
}

TEST_F(MailWindowTest, ABlockedPlayersSubjectIsHiddenToo) {
    EnterGame();
    const JsonPtr entry =
        ParseJson(R"({"subject":"Thieves!","allianceId":7,"messages":[{"id":1,"sender":{"id":4713}},{"id":2}]})");
    MailThreadConversation letter(entry);
    EXPECT_EQ(letter.GetTitle(), "Thieves!");
    Game::Account.blockedUsers[4713] = {};
    EXPECT_EQ(letter.GetTitle(), ScriptLocalization::BlockedUserMessage());
    letter.MessagesCount = 11;
    EXPECT_EQ(letter.GetTitle(), "Thieves!") << "the first message isn't loaded";
}

TEST_F(MailWindowTest, WhoDeclinesAnInvitationReadsOnAndCanAcceptTheNextOne) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Personal);
    mail._tabs->chosen(static_cast<int>(MailCategory::Personal) - 1);
    time.Advance(1);
    const auto invitation = std::ranges::find_if(Game::Mail.MailThreads, [](const auto &entry) {
        const auto *letter = dynamic_cast<const MailThreadConversation *>(entry.second.get());
        return letter && letter->ConversationDetails.Type == MailThreadConversation::Types::Invite;
    });
    ASSERT_NE(invitation, Game::Mail.MailThreads.end());
    const auto letter = std::dynamic_pointer_cast<MailThreadConversation>(invitation->second);
    const auto row = [&] {
        mail._conversationView->_messages->ensurePolished();
        return qobject_cast<UIMailConversationListing *>(mail._conversationView->_messages->itemAtIndex(0));
    };
    mail._listingView->OnOpen(letter);
    const char *route = "city.allianceHandler.playerManagement";
    server.AnswerOnce(route, R"({"code":500,"msg":{"errorMessage":"Not now"}})");
    Tap(row()->_rejectButton);
    EXPECT_TRUE(row()->_rejectButton->isVisible()) << "refused: the player can try again";
    Tap(row()->_rejectButton);
    EXPECT_EQ(Current(), &mail);
    EXPECT_FALSE(row()->_rejectButton->isVisible());
    EXPECT_FALSE(row()->_acceptButton->isVisible());
    letter->Messages.back().Timestamp += std::chrono::hours(24 * 365);
    mail._listingView->OnOpen(letter);
    EXPECT_TRUE(row()->_acceptButton->isVisible()) << "the alliance has invited the player again";
}

TEST_F(MailWindowTest, AConversationFillsItsListAfterEachLetter) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Personal);
    const auto thread = OpenNewLetter(mail);
    time.Advance(1);
    const ScrollList &messages = *mail._conversationView->_messages;
    const auto isFilled = [&messages] { // from its upper edge to the last row
        const QQuickItem *first = nullptr;
        for (int i = 0; i < messages.count() && !first; ++i) first = messages.itemAtIndex(i);
        const bool hasAllAbove =
            first == messages.itemAtIndex(0) || first->y() <= messages.contentY() + messages.spacing();
        return hasAllAbove && messages.isAtYEnd();
    };
    for (int letter = 0; letter < 12; ++letter) {
        mail._conversationView->_replyField->setText(QString("many words ").repeated(1 + letter * 7 % 40));
        Tap(mail._conversationView->_replyButton);
        EXPECT_TRUE(isFilled()) << letter;
        time.Advance(4);
        EXPECT_TRUE(isFilled()) << "with the answer to " << letter;
        mail._listingView->OnOpen(thread);
        EXPECT_TRUE(isFilled()) << "opened again after " << letter;
    }
}

TEST_F(MailWindowTest, MessagesOfTheSameSecondKeepTheirOrderWhenOlderOnesAreLoaded) {
    const auto written = [](int id) { return json::value{{"id", id}, {"timestamp", "2024-03-05T10:00:00.000Z"}}; };
    MailThreadConversation thread(json::value{{"messages", {written(8), written(9)}}});
    for (const int older : {6, 7}) {
        const json::value loaded = written(older);
        MailConversationMessage message;
        message.Read(loaded);
        thread.UpdateConversation(message);
    }
    std::vector<std::uint32_t> order;
    for (const MailConversationMessage &message : thread.Messages) order.push_back(message.Id);
    EXPECT_EQ(order, (std::vector<std::uint32_t>{6, 7, 8, 9}));
}

TEST_F(MailWindowTest, AConversationGoesOnWhenTheListIsLoadedAgain) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Personal);
    OpenNewLetter(mail);
    for (const int newer : {0, 10}) { // more than a page
        for (int i = 0; i < newer; ++i) practice::DeliverMessage(server, 1, "Wood", "Or wood?");
        const int rows = mail._conversationView->_messages->RowCount();
        StartRoutine(GameManager::MailGetThreads()); // as after deleting the previous one
        time.Advance(1);
        mail._conversationView->_replyField->setText("Yes");
        Tap(mail._conversationView->_replyButton);
        EXPECT_EQ(mail._conversationView->_messages->RowCount(), rows + 1) << newer;
    }
}

TEST_F(MailWindowTest, NoStepLeadsToWhatWasDeleted) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Personal);
    const auto thread = OpenNewLetter(mail);
    mail._deleteButton->Click();
    mail._conversationView->OnStep(1); // before the reply
    time.Advance(1);
    mail._conversationView->OnStep(-1);
    EXPECT_NE(Game::Mail.Open, thread);
}

TEST_F(MailWindowTest, AfterAnAnswerTheNextLetterFollows) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Personal);
    OpenNewLetter(mail);
    practice::DeliverMessage(server, 2, "Wood", "Or wood?");
    time.Advance(1);
    Tap(mail._backButton);
    std::vector<std::shared_ptr<MailThread>> letters;
    for (const auto &[id, thread] : Game::Mail.MailThreads) letters.push_back(thread);
    ASSERT_GT(letters.size(), 2);
    mail._listingView->OnOpen(letters[1]);
    mail._conversationView->_replyField->setText("Yes");
    Tap(mail._conversationView->_replyButton);
    mail._conversationView->OnStep(1);
    EXPECT_EQ(Game::Mail.Open, letters[2]) << "although the answered one is now the first";
}

TEST_F(MailWindowTest, AGiftIsCollectedOnce) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::System);
    mail._tabs->chosen(static_cast<int>(MailCategory::System) - 1);
    time.Advance(1);
    const auto &letters = Game::Mail.MailThreadSystemMessages;
    const auto gift = std::ranges::find_if(letters, [](const auto &entry) {
        return !entry.second->Items.empty() && entry.second->CanClaimReward && !entry.second->IsRewardClaimed;
    });
    ASSERT_NE(gift, letters.end());
    mail._listingView->_list->ensurePolished();
    const auto *row = mail._listingView->_list->itemAtIndex(static_cast<int>(gift - letters.begin()));
    ASSERT_TRUE(row);
    EXPECT_EQ(row->property("hasGift"), true);
    mail._listingView->OnOpen(gift->second);
    time.Advance(1);
    Button *collect = Component::FindFirst<UIMailReportSystemMessage>()->_collectButton;
    collect->Click();
    Tap(mail._backButton); // before the reply
    EXPECT_EQ(row->property("hasGift"), false);
    mail._listingView->OnOpen(gift->second);
    EXPECT_FALSE(collect->isEnabled());
}

TEST_F(MailWindowTest, BeginsAnewWithTheSession) {
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::System);
    mail._tabs->chosen(static_cast<int>(MailCategory::System) - 1);
    time.Advance(1);
    ASSERT_FALSE(Game::Mail.MailThreadSystemMessages.empty());
    mail._listingView->OnOpen(Game::Mail.MailThreadSystemMessages.begin()->second);
    ScreenManager::Instance()->OpenScreen("Window - Store");
    time.Advance(1);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded && !Current(); }));
    ScreenManager::Instance()->OpenScreen("Window - Mail");
    Seen<UIWindowMail>();
    EXPECT_TRUE(mail._listingView->isVisible());
    mail._reportView->Header().OnStep(1);
    EXPECT_TRUE(Game::Mail.SelectedMailCategory);
}

TEST_F(MailWindowTest, AnUnsentLetterWaitsForItsReceiver) {
    EnterGame();
    const auto write = [this](const DestinationUser &user) -> UIModalComposeMail & {
        GameManager::ComposeMessage(user);
        return Seen<UIModalComposeMail>();
    };
    const DestinationUser bertram{4712, "Bertram"}, cecily{4713, "Cecily"};
    UIModalComposeMail &first = write(bertram);
    first._replyField->setText("Do you have iron?");
    Localization::TextsChanged(); // windows aren't reused after this
    first.Close();                // by mistake
    time.Advance(1);
    EXPECT_EQ(write(cecily)._replyField->text(), "");
    GameManager::InitGame(); // as after a lost connection
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded && !Current(); }));
    UIModalComposeMail &letter = write(bertram);
    EXPECT_EQ(letter._replyField->text(), "Do you have iron?");
    letter._subjectField->setText("Iron");
    Tap(letter._sendButton);
    EXPECT_FALSE(letter.IsShown());
    EXPECT_EQ(write(bertram)._replyField->text(), "");
    EXPECT_EQ(write(bertram)._subjectField->text(), "");
}

TEST_F(MailWindowTest, ADraftIsAsItWasLeftWhenTheGameEnded) {
    EnterGame();
    InputField field;
    MessageDrafts drafts;
    drafts.WriteTo("Bertram", field);
    const auto kept = [] {
        Preferences::Plain().Reload(); // what the next start reads
        InputField next;
        MessageDrafts().WriteTo("Bertram", next);
        return next.text();
    };
    for (const QString text : {"Do you have iron?", "", "I need it now."}) {
        field.setText(text);
        GameManager::BeforeSessionEnds();
        EXPECT_EQ(kept(), text);
    }
    for (const bool isSent : {false, true}) {
        StartRoutine(drafts.Send([](int code) -> Routine<Response> {
            co_await Seconds(1);
            Response response;
            response.Set(MakeJson(json::object{{"code", code}}));
            co_return response;
        }(isSent ? 200 : 500)));
        EXPECT_EQ(field.text(), "");
        GameManager::BeforeSessionEnds();
        EXPECT_EQ(kept(), "I need it now.") << "perhaps it never arrived";
        time.Advance(1);
        EXPECT_EQ(field.text(), isSent ? "" : "I need it now.");
        EXPECT_EQ(kept(), field.text()) << "the device may end the game in the background";
    }
}

TEST_F(MailWindowTest, WhatTheGameCantShowDoesNotCountAsNewForEver) {
    EnterGame();
    const auto reports = [] {
        return Game::Mail.MailsThreadUnreadCounter.Get(static_cast<int>(MailCategory::Reports));
    };
    const auto before = reports();
    practice::DeliverReport(server, "ofTheNextVersion", {});
    time.Advance(1);
    EXPECT_EQ(reports(), before + 1);
    OpenMail(MailCategory::Reports)._tabs->chosen(static_cast<int>(MailCategory::Reports) - 1);
    time.Advance(1);
    EXPECT_EQ(reports(), before);
}

TEST_F(MailWindowTest, WhatTheGameCantShowDoesNotEndTheList) {
    for (int i = 0; i < 40; ++i) { // the newest two pages, and one of the next
        if (i == 19) time.Advance(1);
        const bool isKnown = i < 19;
        practice::DeliverReport(server, isKnown ? "monsterAttack" : "ofTheNextVersion",
                                {{"result", "victory"}, {"monster", {{"level", 3}}}});
    }
    EnterGame();
    UIWindowMail &mail = OpenMail(MailCategory::Reports);
    EXPECT_EQ(mail._listingView->_note->shown(), UILoadingNote::Content);
    for (int page = 0; page < 9 && Game::Mail.HasOlderThreads; ++page) {
        StartRoutine(GameManager::MailGetOlderThreads());
        time.Advance(1);
    }
    EXPECT_GE(Game::Mail.MailThreads.size(), 19u);
}

TEST_F(MailWindowTest, KeepsAMessageThatTheServersRefuse) {
    EnterGame();
    server.AnswerAlways("city.messagesHandler.startConversation", R"({"code":500,"msg":"Not now"})");
    ScreenManager::Instance()->OpenScreen<UIModalComposeMail>("Modal - Compose Mail", [](auto &mail) {
        mail.Set({4712, "Bertram"});
    });
    auto &compose = Seen<UIModalComposeMail>();
    EXPECT_EQ(compose._toField->text(), "Bertram");
    compose._subjectField->setText("Iron");
    compose._replyField->setText("Do you have some?");
    Tap(compose._sendButton);
    EXPECT_EQ(compose._replyField->text(), "Do you have some?");
    EXPECT_NE(Sent("city.messagesHandler.startConversation"), "nothing");
}

} // namespace
