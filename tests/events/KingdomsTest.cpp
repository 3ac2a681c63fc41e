#include "GameScene.h"
#include "events/kingdoms/KingdomChoice.h"
#include "events/kingdoms/UIModalEventJumpToKingdom.h"
#include "events/kingdoms/UIModalImmigration.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"

namespace {

using KingdomsTest = GameScene;

TEST_F(KingdomsTest, TheChoiceNamesTheOthersInTheirOrder) {
    EnterGame();
    GameEvent &war = Game::m_GameEvents.emplace_back(
        *ParseJson(R"({"id":900,"type":"killTroops","kingdoms":[31,12,15]})"), GameEvent::EventScope::KVKEvent);
    EXPECT_TRUE(DescribeCombatants(war).endsWith(" 12, 15, 31"));
    OpenKingdomChoice(900, false);
    time.Advance(1);
    const auto &modal = dynamic_cast<UIModalEventJumpToKingdom &>(*ScreenManager::Instance()->Current);
    ASSERT_EQ(modal._kvkKingdomsHolder->count(), 2);
    EXPECT_EQ(dynamic_cast<Button &>(*modal._kvkKingdomsHolder->itemAt(0)).text(), "Kingdom 15");
}

TEST_F(KingdomsTest, OnlyThosePlayersMoveWhoMeetTheConditions) {
    EnterGame();
    const auto open = [this]() -> UIModalImmigration & {
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        UIModalImmigration::Open({.Id = 14});
        time.Advance(1);
        return dynamic_cast<UIModalImmigration &>(*ScreenManager::Instance()->Current);
    };
    EXPECT_FALSE(open()._immigrateButton->isEnabled()) << "the castle is too small, and there is an alliance";
    EXPECT_TRUE(server.Received("city.eventHandler.immigrateToKingdom").empty());
}

} // namespace
