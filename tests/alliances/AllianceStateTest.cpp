#include "alliances/AllianceState.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "bonuses/Booster.h"
#include "core/ServerClock.h"
#include "research/ResearchJobs.h"
#include "state/PlayerTest.h"

namespace {

struct AllianceStateTest : PlayerTest {
    const AllianceResearchPlayer &Research(int type) { return Game::AllianceResearchDefinitions.Find(type)->Player; }
    int Bonus(int type) { return Game::AllianceResearchDefinitions.Find(type)->CurrentLevelBonus(); }
};

TEST_F(AllianceStateTest, AResearchIsAtTheLevelBelowTheOneWorkedOn) {
    Game::SetAllianceResearchData(ParseJson(R"({"allianceResearches":{"3":{"2":{"researchPoints":7,"recommended":true}},
        "999":{"1":{}}},"allianceResearchTimer":{"type":3,"level":2,"time_left":60}})")
                                      .get());
    EXPECT_EQ(Research(3).CurrentLevel, 1);
    EXPECT_EQ(Bonus(3), 2);
    EXPECT_EQ(Research(3).CurrentResearchPoints, 7);
    EXPECT_TRUE(Research(3).ResearchInProgress);
    EXPECT_EQ(Game::OwnAlliance.RecommendedResearch.Type, AllianceResearchType::Construction);
    EXPECT_EQ(Game::OwnAlliance.AllianceResearchTimer->TimeLeft(), 60);

    Game::SetAllianceResearchInfo(ParseJson(R"({"3":{"3":{"recommended":false}}})").get());
    EXPECT_TRUE(Research(3).ResearchAtMaxLevel);
    EXPECT_EQ(Bonus(3), 5);
    EXPECT_EQ(Game::OwnAlliance.RecommendedResearch.Type, AllianceResearchType::None);

    Game::SetAllianceResearchInfo(ParseJson(R"({"3":{"1":{}}})").get());
    EXPECT_FALSE(Research(3).ResearchAtMaxLevel) << "another alliance";
}

TEST_F(AllianceStateTest, AnActiveExpertiseIsABoost) {
    const auto activate = [](const char *at) {
        Game::SetAllianceExpertiseInfo(
            MakeJson(json::object{{"45", json::object{{"1", json::object{{"lastActivatedAt", at}}}}}}).get());
    };
    activate("2024-03-04T23:40:00.000Z");
    EXPECT_EQ(Game::ActiveBoosts.size(), 0u) << "over";
    activate("2024-03-04T23:55:00.000Z");
    activate("2024-03-04T23:55:00.000Z");
    ASSERT_EQ(Game::ActiveBoosts.size(), 1u);
    EXPECT_EQ(Game::ActiveBoosts[0].TimeLeft(), 300);
}

TEST_F(AllianceStateTest, AnExpertiseIsActiveAndThenRests) {
    AllianceResearch &research = *Game::AllianceResearchDefinitions.Find(45);
    research.Config.Levels.front()->Expertise->Cooldown = 1200;
    research.Player.CurrentExpertiseLevel = 1;
    const auto state = [&] {
        return research.IsExpertiseActive() ? "active" : research.IsExpertiseInCooldown() ? "rests" : "free";
    };
    EXPECT_STREQ(state(), "free") << "never active";
    research.Player.ExpertiseActivatedAt = Game::ServerNow();
    EXPECT_STREQ(state(), "active");
    time.Advance(601);
    EXPECT_STREQ(state(), "rests");
    time.Advance(1200);
    EXPECT_STREQ(state(), "free");
    research.Player.ExpertiseActivatedAt = Game::ServerNow();
    research.Player.ResourceCenterExpireAt = Game::ServerNow() + std::chrono::seconds(100); // overrides the duration
    time.Advance(101);
    EXPECT_STREQ(state(), "rests");
    time.Advance(1200);
    EXPECT_STREQ(state(), "free");
}

TEST_F(AllianceStateTest, ChancesToDonateGrowBackHalfHourlyAndNotifySubscribers) {
    Game::AllianceResearchSettings.MaxDonateChances = 4;
    const AllianceResearchDonated &donated = Game::OwnAlliance.AllianceResearchDonated;
    std::vector<int> notified;
    const Subscription listening =
        GameManager::UpdateAllianceResearchDonations.Subscribe([&] { notified.push_back(donated.ChanceAmount()); });
    Game::SetAllianceResearchData(
        ParseJson(R"({"todayDonated":{"chance":{"amount":1500,"updatedAt":"2024-03-05T00:00:00.000Z"}}})").get());
    time.Advance(899);
    EXPECT_EQ(notified, std::vector{1});
    time.Advance(1e6);
    EXPECT_EQ(notified, (std::vector{1, 2, 3, 4}));
    Game::m_Bonuses = Bonuses(json::value{{std::to_string(SentBonuses::AllianceDonateBonus), 2}});
    GameManager::UpdateBonuses();
    EXPECT_EQ(notified.back(), 6);
}

TEST_F(AllianceStateTest, EachDonationCountsAsOftenAsItWasLucky) {
    Game::AllianceResearchSettings.AllianceDefaultRewards.ResearchPoints = 10;
    AllianceResearchDonated donated;
    donated.UpdateDonatedPoints({});
    donated.UpdateDonatedPoints({1, 2, 1});
    EXPECT_EQ(donated.DonatedPoints, 50);
}

TEST_F(AllianceStateTest, TheOwnRequestForHelpIsKeptOnce) {
    int raised = 0;
    const Subscription subscription = GameManager::UpdateHelpRequestsView.Subscribe([&raised] { ++raised; });
    const ResearchTimer job(ParseJson(R"({"type":5,"level":2})").get());
    const auto update = [&job](const char *data) { GameManager::UpdateUserHelp(job, 5, 2, ParseJson(data).get()); };
    update(R"({"helps_requested":0,"helps_received":0})");
    EXPECT_EQ(Game::m_UserHelpRequests.size(), 0u);
    EXPECT_EQ(raised, 0);
    update("{}");
    update(R"({"helps_requested":5,"helps_received":2})");
    ASSERT_EQ(Game::m_UserHelpRequests.size(), 1u);
    time.Advance(0);
    EXPECT_EQ(raised, 2);
    EXPECT_EQ(
        ToText(Game::m_UserHelpRequests[0].Sent),
        R"({"helps_requested":"5","helps_received":"2","playerName":"Ana","type":"research","userId":"1001","what":"5","level":"2"})");
}

} // namespace
