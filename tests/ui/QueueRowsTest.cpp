#include "GameScene.h"
#include "core/GameManager.h"
#include "overlay/MainUIView.h"
#include "research/ResearchJobs.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "store/PlayerStore.h"

namespace {

struct QueueRowsTest : GameScene {
    static QStringList Buttons() {
        QStringList texts;
        for (const auto *row : MainUIView::Instance()->_queueDisplay->Rows()) texts.append(row->_actionButton->text());
        return texts;
    }
};

// Rows are reused, so nothing of the previous job may remain on them.
TEST_F(QueueRowsTest, AUsedRowShowsItsNewJob) {
    EnterGame();
    const QStringList before = Buttons();
    for (int i = 0; i < 3; ++i) {
        GameManager::DisplayTimer(
            std::make_shared<LiberateTroopsTimer>(*ParseJson(R"({"time_left":5,"real_time":5})")));
        EXPECT_EQ(Buttons().count("View"), 1) << i;
        time.Advance(7);
        EXPECT_EQ(Buttons(), before) << i;
        GameManager::DisplayTimer(std::make_shared<TrainTroopsTimer>(*ParseJson(R"({"time_left":5,"real_time":0})")));
        EXPECT_EQ(Buttons().count("Train"), 0) << i;
        time.Advance(7);
        EXPECT_EQ(Buttons(), before) << i;
    }
}

TEST_F(QueueRowsTest, JobsThatComeBehindTheSignInHaveTheirButtons) {
    EnterGame();
    const auto shown = [] {
        return std::ranges::count_if(MainUIView::Instance()->_queueDisplay->Rows(),
                                     [](const auto *row) { return row->_actionButton->isVisible(); });
    };
    const auto before = shown();
    StartSceneManager::Instance()->AccountOverlay->setVisible(true);
    GameManager::InitGame();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    EXPECT_EQ(shown(), before);
}

// The servers may know more VIP levels than the configuration.
TEST_F(QueueRowsTest, AnUnknownVipLevelGivesTheOrdinaryFreeMinutes) {
    VIPState vip;
    vip.IsActive = true;
    vip.Level = 99;
    EXPECT_EQ(vip.FreeSpeedUpSeconds(), 5 * 60);
}

} // namespace
