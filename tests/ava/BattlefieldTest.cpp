#include "practice/Battlefield.h"
#include "GameScene.h"
#include "alliances/AllianceState.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/SentBonuses.h"
#include "events/EventChangeEvents.h"
#include "events/EventRewards.h"
#include "map/KingdomTile.h"
#include "map/scene/KingdomGridHandler.h"
#include "practice/Armies.h"
#include "practice/Fights.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/notices/UINotification.h"

namespace {

using Stage = AvAGameEvent::Stage;

struct BattlefieldTest : GameScene {
    const AvAGameEvent &Battle() { return *Game::AvAEvent; }
    bool Reach(Stage stage) {
        return PassUntil([&] { return Battle().CurrentStage() == stage; }, 100);
    }
    QString LastNotice() { return UINotification::Instance()->_notification->Title(); }
};

TEST_F(BattlefieldTest, AnAllianceRegistersFightsAndLeaves) {
    EnterGame();
    ASSERT_TRUE(Game::AvAEvent);
    EXPECT_EQ(Battle().CurrentStage(), Stage::Registration);
    EXPECT_EQ(Battle().Slots.size(), 3u);

    const GridPosition ally = Game::m_Kingdoms.GetGridPositionFromRealKingdom({252, 450}, 600);
    EXPECT_FALSE(practice::ObjectAt(server, "castles", ally)) << "nobody is chosen yet";

    Game::RegisterUserToAvA(4711, 10);
    Game::RegisterUserToAvA(4711, 10);
    Game::RegisterUserToAvA(4712, 5);
    EXPECT_EQ(Game::MembersPower, 15) << "nobody counts twice";
    StartRoutine(Game::RegisterToAvA(1, Game::m_User->AllianceId));
    time.Advance(0.5);
    EXPECT_EQ(Sent("city.allianceHandler.registerAllianceToAvA"),
              R"({"registeredPlayers":[4711,4712],"slot":1,"allianceId":7})");
    EXPECT_TRUE(Battle().AllianceRegistered);
    EXPECT_EQ(Battle().AllianceSelectedSlot, 1u);
    EXPECT_FALSE(Battle().CanSeeActiveBattleStats(Stage::Preparation));

    ASSERT_TRUE(Reach(Stage::Preparation));
    time.Advance(0.5);
    EXPECT_EQ(Battle().OpponentAlliance.AllianceName, "Ravens");
    EXPECT_TRUE(Battle().IsFighter());
    Game::EnterBattlefield(); // too early
    time.Advance(1);
    EXPECT_FALSE(Game::m_User->IsInAvABattlefield());

    int toldOfCall = 0;
    const auto count = [&] { toldOfCall = Game::CountNotificationsOf(*AvAGameEvent::ListEntry()); };
    const Subscription calls[] = {GameManager::UpdateEventPoints.Subscribe(count),
                                  GameManager::OnUpdateAvABattlefieldButton.Subscribe(count)};
    ASSERT_TRUE(Reach(Stage::Battle));
    time.Advance(0.5);
    EXPECT_EQ(toldOfCall, 1) << "the battle calls the player";
    EXPECT_EQ(practice::FightersOf(server.world).size(), 3u) << "the chosen ally, and two opponents";
    EXPECT_TRUE(practice::ObjectAt(server, "castles", ally));
    Game::EnterBattlefield();
    time.Advance(3);
    ASSERT_TRUE(Game::m_User->IsInAvABattlefield());
    EXPECT_EQ(toldOfCall, 0);
    EXPECT_FALSE(GameManager::IsCityViewActive());
    EXPECT_EQ(Game::m_User->MyOrOriginalRealKingdom(), 12);
    const WorldTile city(Game::m_User->GridPosition());
    EXPECT_EQ(city.TileType, WorldTile::TileType::Castle);

    // Buildings that the player takes earn points, and strengthen the troops there.
    const auto bonus = [] { return Game::GetAllianceResearchBonus(SentBonuses::TroopAttack); };
    const float usual = bonus();
    practice::TakeBuilding(server, practice::BuildingsOf(server.world).front().place, server.world.user);
    ASSERT_TRUE(PassUntil([&] { return AvAGameEvent::ListEntry()->SoloDetails->Points >= 50; }, 100));
    EXPECT_GT(Battle().UserAlliance.PointsPerMinute, 100u);
    EXPECT_GT(Battle().GetClaimableRewardsCount(), 0);
    EXPECT_GT(bonus(), usual);

    server.AnswerOnce("city.battlefieldHandler.leaveBattlefield", R"({"code":500})");
    Game::LeaveBattlefield(Game::AvAEvent->EventId);
    time.Advance(1);
    EXPECT_FALSE(Battle().UserHasLeftBattlefield) << "the button would go";
    Game::LeaveBattlefield(Game::AvAEvent->EventId);
    time.Advance(3);
    EXPECT_EQ(bonus(), usual);
    EXPECT_EQ(Game::m_User->KingdomId, 12);
    EXPECT_EQ(KingdomGridHandler::Instance()->currentGridRefferencePoint, QPointF(Game::m_User->GridPosition()));
    EXPECT_TRUE(Battle().UserHasLeftBattlefield);
    EXPECT_FALSE(Game::m_User->KingdomPass.IsActive);
}

TEST_F(BattlefieldTest, EveryStageCanBeTheFirst) {
    const struct {
        const char *name;
        Stage stage;
        bool isMatched;
    } rows[] = {{"registration", Stage::Registration, false},
                {"matchmaking", Stage::Matchmaking, false},
                {"preparation", Stage::Preparation, true},
                {"battle", Stage::Battle, true},
                {"claim", Stage::ClaimBy, true}};
    EnterGame();
    EXPECT_FALSE(practice::BeginBattleStage(server, "victory"));
    for (const auto &[name, stage, isMatched] : rows) {
        ASSERT_TRUE(practice::BeginBattleStage(server, name));
        time.Advance(1.5);
        EXPECT_EQ(Battle().CurrentStage(), stage) << name;
        EXPECT_EQ(Battle().AllianceMatched, isMatched) << name;
    }
    EXPECT_TRUE(AvAGameEvent::ListEntry()->HasEventPass);
    // Two prizes on the player's track, two on the alliance's, and one for taking part.
    EXPECT_EQ(Battle().GetClaimableRewardsCount(), 5);
}

TEST_F(BattlefieldTest, RefusalsAreTold) {
    EnterGame();
    server.AnswerOnce(
        "city.allianceHandler.registerAllianceToAvA",
        R"({"code":500,"msg":{"errorMessage":"x: Alliance does not meet the creation date requirements"}})");
    StartRoutine(Game::RegisterToAvA(0, 7));
    time.Advance(1);
    EXPECT_EQ(LastNotice(), "Not yet");
    server.AnswerOnce("city.allianceHandler.registerAllianceToAvA",
                      R"({"code":500,"msg":{"errorMessage":"Rank too low"}})");
    StartRoutine(Game::RegisterToAvA(0, 7));
    EXPECT_TRUE(PassUntil([] { return UINotification::Instance()->_notification->Description() == "Rank too low"; }));
    Game::EnterBattlefield();
    ASSERT_TRUE(PassUntil([&] { return LastNotice() == "That didn't work"; }));
    std::optional<bool> answer;
    server.AnswerOnce("city.avaRegistrationHandler.makeMeAvailable", R"({"code":500})");
    const auto mark = [&](bool isDeleted) -> Routine<> {
        answer = co_await GameManager::SetUserAvailableSlot(2, isDeleted);
    };
    StartRoutine(mark(false));
    time.Advance(0.5);
    EXPECT_EQ(answer, false);
    EXPECT_TRUE(Battle().UserSelectedSlots.empty());
    StartRoutine(mark(false));
    time.Advance(0.5);
    EXPECT_EQ(Battle().UserSelectedSlots, std::vector{2u});
    StartRoutine(mark(true));
    time.Advance(0.5);
    EXPECT_TRUE(Battle().UserSelectedSlots.empty());
}

TEST_F(BattlefieldTest, NobodyFightsForWhatIsFreeOrHeldByFriendsOrClosed) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    const GridPosition townHall = practice::BuildingsOf(server.world).front().place;
    const auto holder = [&] {
        return ConvertJson::ToInt32(practice::ObjectAt(server, "wonders", townHall)->at("kingId"));
    };
    const auto attack = [&] {
        json::object camp{{"troops", {{"3", {{"1", 3000}}}}}};
        practice::Fighters own{practice::FighterOf(server, server.world.user, townHall, camp, 1)};
        practice::Fight(server, "attack", own, townHall);
        return own[0].injured.totalTroopsCount;
    };
    const auto told = [this] {
        return ConvertJson::ToUtf8(Node(server.world.mail["threads"].as_array().back())["details"]["winner"]);
    };
    EXPECT_EQ(attack(), 0);
    EXPECT_EQ(holder(), Game::m_User->Id);
    EXPECT_EQ(told(), "attacker");

    const auto fighters = practice::FightersOf(server.world); // allies and opponents alternate
    const int friends = ConvertJson::ToInt32(fighters[0].castle.at("id"));
    practice::TakeBuilding(server, townHall, fighters[0].castle);
    EXPECT_EQ(attack(), 0);
    EXPECT_EQ(holder(), friends);
    EXPECT_EQ(told(), "none");
    practice::TakeBuilding(server, townHall, fighters[1].castle);
    EXPECT_GT(attack(), 0);
    EXPECT_EQ(holder(), Game::m_User->Id);

    practice::TakeBuilding(server, townHall, fighters[1].castle);
    time.Advance(20);
    ASSERT_GT(Battle().OpponentAlliance.PointsPerMinute, 0u);
    server.FinishJob("battle stage");
    time.Advance(1);
    EXPECT_EQ(Battle().OpponentAlliance.PointsPerMinute, 0u) << "the battle is over";
    EXPECT_EQ(attack(), 0) << "too late";
}

TEST_F(BattlefieldTest, OutsideOfTheArenaTheLandBurns) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    const auto at = [](int x, int y) {
        return WorldTile(Game::m_Kingdoms.GetGridPositionFromRealKingdom({x, y}, 600));
    };
    EXPECT_TRUE(at(256, 444).IsClickable);
    EXPECT_FALSE(at(256, 442).IsClickable) << "the edge itself is outside";
    EXPECT_TRUE(at(212, 512).SpriteName.startsWith("map_lava"));
    EXPECT_FALSE(at(257, 513).IsClickable) << "beside the town hall";
    EXPECT_EQ(Battle().StartingZones().size(), 2u);

    // Once the next battle concerns the player, this one's arena is still there.
    AvAGameEvent next = Battle();
    next.KingdomId = 601;
    next.MapData = {};
    Game::SetAvAEvents({Battle(), next});
    ASSERT_EQ(Battle().KingdomId, 601u);
    EXPECT_TRUE(at(256, 444).IsClickable);
}

} // namespace
