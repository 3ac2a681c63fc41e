#include "PushTest.h"
#include "practice/Armies.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace {

TEST_F(PushTest, WhatIsFinishedAndWhoDidItIsAnnounced) {
    Game::SuperKingdom.RealKingdomID = 500;
    const struct {
        const char *event, *payload, *notice;
    } rows[] = {
        {"onFinishTrainTimer", "{}", "Training complete | Your new troops are ready."},
        {"onRefreshTrainTimer", R"({"time_left":60,"upgradeFrom":1,"type":1,"amount":1200})", "none"},
        {"onFinishTrainTimer", "{}", "Upgrade troops | Your troops have reached a higher tier.\nInfantry: 1,200"},
        {"onFinishBattlefieldHealTimer", "{}", "none"}, // nothing was healed there
        {"onUpgradeTimerFinished", "{}", "Building complete | House Level 4"},
        {"onFbGoldReceived", R"({"fbName":"Kim"})", "Gift received | You have received a gift from Kim!"},
        {"onRefreshHealTroopsTimer", R"({"time_left":60,"helps_requested":1})", "none"},
        {"onHelpReceived", R"({"timerType":"healTroops","helperName":"{Timer}"})",
         "Help received | {Timer} has helped you: Healing troops"},
        {"onRefreshHealTroopsTimer", R"({"time_left":0,"helps_requested":1})", "none"}, // the help ended it
        {"onHelpReceived", R"({"timerType":"healTroops","helperName":"Kim"})",
         "Help received | Kim has helped you: Healing troops"},
        {"onHelpReceived", R"({"timerType":"research","helperName":"Kim"})",
         "Help received | Kim has helped you: Research complete"},
        {"onRefreshResearchTimer", R"({"time_left":60,"type":2,"level":6})", "none"},
        {"onFinishResearchTimer", "{}",
         "Research complete | Your scholars have finished their work.\nStone Production Level 6"},
        {"onRefreshResearchTimer", R"({"time_left":60,"type":38,"level":2})", "none"},
        {"onFinishResearchTimer", "{}",
         "Research complete | Extra March Level 2\nYou can have one more army on the map."},
        {"onWonderEnteredContestedMode", "{}",
         "The fight for the Wonder begins | Its protection has ended. March now and take it!"},
        {"onWonderEnteredProtectedMode", R"({"kingAllianceAcronym":"ABC","kingName":"Kim"})",
         "The Wonder has a new king | Long live <ABC> Kim!"},
        {"onWonderEnteredProtectedMode", R"({"kingName":"Kim"})", "The Wonder has a new king | Long live Kim!"},
        {"onWonderEnteredProtectedMode", "{}", "Wonder | Nobody holds the Wonder"},
        {"onNewReport",
         R"({"report":{"thread":{"threadId":9,"threadType":"Reports","itemType":"Report","type":"kingdomPassExpired"}}})",
         "Welcome home | Your time in the other kingdom is over. Your city is back home."},
        {"onRefreshTitle", R"({"id":2,"ownerName":null,"kingdomId":12})", "none"}, // nobody bears it any more
        {"onRefreshTitle", R"({"id":2,"ownerName":"Kim","kingdomId":500})",
         "A new title has been given | Kim now bears the title High Queen in kingdom 999."},
        {"onRefreshTitle", R"({"id":2,"ownerName":"Kim","kingdomId":500,"type":1})",
         "A new title has been given | Kim now bears the title Queen in kingdom 112."},
        {"onRefreshRally",
         R"({"owner":{"id":9,"allianceId":7},"target":{"type":"Fort","ownType":1,"level":5,"coordinates3D":{"k":12}}})",
         "A rally is forming | Your alliance is rallying. Join in! Target: Monster Fort, level 5"},
        {"onRefreshRally",
         R"({"owner":{"id":8,"allianceId":7},"target":{"type":"Player","name":"Foe","coordinates3D":{"k":12}}})",
         "A rally is forming | Your alliance is rallying. Join in! Target: Foe"},
        {"onRefreshRally", // in another kingdom
         R"({"owner":{"id":10,"allianceId":7},"target":{"type":"Player","name":"Foe","coordinates3D":{"k":15}}})",
         "none"},
        {"onRefreshRallyMember", R"({"rallyId":8,"member":{"player":{"id":4711}}})", "none"},
        {"onRefreshRally", R"({"cancelled":1,"owner":{"id":8}})", "Rally | The rally was called off. Target: Foe"},
        {"onRefreshRally", R"({"owner":{"id":60,"allianceId":8},"target":{"name":"Bo","allianceAcronym":"OAK"}})",
         "Enemy rally! | Enemies are rallying. Send reinforcements! Target: <OAK> Bo"},
        {"onRefreshRally", R"({"owner":{"id":61,"allianceId":8},"target":{"type":"Wonder","ownType":11}})",
         "Enemy rally! | Enemies are rallying. Send reinforcements! Target: Tower of Fire"},
        {"onRefreshIncomingMarch", R"({"id":5,"type":4,"time_left":60})", "Enemies are coming! | Watchtower"},
        {"onRefreshIncomingMarch", R"({"id":6,"type":1,"time_left":60})", "none"}, // it can be seen in the city
        {"onFinishIncomingMarch", R"({"id":5,"type":4})", "none"},
        {"onFinishIncomingMarch", R"({"id":6,"type":1})", "none"}, // a defeat may be reported
    };
    for (const auto &[event, payload, notice] : rows) {
        time.Advance(30); // until then, other helpers wait
        EXPECT_EQ(NoticeOf(event, payload), notice) << event << " " << payload;
    }
    time.Advance(1);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "The danger has passed");
}

TEST_F(PushTest, HelpersWhoComeTogetherShareANotice) {
    EXPECT_EQ(NoticeOf("onHelpReceived", R"({"timerType":"research","helperName":"Kim"})"),
              "Help received | Kim has helped you: Research complete");
    for (const char *helper : {"Bo", "Max", "Zoe"})
        server.Push("onHelpReceived",
                    QString(R"({"timerType":"research","helperName":"%1"})").arg(helper).toStdString());
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    time.Advance(UINotification::DISPLAY_DURATION);
    EXPECT_FALSE(notice.isVisible());
    time.Advance(30 - UINotification::DISPLAY_DURATION);
    EXPECT_TRUE(notice.isVisible());
    EXPECT_EQ(notice.Title(), "Help received × 3");
    time.Advance(UINotification::DISPLAY_DURATION);
    EXPECT_FALSE(notice.isVisible());
}

TEST_F(PushTest, AlliesWhoJoinARallyTogetherShareANotice) {
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    const auto join = [this](int first, int last) {
        for (int ally = first; ally <= last; ++ally, time.Advance(4))
            server.Push(
                "onRefreshRallyMember",
                QString(R"({"rallyId":4711,"member":{"player":{"id":%1,"name":"Ally %1"}}})").arg(ally).toStdString());
    };
    server.Push("onRefreshRally", R"({"owner":{"id":4711,"allianceId":7},"target":{"type":"Player","name":"Foe"}})");
    join(20, 23);
    time.Advance(15);
    EXPECT_EQ(Utils::WithoutIdleIsolation(notice.Title()), "Ally 23 +2");
    join(24, 25);
    server.Push("onRefreshRally", R"({"cancelled":1,"owner":{"id":4711}})");
    time.Advance(30);
    EXPECT_FALSE(notice.isVisible()) << "the rally was called off";
}

TEST_F(PushTest, AlliesWhoActShowTheirFaces) {
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    const struct {
        const char *event, *payload, *notice, *portrait;
    } rows[] = {
        {"onHelpReceived", R"({"timerType":"research","helperName":"Dunstan"})",
         "Help received | Dunstan has helped you: Research complete", "2_avatar_4"},
        {"onChatMessage",
         R"({"channelId":"alliance_7","playerName":"Kim","body":"{\"type\":\"Announcement\",\"text\":\"joined\"}"})",
         "none", ""},
        {"onUpdateReinforcementsReceived", R"([{"player":{"id":8,"name":"Kim"},"troopsCount":40}])", "none", ""},
        {"onReinforcementsReceived", R"({"totalReinforcements":{"received":40}})", // from one who never writes
         "Kim | Allied troops have arrived in your city.", ""},
        {"onRefreshRally",
         R"({"owner":{"id":9,"allianceId":7,"name":"Bo","avatarId":3,"side":2},
             "target":{"type":"Player","name":"Foe","coordinates3D":{"k":12}}})",
         "Bo | Your alliance is rallying. Join in! Target: Foe", "2_avatar_3"},
        {"onRefreshRally",
         R"({"owner":{"id":4711,"allianceId":7,"name":"Ann"},"target":{"type":"Player","name":"Foe"}})",
         "Rally | A rally is forming. Target: Foe", ""},
        {"onRefreshRallyMember", R"({"rallyId":4711,"member":{"player":{"id":8,"name":"Dunstan"}}})",
         "Dunstan | Has joined your rally", "2_avatar_4"},
        {"onRefreshRally", R"({"owner":{"id":4711,"allianceId":7},"waitingFor":1})",
         "Rally | Waiting for your allies' troops", ""},
    };
    for (const auto &[event, payload, words, portrait] : rows) {
        EXPECT_EQ(NoticeOf(event, payload), words);
        if (notice.isVisible()) EXPECT_EQ(notice.Portrait(), portrait) << words;
    }
    const auto opens = [&](const char *screen) {
        notice.Open();
        time.Advance(0.5);
        return ScreenManager::Instance()->IsScreenShown(screen);
    };
    EXPECT_TRUE(opens("Rally Details"));
    json::object rally{{"owner", {{"id", 61}, {"allianceId", 8}}},
                       {"startAt", practice::ServerTime(600)},
                       {"target", {{"id", 4711}, {"coordinates3D", practice::DisplayedPlace(practice::Home(server))}}}};
    EXPECT_EQ(NoticeOf("onRefreshRally", ToText(json::value(rally)).c_str()),
              "Enemy rally! | Enemies are rallying against you. Get ready!");
    EXPECT_TRUE(opens("Building Details")) << "the watchtower";
    server.Push("onRefreshRally", {{"cancelled", true}, {"owner", {{"id", 61}}}});
    time.Advance(UINotification::DISPLAY_DURATION);
    EXPECT_EQ(notice.Title(), "The danger has passed");
    time.Advance(UINotification::DISPLAY_DURATION);
    rally["waitingFor"] = 255; // this one has left and fought
    server.Push("onRefreshRally", rally);
    server.Push("onRefreshRally", {{"cancelled", true}, {"owner", {{"id", 61}}}});
    time.Advance(2);
    EXPECT_FALSE(notice.isVisible()) << "the player may have lost";
}

TEST_F(PushTest, ManyAlliesWhoActAtOnceHideNoOtherNews) {
    EXPECT_EQ(NoticeOf("onFinishTrainTimer", "{}"), "Training complete | Your new troops are ready.");
    server.Push("onUpgradeTimerFinished", "{}");
    const auto rally = [&](int first, int last, double pause) {
        for (int ally = first; ally <= last; ++ally, time.Advance(pause))
            server.Push("onRefreshRally",
                        QString(R"({"owner":{"id":%1,"allianceId":7,"name":"Ally %1"},"target":{"type":"Fort"}})")
                            .arg(ally)
                            .toStdString());
    };
    rally(20, 29, 0);
    time.Advance(UINotification::DISPLAY_DURATION);
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    EXPECT_EQ(notice.Title(), "Building complete");
    time.Advance(UINotification::DISPLAY_DURATION);
    server.Push("onFinishTrainTimer", "{}");
    rally(30, 33, 1);
    EXPECT_EQ(notice.Title(), "Training complete");
}

TEST_F(PushTest, WhatTheAllianceAchievesAndGrantsIsAnnounced) {
    const struct {
        const char *event, *payload, *notice;
    } rows[] = {
        {"onRefreshUser", R"({"user":{"id":4711,"allianceId":7,"allianceRank":3}})", "none"}, // a lower one
        {"onRefreshUser", R"({"user":{"id":4711,"allianceId":7,"allianceRank":4}})",
         "Congratulations! | Your new rank in <OAK> Oakheart: Marshal"},
        {"onRefreshUser", R"({"user":{"id":4711,"allianceId":7,"allianceRank":4}})", "none"},
        {"onRefreshUser",
         R"({"user":{"id":4711,"allianceId":20,"allianceRank":1,"allianceAcronym":"ELM","allianceName":"Elmguard"}})",
         "Alliance | Welcome to <ELM> Elmguard!"},
    };
    for (const auto &[event, payload, notice] : rows)
        EXPECT_EQ(NoticeOf(event, payload), notice) << event << " " << payload;
}

} // namespace
