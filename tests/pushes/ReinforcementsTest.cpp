#include "marches/Reinforcements.h"
#include "PushTest.h"
#include "city/Embassy.h"
#include "marches/MarchEvents.h"

TEST_F(PushTest, ReinforcementsComeAndGo) {
    LISTEN(UpdateReinforcements), LISTEN(OnUpdateReinforcements), LISTEN(UpdateMarchMenu);
    Game::Reinforcements.ClearReinforcements();
    Game::EmbassyDetails = {};
    const auto embassy = [] {
        return Text(int(Game::EmbassyDetails.Level), Game::EmbassyDetails.TotalReinforcementsReceived);
    };
    const auto list = [](const std::vector<Reinforcements> &groups) {
        std::string text;
        for (const Reinforcements &group : groups)
            text += Text(group.WonderId, group.PlayerDetails.Id, group.TroopsCount) + "; ";
        return text;
    };
    const auto sent = [=] { return list(Game::Reinforcements.ReinforcementsSent); };
    const auto received = [=] { return list(Game::Reinforcements.ReinforcementsReceived); };
    Check({
        {"onRefreshEmbassy", R"({"level":5,"totalReinforcements":{"received":300}})", embassy, "5 300",
         "UpdateReinforcements"},
        {"onUpdateReinforcementsSent",
         R"([{"player":{"id":9},"troopsCount":10},{"wonder":{"id":2,"type":1},"player":{"id":9},"troopsCount":20}])",
         sent, "0 9 10; 2 9 20; ", "OnUpdateReinforcements UpdateReinforcements UpdateMarchMenu"},
        {"onUpdateReinforcementsSent",
         R"([{"player":{"id":9},"troopsCount":15},{"wonder":{"id":2,"type":1},"player":{"id":9},"released":true}])",
         sent, "0 9 15; ", "OnUpdateReinforcements UpdateReinforcements UpdateMarchMenu"},
        {"onUpdateReinforcementsReceived",
         R"([{"player":{"id":7},"troopsCount":5},{"player":{"id":8},"troopsCount":6}])", received, "0 7 5; 0 8 6; ",
         "OnUpdateReinforcements UpdateMarchMenu"},
        {"onUpdateReinforcementsReceived", R"([{"player":{"id":7},"released":true}])", received, "0 8 6; ",
         "OnUpdateReinforcements UpdateMarchMenu"},
    });
    auto &groups = Game::Reinforcements.ReinforcementsReceived;
    groups.push_back(groups.front()); // as after a login, when an ally has sent two marches
    Check({{"onUpdateReinforcementsReceived", R"([{"player":{"id":8},"released":true}])", received, "",
            "OnUpdateReinforcements UpdateMarchMenu"}});
    EXPECT_THAT(NoticeOf("onReinforcementsReceived", R"({"totalReinforcements":{"received":400}})"),
                testing::Not("none"));
    EXPECT_EQ(NoticeOf("onReinforcementsReceived", R"({"totalReinforcements":{"received":400}})"), "none");
}

TEST_F(PushTest, OnlyAlliesWhoLeaveByThemselvesAreMissed) {
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    for (const std::string sentHome : {"before", "after", "never"}) {
        SCOPED_TRACE(sentHome);
        server.Push("onUpdateReinforcementsReceived", R"([{"player":{"id":8,"name":"Kim"},"troopsCount":40},
                                                          {"player":{"id":9,"name":"Bo"},"troopsCount":40}])");
        if (sentHome == "before") server.Push("onReinforcementsReleased", "{}");
        for (const char *gone :
             {R"([{"player":{"id":8},"released":true}])", R"([{"player":{"id":9},"released":true}])"})
            server.Push("onUpdateReinforcementsReceived", gone);
        if (sentHome == "after") server.Push("onReinforcementsReleased", "{}");
        time.Advance(2);
        EXPECT_EQ(notice.Title(), sentHome == "never" ? "Kim, Bo" : "Reinforcements sent home");
        time.Advance(2);
        EXPECT_FALSE(notice.isVisible());
    }
}
