#include "GameScene.h"
#include "core/utils/Constants.h"
#include "platform/Preferences.h"
#include "ui/notices/UINotification.h"

namespace {

struct NoticesTest : GameScene {
    NoticesTest() { EnterGame(); }
    static UIComponentNotification *Banner() { return UINotification::Instance()->_notification; }
    // What is on display, and how far it is in view.
    static std::string Shown() { return Banner()->isVisible() ? Banner()->Title().toStdString() : ""; }
};

TEST_F(NoticesTest, ComeOneAfterTheOther) {
    for (const char *title : {"A", "B", "C"}) UINotification::Show(title, "text", "gold_l");
    for (const char *title : {"A", "B", "C"}) {
        time.Advance(0.4);
        EXPECT_EQ(Shown(), title);
        EXPECT_EQ(Banner()->opacity(), 1);
        time.Advance(1.9);
        EXPECT_EQ(Banner()->opacity(), 1);
        time.Advance(0.5);
        EXPECT_EQ(Shown(), "");
        time.Advance(0.2);
    }
    time.Advance(3);
    EXPECT_EQ(Shown(), "");
}

TEST_F(NoticesTest, ATapDismissesAllAndTheNextStaysItsFullTime) {
    UINotification::Show("A", "text", "error_icon");
    UINotification::Show("waits", "text", "error_icon");
    time.Advance(1.5);
    EXPECT_TRUE(Banner()->IsError());
    emit Banner()->clicked();
    EXPECT_EQ(Shown(), "");
    time.Advance(0.5);
    UINotification::Show("B", "text", "");
    UINotification::Show("C", "text", "");
    time.Advance(2.3);
    EXPECT_EQ(Shown(), "B");
    EXPECT_EQ(Banner()->opacity(), 1);
    time.Advance(1);
    EXPECT_EQ(Shown(), "C");
}

TEST_F(NoticesTest, RewardsTellTheLengthOfSpeedUps) {
    UINotification::ShowWithRewards("Rewards",
                                    {{"gold_l", "250"}, {"speedup_l", "2 x3600"}, {"speedup_l", "300"}, {"speedup_l", "2 x"}},
                                    "advisor_circle");
    QStringList texts;
    for (const QVariant &row : Banner()->RewardRows()) texts.append(row.toMap()["text"].toString());
    EXPECT_THAT(texts, testing::ElementsAre("250", "2 x60 M", "5 M", "2 x"));
    EXPECT_THAT(Banner()->Sprite().toStdString(), testing::MatchesRegex("[12]_advisor_circle"));
}

TEST_F(NoticesTest, DoNotDisturbTheTutorial) {
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 2);
    UINotification::Show("A", "text", "gold_l");
    UINotification::ShowWithRewards("A", {{"gold_l", "250"}}, "gold_l");
    time.Advance(1);
    EXPECT_EQ(Shown(), "");
}

} // namespace
