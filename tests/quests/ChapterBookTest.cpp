#include "GameScene.h"
#include "items/UIWindowRewards.h"
#include "quests/chapters/UIChapterBookWidget.h"
#include "quests/chapters/UIModalChapterBook.h"
#include "quests/missions/UIComponentRecommendedQuest.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/UINotification.h"

namespace {

struct ChapterBookTest : GameScene {
    // The player has claimed all tasks of the chapter except the last, which can be claimed.
    void Enter(int chapter) {
        json::object states;
        for (int task = 1; task <= 6; ++task) states[std::to_string(task)] = {{"status", task < 6 ? 1 : 0}};
        json::object &book = server.world.player["chapters"].as_object();
        book["current"] = chapter;
        book["tasksByChapter"].as_object()[std::to_string(chapter)] = std::move(states);
        EnterGame();
        ScreenManager::Instance()->OpenScreen("Modal - Chapter Book");
        time.Advance(1);
    }
    static UIModalChapterBook &Book() { return *Component::FindFirst<UIModalChapterBook>(); }
    // Only visible rows exist; the book opens at the task that can be claimed.
    static UIChapterBookMissionListing &LastTask() {
        return dynamic_cast<UIChapterBookMissionListing &>(*Book()._scroller->itemAtIndex(5));
    }
    void SeeRewards() {
        auto *rewards = dynamic_cast<UIWindowRewards *>(ScreenManager::Instance()->Current);
        ASSERT_TRUE(rewards);
        EXPECT_EQ(rewards->_rewards->RowCount(), 3) << "gold and two items";
        Tap(rewards->_okButton);
        time.Advance(1);
    }
};

TEST_F(ChapterBookTest, TheLastTaskOpensTheChestAndTheChestTheNextChapter) {
    Enter(6);
    Tap(Book()._chestButton); // only shows the contents
    EXPECT_EQ(Sent("city.chaptersHandler.collectChapter"), "nothing");

    server.AnswerOnce("city.chaptersHandler.collectTask", R"({"code":500})");
    Tap(LastTask()._claimButton);
    EXPECT_TRUE(LastTask()._claimButton->isVisible()) << "nothing has been claimed";
    const auto food = Game::ResourceAmount(4);
    Tap(LastTask()._claimButton);
    EXPECT_TRUE(LastTask()._claimedMark->isVisible());
    EXPECT_GE(Game::ResourceAmount(4), food + 18000);

    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    Tap(Book()._chestButton);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 120);
    EXPECT_EQ(Book()._chapterNumber->text(), "Chapter 6") << "until the player has seen what was in it";
    SeeRewards();
    EXPECT_EQ(Book()._chapterNumber->text(), "Chapter 7");
    EXPECT_EQ(Component::FindFirst<UIChapterBookWidget>()->_chapterNumberLabel->text(), "Chapter 7");
}

TEST_F(ChapterBookTest, BeginnersAreShownTheirRewardOnceAllWindowsAreClosed) {
    Enter(1);
    EXPECT_FALSE(UIManager::IsGuideArrowVisible());
    ScreenManager::Instance()->HideAll();
    EXPECT_TRUE(PassUntil(UIManager::IsGuideArrowVisible, 2));
}

TEST_F(ChapterBookTest, AfterTheLastChestTheAdviserTakesOver) {
    Enter(15);
    Tap(LastTask()._claimButton);
    Tap(Book()._chestButton);
    SeeRewards();
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0);
    EXPECT_FALSE(Game::IsChapterBookActive());
    EXPECT_TRUE(Component::FindFirst<UIComponentRecommendedQuest>()->_titleButton->isVisible());
}

TEST_F(ChapterBookTest, WhoeverLeavesBeforeTheAnswerIsToldTheRewards) {
    Enter(15);
    Tap(LastTask()._claimButton);
    server.connector.delay = 3;
    Tap(Book()._chestButton);
    ScreenManager::Instance()->HideAll();
    ScreenManager::Instance()->OpenScreen("Modal - Support");
    time.Advance(1);
    UINotification::StopShowingNotifications();
    const BaseScreen *support = ScreenManager::Instance()->Current;
    ASSERT_TRUE(support);
    time.Advance(3);
    EXPECT_EQ(ScreenManager::Instance()->Current, support);
    EXPECT_EQ(UINotification::Instance()->_notification->RewardRows().size(), 3);
    EXPECT_FALSE(Game::IsChapterBookActive());
}

} // namespace
