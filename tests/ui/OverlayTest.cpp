#include "GameScene.h"
#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/overlay/MainUIView.h"

namespace {

using Row = UIComponentQueueDisplayItem;

struct OverlayTest : GameScene {
    void EnterWith(const char *upgradeTimer) {
        server.world.player.erase("vip"); // who gets more than five minutes for free
        server.world.player["upgradeTimer"] = *ParseJson(upgradeTimer);
        EnterGame();
        time.Advance(1);
    }
    static UIComponentQueueDisplay &Queues() { return *MainUIView::Instance()->_queueDisplay; }
    static QStringList Buttons() {
        QStringList texts;
        for (const Row *row : Queues().Rows()) texts.append(row->_actionButton->text());
        return texts;
    }
};

// A construction of fifteen minutes, and what its button offers on the way.
TEST_F(OverlayTest, TheButtonOffersWhatHelpsMost) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":400,"real_time":900,"helps_requested":0})");
    EXPECT_THAT(Buttons(), testing::ElementsAre("Help", "Research", "Train"));
    emit Queues().Rows()[0]->_actionButton->clicked();
    time.Advance(2);
    EXPECT_EQ(server.Received("city.cityHandler.requestHelp").size(), 1);
    EXPECT_EQ(Buttons()[0], "Speed up");
    time.Advance(110);
    EXPECT_EQ(Buttons()[0], "Free");
    emit Queues().Rows()[0]->_actionButton->clicked();
    time.Advance(2);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Build", "Research", "Train"));
}

TEST_F(OverlayTest, AnIdleRowGivesWayToItsJobAndReturns) {
    EnterWith(R"({"tile_id":15,"type_id":5,"level":4,"time_left":800,"real_time":900,"helps_requested":1})");
    const auto research = std::make_shared<ResearchTimer>(
        *ParseJson(R"({"type":2,"level":3,"time_left":30,"real_time":0,"helps_requested":1})"));
    GameManager::DisplayTimer(research);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Speed up", "Speed up", "Train"));
    EXPECT_EQ(Queues().Rows()[0]->timer, research); // ends first
    EXPECT_EQ(Queues().Rows()[0]->_progressBar->fillAmount(), 0);
    time.Advance(31);
    EXPECT_THAT(Buttons(), testing::ElementsAre("Speed up", "Research", "Train"));
    GameManager::DisplayTimer(research); // over: nothing to show
    EXPECT_EQ(Queues().ActiveTimers(), 3);
}

TEST_F(OverlayTest, NumbersFollowThePushes) {
    EnterGame();
    const MainUIView &overlay = *MainUIView::Instance();
    EXPECT_EQ(overlay._userHeader->_powerText->text(), "286,400");
    server.Push("onRefreshPower", R"({"power":300000})");
    server.Push("onRefreshResources", R"({"4":{"type":4,"amount":5000,"updated_at":0,"production":0,"productionBonus":0,
        "capacity":400000,"capacityBonus":0,"upkeep":0,"upkeepReductionBonus":0}})");
    time.Frame();
    time.Frame();
    EXPECT_EQ(overlay._userHeader->_powerText->text(), "300,000");
    EXPECT_EQ(overlay._resourcesDisplay->_resource1Button->text(), "5,000");
}

TEST_F(OverlayTest, BadgesCountWhatWaits) {
    EnterGame();
    const UIComponentBottomMenu &menu = *MainUIView::Instance()->_bottomMenu;
    const QString before = menu._menuButton5Notification->_label->text();
    ASSERT_EQ(Game::HelpRequests.Value(), 3);
    Game::SetAllianceHelpsRequested({});
    EXPECT_EQ(menu._menuButton5Notification->_label->text().toInt(), before.toInt() - 3);
    Game::m_User->AllianceId = 0;
    GameManager::OnRefreshUser();
    EXPECT_EQ(menu._menuButton5Notification->_label->text(), "1"); // join one!
    UIComponentRedDot &badge = *menu._menuButton4Notification;
    badge.ToggleVisibility(0);
    EXPECT_FALSE(badge.isVisible());
    badge.ToggleVisibility(true, "0", false);
    EXPECT_EQ(badge._label->text(), "!");
    badge.ToggleVisibility(true, "", false);
    EXPECT_EQ(badge._label->text(), "!");
}

} // namespace
