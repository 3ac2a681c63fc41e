#include "PushTest.h"
#include "alliances/AllianceState.h"
#include "ava/AvAGameEvent.h"
#include "core/utils/Format.h"
#include "research/PlayerResearch.h"

namespace {

TEST_F(PushTest, TheBattleOfTwoAlliances) {
    LISTEN(OnUpdateAvARegistrationStatus), LISTEN(OnAvAMatchmakingFinished), LISTEN(OnUpdateAvAAllianceStats);
    LISTEN(OnUpdateAvAOpponent), LISTEN(OnUpdateAvAPlayerStats), LISTEN(OnAvABattleEnd), LISTEN(OnUpdateAvATimeSlot);
    LISTEN(UpdateInjuredTroops);
    const auto event = [] { return Game::AvAEvent ? "there" : "none"; };
    Check({
        {"onUpdateAllianceStats", R"({"points":9})", event, "none"},
        {"onBattleEnd", "{}", event, "none"},
        {"onRefreshRegisteredState", R"({"allianceRegistered":true})", event, "none", "OnUpdateAvARegistrationStatus"},
        {"onRefreshEvents", R"([{"id":3,"scope":"ava","type":"ava","solo":{"points":1},"alliance":{},
            "startAt":"2024-03-04T00:00:00.000Z","stages":{"registrationStage":{"duration":3600},"battleStage":{"battleDuration":600}}}])",
         event, "there"},
    });

    const AvAGameEvent &battle = *Game::AvAEvent;
    const auto flags = [&battle] {
        return Text(battle.AllianceRegistered, battle.AllianceMatched, battle.AllianceQualified, battle.HasEventPass);
    };
    const auto side = [](const AvAParticipant &alliance) {
        return [&alliance] {
            return Text(alliance.AllianceAcronym.toStdString(), alliance.Points, alliance.PointsPerMinute,
                        alliance.TeleportsAvailable, alliance.BattlefieldMembers);
        };
    };
    const auto own = side(battle.UserAlliance), opponent = side(battle.OpponentAlliance);
    const auto points = [&battle] { return Text(battle.SoloDetails->Points, battle.Rankings[0].Points); };
    const auto lost = [] { return Text(Game::UserAvAInjuredTroops.Count(1, 2)); };
    Game::AllianceBonuses = {{13, 4}};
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
         "OnUpdateAvAAllianceStats"},
        {"onBattlefieldMembersUpdated", R"({"allianceId":7,"numberOfPlayersInsideBattlefield":12})", own,
         "<OAK> 7 0 5 12", "OnUpdateAvAAllianceStats"},
        {"onBattlefieldMembersUpdated", R"({"allianceId":8,"numberOfPlayersInsideBattlefield":4})", opponent,
         "<X> 9 2 3 4", "OnUpdateAvAOpponent"},
        {"onBattlefieldMembersUpdated", R"({"numberOfPlayersInsideBattlefield":1})", own, "<OAK> 7 0 5 12"},
        {"onUpdatePlayerStats", R"({"userId":9,"points":6})", points, "1 6"},
        {"onUpdatePlayerStats", R"({"userId":4711,"points":8})", points, "8 6", "OnUpdateAvAPlayerStats"},
        {"onRefreshAvALostTroops", R"({"troops":{"1":{"2":30}}})", lost, "30", "UpdateInjuredTroops"},
        {"onRefreshTimeSlot", R"({"slot":2})", [&battle] { return Text(battle.AllianceSelectedSlot); }, "2",
         "OnUpdateAvATimeSlot"},
        {"onBattleEnd", R"({"eventPass":true})", flags, "1 1 1 1", "OnAvABattleEnd"},
    });
    EXPECT_EQ(Game::AllianceBonuses.Get(12), 5);
    EXPECT_EQ(Game::AllianceBonuses.Get(13), 4);
    // The battle begins an hour from now and takes ten minutes.
    EXPECT_EQ(battle.CurrentStage(), AvAGameEvent::Stage::Preparation);
    time.Advance(3700);
    EXPECT_EQ(battle.CurrentStage(), AvAGameEvent::Stage::Battle);
}

} // namespace
