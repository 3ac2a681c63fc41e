#include "city/scene/CityHerald.h"
#include "GameScene.h"
#include "city/scene/CityView.h"
#include "core/GameManager.h"
#include "messaging/MessagingDoors.h"
#include "net/RequestManager.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "session/GameController.h"
#include "state/Game.h"

namespace {

struct CityHeraldTest : GameScene {
    CityHeraldTest() {
        server.world.player["upgradeTimer"] =
            *ParseJson(R"({"tile_id":15,"type_id":5,"level":4,"time_left":900,"real_time":900,"helps_requested":1})");
    }

    void Leave(double seconds) {
        GameManager::Instance()->OnApplicationPause(true);
        PassHours(seconds);
        CityView::Instance()->setVisible(true);
    }

    // What the signs say in the first seconds after the player's return.
    QStringList Return() {
        GameManager::Instance()->OnApplicationPause(false);
        EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        QStringList told;
        for (int moment = 0; moment < 30; ++moment) {
            time.Advance(0.5);
            for (const QQuickItem *item : Component::FindFirst<CityHerald>()->childItems())
                if (const auto *sign = qobject_cast<const CitySign *>(item); !told.contains(sign->Words()))
                    told << sign->Words();
        }
        return told;
    }
};

TEST_F(CityHeraldTest, TellsOnceWhatHasBeenFinishedInALongAbsence) {
    EnterGame();
    Leave(300);
    EXPECT_THAT(Return(), testing::IsEmpty()) << "after a look at another app";
    Leave(4000);
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
    Leave(4000);
    EXPECT_THAT(Return(), testing::IsEmpty());
}

// Nor is anything lost if the line breaks before the player has seen it, or if the reports don't come.
TEST_F(CityHeraldTest, TellsItWhateverHappensMeanwhile) {
    EnterGame();
    Leave(4000);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    server.Drop();
    ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }));
    server.AnswerOnce("city.messagesHandler.getThreads", "");
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
}

TEST_F(CityHeraldTest, TellsOfAFarmAtTheCitysEdgeWhichTheMenuCovers) {
    constexpr int tile = 43;
    server.world.player["buildings"].as_array().at(tile) = {{"type", int(BuildingsTypes::FARM)}, {"level", 3}};
    json::object &job = server.world.player["upgradeTimer"].as_object();
    job["tile_id"] = tile;
    job["type_id"] = int(BuildingsTypes::FARM);
    EnterGame();
    Leave(4000);
    EXPECT_THAT(Return(), testing::ElementsAre("Farm Level 4"));
}

TEST_F(CityHeraldTest, TellsItAfterAnAbsenceFromTheMail) {
    EnterGame();
    MessagingDoors::OpenMail();
    time.Advance(1);
    Leave(4000);
    server.Drop();
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
}

TEST_F(CityHeraldTest, TellsOfAnAttackThatThePlayerHasNotReadOf) {
    EnterGame();
    practice::ScheduleWarActions(server);
    server.world.events["onRefreshTroops"] = {{"troops", json::object()}}; // nobody defends the city
    Leave(4000);
    const QStringList told = Return();
    ASSERT_THAT(told, testing::SizeIs(2));
    EXPECT_TRUE(told[0].contains("attacked you")) << told[0].toStdString();
    EXPECT_TRUE(CityView::Instance()->CityTiles[CityPlots::castle]->_buildingAnimator->isOnFire);
    server.world.protectedUntil = 0;
    Leave(4000);
    for (json::value &thread : server.world.mail["threads"].as_array()) thread.as_object()["status"] = "read";
    practice::AddResource(server, "1", -1000); // both on another device
    EXPECT_THAT(Return(), testing::IsEmpty());
}

} // namespace
