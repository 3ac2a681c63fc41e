#include "GameScene.h"
#include "messaging/reports/UIMailReportsView.h"
#include "messaging/reports/alliance/AllianceReports.h"
#include "messaging/reports/groups/UIMailGroupView.h"
#include "messaging/reports/purchases/StoreReports.h"
#include "messaging/reports/purchases/UIMailReportPendingBuyForAFriend.h"
#include "platform/Scenes.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <QQmlComponent>
#include <QQmlEngine>
#include <QRegularExpression>

namespace {

struct ReportsTest : GameScene {
    template<class View> View &Make(const QString &file) {
        QQmlComponent component(qmlEngine(Scenes::Stage()->childItems().front()),
                                QUrl("qrc:/Client/Messaging/" + file));
        auto *view = qobject_cast<View *>(component.create());
        if (!view) throw std::runtime_error(component.errorString().toStdString());
        view->setParent(Scenes::Stage());
        view->setParentItem(Scenes::Stage());
        view->setSize({400, 700});
        return *view;
    }
    std::shared_ptr<MailThread> Read(json::object entry) {
        entry["threadId"] = ++last_;
        entry.emplace("id", last_);
        entry.emplace("threadType", "Reports");
        entry.emplace("itemType", "Report");
        entry.emplace("updatedAt", practice::ServerTime());
        Game::CreateNewMailThread(json::value(entry));
        return Game::Mail.MailThreads.Get(last_);
    }
    std::shared_ptr<MailThread> Read(const char *type, const char *details) {
        return Read({{"type", type}, {"details", *ParseJson(details)}});
    }

  private:
    std::uint32_t last_ = 5000;
};

// Visible texts with unfilled placeholders, or with a text's key instead of the text.
QStringList Faults(const QQuickItem &item) {
    static const QRegularExpression key("\\{[A-Za-z_0-9]+\\}|\\b[a-z]*(?:[A-Z][a-z]+){3,}\\b");
    QStringList faults;
    for (const QQuickItem *child : item.childItems()) {
        if (!child->isVisible()) continue;
        if (const auto *label = dynamic_cast<const Label *>(child); label && label->text().contains(key))
            faults += label->text();
        faults += Faults(*child);
    }
    return faults;
}

// The practice world's mail has a report of every kind. Add new kinds there, and this test covers them.
TEST_F(ReportsTest, EveryReportOpens) {
    EnterGame();
    auto &reports = Make<UIMailReportsView>("MailReports.qml");
    for (const json::value &entry : server.world.mail["threads"].as_array()) {
        if (!Node(entry)["type"]) continue;
        SCOPED_TRACE(ToText(entry));
        const auto report = std::dynamic_pointer_cast<MailThreadReport>(Read(entry.as_object()));
        ASSERT_TRUE(report);
        ClearWarnings();
        reports.SetWindowContentType(report);
        time.Advance(0.5);
        EXPECT_THAT(Warnings(), testing::IsEmpty());
        EXPECT_THAT(Faults(reports), testing::IsEmpty());
        EXPECT_FALSE(report->GetListTitle().isEmpty());
        const auto *view = Component::FindFirst<UIMailReportView>();
        ASSERT_TRUE(view) << "has no view";
        if (view->_componentDescription && view->_componentDescription->isVisible())
            EXPECT_FALSE(report->GetDescription().isEmpty());
    }
}

TEST_F(ReportsTest, WhatOnlyNewerVersionsKnowHasAGeneralName) {
    EnterGame();
    const std::tuple<const char *, const char *, const char *> reports[] = {
        {"rally", R"({"targetType":"Fort","attacker":{},"defender":{"type":99}})", "Rally: Monster"},
        {"attack", R"({"targetType":"Wonder","attacker":{},"defender":{"type":99}})", "Battle for the Wonder"},
        {"staminaRefund", R"({"reason":"feast","amount":5})", "5 stamina returned"}};
    for (const auto &[type, details, title] : reports) EXPECT_EQ(Read(type, details)->GetTitle(), title);
}

TEST_F(ReportsTest, GroupsListReportsDayByDay) {
    EnterGame();
    auto &view = Make<UIMailGroupView>("MailGroup.qml");
    for (const json::value &entry : server.world.mail["threads"].as_array()) {
        if (!Node(entry)["itemId"]) continue;
        SCOPED_TRACE(ToText(entry));
        const auto group = std::dynamic_pointer_cast<MailThreadGroup>(Read(entry.as_object()));
        ASSERT_TRUE(group);
        ClearWarnings();
        view.Show(group);
        view._scrollArea->forceLayout();
        time.Advance(0.5);
        EXPECT_THAT(Warnings(), testing::IsEmpty());
        EXPECT_THAT(Faults(view), testing::IsEmpty());
        EXPECT_GT(view._scrollArea->RowCount(), 1);
    }
}

TEST_F(ReportsTest, AGroupBeginsWithItsFirstReport) {
    EnterGame();
    Game::Mail.SelectedMailCategory = MailCategory::Reports;
    Game::Mail.HasFirstPage = true;
    const std::string report =
        R"({"report":{"id":%,"timestamp":"2024-03-05T10:00:00.000Z","details":{"resources":{"4":50}},
            "thread":{"threadId":777,"threadType":"Reports","itemType":"Group","itemId":"Trade"}}})";
    for (const char *id : {"1", "2", "2"}) {
        server.Push("onNewReport", std::string(report).replace(report.find('%'), 1, id));
        time.Advance(0.5);
    }
    const auto group = std::dynamic_pointer_cast<MailThreadGroup>(Game::Mail.MailThreads.Get(777));
    ASSERT_TRUE(group);
    EXPECT_EQ(group->Reports.size(), 2u);
}

TEST_F(ReportsTest, AGiftIsAcceptedOnceTheServersAgree) {
    EnterGame();
    const auto gift = std::dynamic_pointer_cast<ReportPendingBuyForAFriend>(
        Read("pendingBuyForAFriend", R"({"senderName":"Kim","items":[{"id":"341","amount":1}],
                                         "expireAt":"2099-01-01T00:00:00.000Z","status":"PENDING"})"));
    ASSERT_TRUE(gift);
    auto &reports = Make<UIMailReportsView>("MailReports.qml");
    reports.SetWindowContentType(gift);
    time.Advance(0.5);
    auto *view = Component::FindFirst<UIMailReportPendingBuyForAFriend>();
    ASSERT_TRUE(view);
    Tap(view->_declineButton);
    auto *question = Component::FindFirst<UIWindowGeneralPopup>();
    ASSERT_TRUE(question) << "a friend has paid for it";
    Tap(question->cancelButton);
    const char *route = "city.cityHandler.manageBuyForAFriendPack";
    server.AnswerOnce(route, R"({"code":500,"msg":"Too late."})");
    Tap(view->_acceptButton);
    EXPECT_TRUE(view->_acceptButton->isVisible()) << "refused: the player can try again";
    server.AnswerOnce(route, R"({"code":200,"msg":{}})");
    Tap(view->_acceptButton);
    EXPECT_EQ(Sent(route), R"({"threadId":5001,"action":"accept"})");
    EXPECT_FALSE(view->_acceptButton->isVisible());
    EXPECT_EQ(gift->GetSubtitle(), "Claimed") << "nothing is left to accept";
    reports.SetWindowContentType(gift);
    EXPECT_FALSE(view->_declineButton->isVisible()) << "and it stays accepted";
}

TEST_F(ReportsTest, TheServersMayWriteADateInThreeWays) {
    for (const json::value &date :
         {json::value("2024-03-05T10:00:00.000Z"), json::value("2024-03-05T10:00:00Z"), json::value(1709632800)})
        EXPECT_EQ(Utils::ToUnixTime(Mail::ReadDate(date)), 1709632800) << date;
}

TEST_F(ReportsTest, MembersWhoWinTheSameStandTogether) {
    EnterGame();
    auto &prizes = Game::DonationPrizesConfig.DailyPrizes;
    prizes.clear();
    prizes.Add(1, {"101"});
    prizes.Add(2, {"102"});
    prizes.Add(3, {"102"});
    prizes.Add(4, {"101"});
    const auto report = std::dynamic_pointer_cast<ReportAllianceResearchDonations>(Read(
        "dailyAllianceResearch", R"([{"name":"A"},{"name":"B"},{"name":"C"},{"name":"D"},{"name":"E"},{"name":"F"}])"));
    ASSERT_TRUE(report);
    std::vector<std::pair<std::size_t, std::size_t>> ranks;
    for (const auto &tier : report->Tiers()) ranks.emplace_back(tier.FirstRank, tier.LastRank);
    EXPECT_THAT(ranks, testing::ElementsAre(std::pair(1, 1), std::pair(2, 3), std::pair(4, 4), std::pair(5, 6)))
        << "the last two win nothing";
}

TEST_F(ReportsTest, APurchaseIsCalledByWhatItWas) {
    server.world.configuration["storePacks"].at("31").as_object()["bundleName"] = "savings";
    EnterGame();
    const struct {
        const char *details;
        QString title, subtitle;
    } cases[] = {
        {R"({"bundleName":"builderPack","loot":{"gold":10,"goldWorth":6000}})", "Builder's Pack is yours",
         "Worth 6,000 Gold"},
        {R"({"bundleName":"builderPack","storeSection":"promos","loot":{"gold":500}})", "500 Gold is yours", ""},
        {R"({"storeSection":"subscriptions","loot":{"gold":100,"days":30}})", "3,000 Gold is yours", ""},
        {R"({"loot":{"items":[{"id":"99999","amount":2}]}})", "New item is yours", ""}, // of a newer version
        {R"({"bundleName":"../../secret","loot":{"oneTime":{"gold":1500}}})", "1,500 Gold is yours", ""},
        {R"({"bundleName":"savings","loot":{"gold":60,"days":30}})", "1,800 Gold in 30 days is yours",
         "1,800 Gold over 30 days"},
        {R"({"bundleName":"builderPack","loot":{"buyForAFriend":true}})", "A gift for a friend",
         "Your gift is on its way"},
        {R"({"packGameTokenReceived":341})", "You received Store Token (4.99$)", "Trade it for a pack of your choice"},
    };
    for (const auto &[details, title, subtitle] : cases) {
        const auto report = Read("purchase", details);
        ASSERT_TRUE(report) << details;
        EXPECT_EQ(report->GetTitle(), title.toHtmlEscaped());
        EXPECT_EQ(report->GetSubtitle(), subtitle);
    }
}

TEST_F(ReportsTest, TokensOfAnEventsShopAreListed) {
    EnterGame();
    for (const auto &[items, title] :
         {std::pair(R"({"id":"335","amount":3})", "3 × Candy Cane"),
          {R"({"id":"336","amount":1200})", "1,200 × Golden Star"},
          {R"({"id":"335","amount":3},{"id":"336","amount":1200})", "1,200 × Golden Star, 3 × Candy Cane"}}) {
        const auto report = Read("shopEventRewards", (R"({"items":[)" + std::string(items) + "]}").c_str());
        ASSERT_TRUE(report) << items;
        EXPECT_EQ(report->GetTitle(), title);
    }
}

TEST_F(ReportsTest, PlayersWordsAreNeverMarkup) {
    EnterGame();
    const auto gift = Read("pendingBuyForAFriend", R"({"senderName":"<b>","message":"{AMOUNT} <a href=x>y</a>"})");
    ASSERT_TRUE(gift);
    EXPECT_THAT(gift->GetBody().toStdString(), testing::HasSubstr("{AMOUNT} &lt;a href=x&gt;y&lt;/a&gt;"));
}

} // namespace
