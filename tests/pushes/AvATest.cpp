#include "PushTest.h"
#include "alliances/AllianceState.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "ava/UIAvANotification.h"
#include "bonuses/BonusEvents.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "state/Kingdoms.h"
#include "ui/celebration/UITriumph.h"

namespace {

TEST_F(PushTest, TheBattleOfTwoAlliances) {
    LISTEN(OnUpdateAvARegistrationStatus), LISTEN(OnAvAMatchmakingFinished), LISTEN(OnUpdateAvAAllianceStats);
    LISTEN(OnUpdateAvAOpponent), LISTEN(OnUpdateAvAPlayerStats), LISTEN(OnAvABattleEnd), LISTEN(OnUpdateAvATimeSlot);
    LISTEN(UpdateInjuredTroops), LISTEN(UpdateBonuses);
    const auto event = [] { return Game::AvAEvent ? "there" : "none"; };
    Game::ResetAvA();
    Check({
        {"onUpdateAllianceStats", R"({"points":9})", event, "none"},
        {"onBattleEnd", "{}", event, "none"},
        {"onRefreshRegisteredState", R"({"allianceRegistered":true})", event, "none", "OnUpdateAvARegistrationStatus"},
        {"onRefreshEvents",
         R"([{"id":3,"scope":"ava","type":"ava","solo":{"points":1,"prizes":{"1":{"pointsNeeded":7}}},"alliance":{},
            "startAt":"2024-03-04T00:00:00.000Z","stages":{"registrationStage":{"duration":3600},"battleStage":{"battleDuration":600}},
            "mapData":{"startingLocation":{"width":10,"height":20,"top":{"x":100,"y":300},"bottom":{"x":90,"y":700}}},
            "howToEarnPoints":{"buildings":{"blacksmithWagon":{"occupationPointsPerMinute":15}}}}])",
         event, "there"},
    });

    const AvAGameEvent &battle = *Game::AvAEvent;
    const auto flags = [&battle] {
        return Text(battle.AllianceRegistered, battle.AllianceMatched, battle.AllianceQualified,
                    AvAGameEvent::ListEntry()->HasEventPass);
    };
    const auto side = [](const AvAParticipant &alliance) {
        return [&alliance] {
            return Text(alliance.AllianceAcronym.toStdString(), alliance.Points, alliance.PointsPerMinute,
                        alliance.TeleportsAvailable, alliance.BattlefieldMembers);
        };
    };
    const auto own = side(battle.UserAlliance), opponent = side(battle.OpponentAlliance);
    const auto points = [&battle] {
        const GameEvent &listed = *AvAGameEvent::ListEntry();
        return Text(listed.SoloDetails->Points, battle.Rankings[0].Points, listed.GetClaimableRewardsCount());
    };
    const auto lost = [] { return Text(Game::Army.UserAvAInjuredTroops.Count(1, 2)); };
    Game::OwnAlliance.AllianceBonuses = {{13, 4}};
    Check({
        {"onRefreshRegisteredState", R"({"allianceRegistered":true})", flags, "1 0 0 0",
         "OnUpdateAvARegistrationStatus"},
        {"onMatchmakingFinished", "{}", flags, "1 0 0 0", "OnAvAMatchmakingFinished"},
        {"onUpdateAvAOpponent", R"({"points":2})", opponent, " 2 0 0 0", "OnUpdateAvAOpponent"}, // not known yet
        {"onMatchmakingFinished",
         R"({"opponent":{"allianceId":8,"name":"Xen","acronym":"X"},"battleStartAt":"2024-03-05T01:00:00.000Z","k":600,
             "side":1,"teleportsRemaining":5,"playerRankings":[{"userId":9,"points":3}]})",
         flags, "1 1 1 0", "OnAvAMatchmakingFinished"},
        {"onUpdateAvAOpponent", R"({"points":9,"pointsPerMinute":2,"teleportsRemaining":3})", opponent, "<X> 9 2 3 0",
         "OnUpdateAvAOpponent"},
        {"onUpdateAllianceStats", R"({"points":7,"bonuses":{"12":5,"13":0}})", own, "<OAK> 7 0 5 0",
         "UpdateBonuses OnUpdateAvAAllianceStats"},
        {"onBattlefieldMembersUpdated", R"({"allianceId":7,"numberOfPlayersInsideBattlefield":12})", own,
         "<OAK> 7 0 5 12", "OnUpdateAvAAllianceStats"},
        {"onBattlefieldMembersUpdated", R"({"allianceId":8,"numberOfPlayersInsideBattlefield":4})", opponent,
         "<X> 9 2 3 4", "OnUpdateAvAOpponent"},
        {"onBattlefieldMembersUpdated", R"({"numberOfPlayersInsideBattlefield":1})", own, "<OAK> 7 0 5 12"},
        {"onUpdatePlayerStats", R"({"userId":9,"points":6})", points, "1 6 0"},
        {"onUpdatePlayerStats", R"({"userId":4711,"points":8})", points, "8 6 1", "OnUpdateAvAPlayerStats"},
        {"onRefreshAvALostTroops", R"({"troops":{"1":{"2":30}}})", lost, "30", "UpdateInjuredTroops"},
        {"onRefreshTimeSlot", R"({"slot":2})", [&battle] { return Text(battle.AllianceSelectedSlot); }, "2",
         "OnUpdateAvATimeSlot"},
        {"onBattleEnd", R"({"eventPass":true})", flags, "1 1 1 1", "OnAvABattleEnd"},
    });
    EXPECT_EQ(Game::OwnAlliance.AllianceBonuses.Get(12), 5);
    EXPECT_EQ(Game::OwnAlliance.AllianceBonuses.Get(13), 4);
    // The battle begins an hour from now and takes ten minutes.
    EXPECT_EQ(battle.CurrentStage(), AvAGameEvent::Stage::Preparation);
    PassHours(3700);
    EXPECT_EQ(battle.CurrentStage(), AvAGameEvent::Stage::Battle);
    EXPECT_TRUE(battle.IsInPreview());
    time.Advance(100);
    EXPECT_FALSE(battle.IsInPreview());
    const auto isTheirs = [&battle](int x, int y, int kingdom) {
        return battle.TileInsideStartingZone(Game::m_Kingdoms.GetGridPositionFromRealKingdom({x, y}, kingdom));
    };
    EXPECT_TRUE(isTheirs(109, 320, 600));
    EXPECT_FALSE(isTheirs(110, 320, 600));
    EXPECT_FALSE(isTheirs(109, 320, 12)) << "another kingdom";
    EXPECT_FALSE(isTheirs(90, 700, 600)) << "where the player's alliance begins";
    EXPECT_EQ(Game::GetGathered(std::chrono::seconds(179), 2, true), 30) << "points come by the full minute";
    EXPECT_EQ(Game::GetGathered(std::chrono::seconds(179), 2, false), 358);
}

TEST_F(PushTest, BannersReportTheBattle) {
    Game::ResetAvA();
    server.Push("onContestBuildings", "[27]"); // without a battle
    server.Push("onRefreshEvents", R"([{"id":3,"scope":"ava","type":"ava"}])");
    time.Advance(0.1);
    const UIAvANotification &area = *UIAvANotification::Instance();
    EXPECT_FALSE(area._banner->isVisible());
    const struct {
        const char *event, *payload, *title, *info, *icon;
    } rows[] = {
        {"onMatchmakingFinished", R"({"opponent":{"name":"Ravens"},"battleStartAt":"2024-03-05T01:00:00.000Z",
            "playerRankings":[{"userId":8,"name":"Bo"},{"userId":9,"name":"Max","points":7},{"userId":10,"name":"Zoe","points":90}]})",
         "Oakheart – Ravens<br>The battlefield opens in", "59:59", ""},
        {"onContestBuildings", "[27,30]", "These buildings can now be taken", "Town Hall, Blockhouse", ""},
        {"onUpdateAvAOpponent", R"({"wonderType":27,"allianceAcronym":"X","allianceName":"<b>"})",
         "<font color=\"#ffce5c\">&lt;X&gt; &lt;b&gt;</font> has taken the Town Hall!", "", "ava_townhall_red"},
        {"onUpdateAllianceStats", R"({"points":97,"wonderType":1,"allianceName":"Oakheart"})",
         "<font color=\"#ffce5c\">Oakheart</font> has taken a building!", "Wonder", "wonder_icon_blue"},
        {"onBattleEnd", "{}", "The battle is over", "Your alliance fought well but lost this battle", ""},
    };
    for (const auto &[event, payload, title, info, icon] : rows) server.Push(event, payload);
    for (const auto &[event, payload, title, info, icon] : rows) {
        EXPECT_TRUE(PassUntil([&] { return area._banner->_title->text() == title; })) << title;
        EXPECT_EQ(area._banner->_infoText->text(), info);
        EXPECT_EQ(area._banner->_icon->sprite(), icon);
    }
    const double lastBegan = FrameLoop::Now();
    EXPECT_TRUE(PassUntil([&] { return !area._banner->isVisible(); }));
    EXPECT_NEAR(FrameLoop::Now() - lastBegan, 2.7, 0.11);

    ASSERT_TRUE(PassUntil([] { return UITriumph::Instance()->findChild<TriumphPlate *>() != nullptr; }));
    time.Advance(0.5);
    const TriumphPlate &outcome = *UITriumph::Instance()->findChild<TriumphPlate *>();
    EXPECT_EQ(outcome._title->text(), "Defeat");
    QStringList best;
    for (const QVariant &person : outcome.people) best.append(person.toMap()["name"].toString());
    EXPECT_EQ(best, QStringList({"Zoe", "Max"})) << "who has won points for the alliance";

    EXPECT_TRUE(PassUntil([] { return !UITriumph::IsAny(); }));
    server.Push("onUpdateAllianceStats", R"({"points":0})");
    time.Advance(0.1);
    GameManager::ShowBattleOutcome(3);
    EXPECT_FALSE(UITriumph::IsAny()) << "the alliance hasn't fought";
}

} // namespace
