#include "account/AccountDefinitions.h"
#include "account/PlayerAccount.h"
#include "city/City.h"
#include "map/PlayerMap.h"
#include "marches/MarchRefusal.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "messaging/chat/ChatLanguage.h"
#include "messaging/mail/Mailbox.h"
#include "platform/Preferences.h"
#include "state/PlayerTest.h"
#include "tutorial/TutorialType.h"

namespace {

struct GameRulesTest : PlayerTest {};

TEST_F(GameRulesTest, AttacksReachTenLevelsUpAndDown) {
    Game::AddBuilding({BuildingsTypes::CASTLE, 20, 0});
    const std::pair<int, bool> cases[] = {{9, false}, {10, true}, {30, true}, {31, false}};
    for (const auto &[level, allowed] : cases) EXPECT_EQ(Game::IsCastleInReach(level), allowed) << level;
}

TEST_F(GameRulesTest, TheNearestReferralRewardCounts) {
    EXPECT_EQ(Game::GetReferalGoldForLevel(7), 0u);
    GameManager::LoadDataFromConfig(ParseJson(R"({"referralRewards":{"5":{"gold":300},"9":{"gold":500}}})"));
    const std::pair<int, unsigned> cases[] = {{1, 300}, {7, 300}, {8, 500}, {9, 500}, {40, 500}};
    for (const auto &[level, gold] : cases) EXPECT_EQ(Game::GetReferalGoldForLevel(level), gold) << level;
}

TEST_F(GameRulesTest, TheChatSpeaksTheDevicesLanguageUntilThePlayerChooses) {
    const QString first = Game::SelectedLanguageChat();
    EXPECT_TRUE(first.startsWith("language_") && first.size() > 9);
    EXPECT_EQ(Preferences::Plain().GetText("selectedLanguageChat"), first);
    Game::SetSelectedLanguageChat("German");
    EXPECT_EQ(Game::ActiveLanguageChat(), "German");
}

TEST_F(GameRulesTest, SystemMessagesCountAsACategoryOfMail) {
    Game::Mail.MailsThreadUnreadCounter = {{1, 2}, {2, 2}};
    Game::Mail.m_UnreadSystemMessages = 0;
    EXPECT_EQ(Game::GetMailCategoryWithMostUnreadThreads(), 1);
    Game::Mail.m_UnreadSystemMessages = 3;
    EXPECT_EQ(Game::GetMailCategoryWithMostUnreadThreads(), 4);
    Game::Mail.m_UnreadSystemMessages = 0;
    Game::Mail.MailsThreadUnreadCounter = {{7, 9}}; // the mail window has no such category
    EXPECT_EQ(Game::GetMailCategoryWithMostUnreadThreads(), 0);
    Game::Mail.MailsThreadUnreadCounter.clear();
}

TEST_F(GameRulesTest, LandmarksLieInTheirKingdom) {
    const JsonPtr json = ParseJson(R"({"12":{"1":{"x":100,"y":200},"2":{},"3":{},"4":{},"5":{}},"33":{"2":{"x":1}}})");
    Game::SetLandmarks(json);
    EXPECT_EQ(Game::Places.KingdomLandmarks[0].Coordinates, (GridPosition{12 * 512 + 100, 200}));
    EXPECT_EQ(Game::Places.KingdomLandmarks[0].GetName(), "Sherwood Forest");
    EXPECT_EQ(Game::Places.m_Landmarks.Find(33)->at(0).Coordinates, (GridPosition{512 + 1, 1024}));
}

// The watchtower warns of an army against the city, and against a wonder where the player's troops stand.
TEST_F(GameRulesTest, ARallyThreatensWhereThePlayersTroopsStand) {
    Rally &rally = Game::Marches.DefensiveRallies[5];
    rally.StartTime = FrameLoop::UtcNow() + std::chrono::minutes(5);
    const int kingdom = Game::m_Kingdoms.GetRealKingdomId(Game::m_User->GridPosition());
    const auto aimAt = [&](int target) {
        const auto [x, y] = Game::m_User->DisplayCoordinates();
        const JsonPtr json = MakeJson(json::object{{"coordinates3D", {{"k", target}, {"x", x}, {"y", y}}}});
        rally.Target.Read(json);
    };
    aimAt(kingdom + 1);
    EXPECT_FALSE(Game::DefensiveRalliesOnUser()) << "an ally at the same place of another kingdom";
    aimAt(kingdom);
    EXPECT_TRUE(Game::DefensiveRalliesOnUser());
    time.Advance(301);
    EXPECT_FALSE(Game::DefensiveRalliesOnUser()) << "it marches";

    const JsonPtr sent = ParseJson(R"({"coordinates":{"k":12,"x":256,"y":512},"wonder":{"id":1}})");
    Game::Reinforcements.ReinforcementsSent.emplace_back().Read(sent);
    rally.Target.Coordinates = Game::m_Kingdoms.GetGridPositionFromRealKingdom({256, 512}, 12);
    EXPECT_FALSE(Game::DefensiveRalliesOnUser());
    rally.Target.Type = ReportTargetType::Wonder;
    EXPECT_TRUE(Game::DefensiveRalliesOnUser());
}

TEST_F(GameRulesTest, AnUnknownTutorialIsTheOneWithTheIntro) {
    GameTutorial::SetTutorialType(6);
    EXPECT_EQ(GameTutorial::ABTestType(), TutorialABTest::NewTutorial);
    GameTutorial::SetTutorialType(3);
    EXPECT_EQ(GameTutorial::ABTestType(), TutorialABTest::Intro);
}

} // namespace
