#include "GameScene.h"
#include "events/EventChangeEvents.h"
#include "events/grind/UIEventGrindActions.h"
#include "items/ItemsHandler.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace {

struct GrindTest : GameScene {
    GrindTest() {
        EnterGame();
        panel = panels.Show<UIEventGrindActions>(*ScreenManager::Instance(), EventContent::FileOf(EventType::Grind));
        following = GameManager::UpdateEventPoints.Subscribe([this] { panel->Set(Event()); });
        panel->Set(Event());
    }
    ~GrindTest() override { panels.Hide(); }

    static GameEvent &Event() {
        return *Game::FindEvent([](const GameEvent &event) { return event.Type == "grind"; });
    }

    Panels panels;
    UIEventGrindActions *panel = nullptr;
    Subscription following;
};

TEST_F(GrindTest, EachTokenRaisesTheLevel) {
    const int token = Event().SpendTokenId, owned = Game::m_Items.GetItemsNoOwned(token);
    ASSERT_GE(owned, 3);
    for (int i = 0; i < 3; ++i) Tap(panel->_feedButton);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(token), owned - 3);
    EXPECT_EQ(Event().SoloDetails->Points, 30);
    EXPECT_EQ(panel->_levelText->text(), "Level: 1/10");
    EXPECT_EQ(panel->_levelPointsText->text(), "0 / 30");
    EXPECT_FALSE(panel->_buyButton->isVisible()) << "only an alliance's tokens are sold here";
}

TEST_F(GrindTest, LevelsAreInTheOrderOfTheirNumbers) {
    const GameEvent event(*ParseJson(R"({"prizes":{"prize1":{},"prize10":{},"prize2":{}}})"),
                          GameEvent::EventScope::UserEvent);
    EXPECT_EQ(event.SoloDetails->Rewards[1].Id, 2);
}

TEST_F(GrindTest, ExplainsWhyNothingCanBeBrought) {
    Event().SoloDetails->Points = Event().SoloDetails->Rewards.back().PointsNeeded;
    panel->Set(Event());
    EXPECT_EQ(panel->_levelText->text(), "Level: 10/10");
    Tap(panel->_feedButton);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Please note");
    EXPECT_TRUE(server.Received("city.cityHandler.useItem").empty());
}

TEST_F(GrindTest, ATokenThatIsNotDefinedYetHasNoButtons) {
    Event().SpendTokenId = 99999;
    panel->Set(Event());
    EXPECT_FALSE(panel->_feedButton->isVisible());
    EXPECT_FALSE(panel->_buyButton->isVisible());
}

TEST_F(GrindTest, WhoBuysATokenForTheAllianceIsThanked) {
    GameEvent &event = Event();
    event.GameEventScope = GameEvent::EventScope::AllianceEvent;
    event.AllianceDetails = event.SoloDetails;
    event.RewardItems = {{"101", 2, 0}};
    server.world.configuration["storeItems"].as_object()[std::to_string(event.SpendTokenId)] = 5;
    Game::m_Items.storeItemsDict[event.SpendTokenId] = 5;
    panel->Set(event);
    EXPECT_EQ(panel->_rewards->count(), 1);
    Tap(panel->_buyButton);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Success!");
}

TEST_F(GrindTest, OffersNoMoreTokensAtOnceThanTheLastLevelNeeds) {
    GameEvent &event = Event();
    event.GameEventScope = GameEvent::EventScope::AllianceEvent;
    event.AllianceDetails = event.SoloDetails;
    event.AllianceDetails->Points = event.AllianceDetails->Rewards.back().PointsNeeded - 45;
    server.world.configuration["storeItems"].as_object()[std::to_string(event.SpendTokenId)] = 5;
    Game::m_Items.storeItemsDict[event.SpendTokenId] = 5;
    panel->Set(event);
    Tap(panel->_feedButton);
    Tap(panel->_buyButton);
    EXPECT_EQ(panel->_multipleFeedButton->text(), "× 5") << "10 points each";
    EXPECT_EQ(panel->_multipleBuyAmount->text(), "25");
    server.connector.delay = 2;
    const std::size_t before = server.Received("city.cityHandler.useItem").size();
    Tap(panel->_multipleFeedButton);
    Tap(panel->_feedButton);
    time.Advance(3);
    EXPECT_EQ(server.Received("city.cityHandler.useItem").size(), before + 1) << "the others bring the last level";
    event.RewardItems = {{"101", 2, 0}}; // for each token
    panel->Set(event);
    EXPECT_EQ(panel->_multipleBuyAmount->text(), "50");
}

} // namespace
