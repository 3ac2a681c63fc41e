#include "GameScene.h"
#include "account/AttributionManager.h"
#include "account/PlayerAccount.h"
#include "net/RequestManager.h"
#include "platform/Preferences.h"

namespace {

struct TrackedCommandsTest : GameScene {
    TrackedCommandsTest() {
        EnterGame();
        Game::Account.IsDay0 = true;
        AttributionManager::ThresholdValue = 1000;
        Game::m_AttributionEvents.clear();
        for (int deed = 1; deed <= static_cast<int>(AttributionEvent::EventName::signIn); ++deed)
            Game::m_AttributionEvents.push_back({static_cast<AttributionEvent::EventName>(deed), 9, 1});
    }

    void Send(const std::string &route, int code) {
        server.AnswerOnce(route, R"({"code":)" + std::to_string(code) + R"(,"msg":{}})");
        StartRoutine(RequestManager::Request(route));
        time.Advance(1);
    }
};

TEST_F(TrackedCommandsTest, WhatTheServersCarryOutCounts) {
    const std::tuple<const char *, const char *, int> cases[] = {
        {"city.cityHandler.startMarch", "startMarch", 1}, // under the route's own name
        {"city.heroHandler.autoEquip", "commanderAutoEquip", 1},
        {"city.cityHandler.instantTrain", "instantTrain", 1},
        {"city.cityHandler.instantTrain", "startTrain", 2}, // counts as both
        {"city.allianceHandler.startResearch", "startResearch", 0},
        {"city.trackingHandler.tapCityChat", "tapCityChat", 0},
    };
    for (const auto &[route, deed, count] : cases) {
        Send(route, 200);
        Send(route, 500);
        EXPECT_EQ(Preferences::Plain().GetInt(deed), count) << route;
    }
}

} // namespace
