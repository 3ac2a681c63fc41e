#include "GameScene.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/research/UIModalAllianceExpertiseDetails.h"
#include "alliances/research/UIModalAllianceResearchDetails.h"
#include "alliances/research/UIWindowAllianceResearch.h"
#include "bonuses/Bonuses.h"
#include "localization/ScriptLocalization.h"
#include "practice/Routes.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

using enum AllianceResearchType;

namespace {

struct AllianceResearchTest : GameScene {
    template<class Screen> Screen *Open(AllianceResearchType type) {
        Screen::Open(static_cast<int>(type));
        time.Advance(1);
        return Component::FindFirst<Screen>();
    }
    static const AllianceResearchPlayer &Progress(AllianceResearchType type) {
        return Game::AllianceResearchDefinitions.Find(static_cast<int>(type))->Player;
    }
    static int Chances() { return Game::OwnAlliance.AllianceResearchDonated.ChanceAmount(); }
    static QString Notice() { return UINotification::Instance()->_notification->Title(); }
};

TEST_F(AllianceResearchTest, MembersGiveUntilTheResearchCanBegin) {
    server.world.user["allianceRank"] = 3;
    server.world.player["allianceResearch"].as_object()["allianceResearches"].as_object()["14"] = {
        {"1", {{"researchPoints", 470}}}};
    EnterGame();
    auto *modal = Open<UIModalAllianceResearchDetails>(GatheringMarchSpeed);
    ASSERT_TRUE(modal);
    EXPECT_EQ(modal->_donate->_slider->text(), "470 / 500");
    EXPECT_FALSE(modal->_recommendButton->isVisible()) << "an officer's right";

    const int chances = Chances();
    const std::uint64_t silver = Game::ResourceAmount(ResourcesTypes::SILVER);
    Tap(modal->_donate->_resourceButton);
    EXPECT_EQ(Sent("city.allianceHandler.donateToResearch"), R"({"type":"14","level":"1"})");
    EXPECT_EQ(Progress(GatheringMarchSpeed).CurrentResearchPoints, 480);
    EXPECT_EQ(Chances(), chances - 1);
    EXPECT_LT(Game::ResourceAmount(ResourcesTypes::SILVER), silver);
    EXPECT_EQ(modal->_donate->_slider->text(), "480 / 500");
    EXPECT_TRUE(modal->_donate->_nextChance->isVisible() && !modal->_donate->_nextChance->text().isEmpty());

    for (const auto &[answer, notice] : {std::pair(R"({"code":500,"msg":{}})", ScriptLocalization::Error()),
                                         std::pair(R"({"msg":{}})", ScriptLocalization::Notice())}) {
        server.AnswerOnce("city.allianceHandler.donateToResearch", answer);
        UINotification::StopShowingNotifications();
        Tap(modal->_donate->_resourceButton);
        EXPECT_EQ(Notice(), notice);
        EXPECT_EQ(Chances(), chances - 1);
    }

    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    modal->_donate->_goldButton->Click();
    time.Advance(0.5);
    EXPECT_TRUE(modal->_donate->_result->isVisible());
    EXPECT_EQ(modal->_donate->_result->text(), "+10");
    time.Advance(1);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold - 10);
    EXPECT_EQ(Game::OwnAlliance.AllianceResearchDonated.GoldAmount, 15) << "the next one costs more";
    Tap(modal->_donate->_allResourcesButton);
    EXPECT_EQ(Chances(), 0);
    EXPECT_FALSE(modal->_donate->isVisible()) << "there is enough";
    ASSERT_TRUE(modal->_start->isVisible());
    EXPECT_TRUE(modal->_start->_neededRank->isVisible());
    Tap(modal->_start->_researchButton);
    EXPECT_EQ(Sent("city.allianceHandler.startResearch"), "nothing");
}

// It changes the price of the next one.
TEST_F(AllianceResearchTest, TheNextDonationWaitsForTheLastOne) {
    EnterGame();
    auto *research = Open<UIModalAllianceResearchDetails>(GreaterAlliance);
    server.connector.delay = 4;
    research->_donate->_goldButton->Click();
    research->Close();
    time.Advance(1);
    auto *expertise = Open<UIModalAllianceExpertiseDetails>(TroopAttackExpertise);
    EXPECT_TRUE(expertise->_donate->_goldButton->loading());
    time.Advance(8);
    EXPECT_FALSE(expertise->_donate->_goldButton->loading());
    EXPECT_EQ(expertise->_donate->_goldCost->text(), "15");
}

TEST_F(AllianceResearchTest, AnOfficerBeginsAResearch) {
    const auto state = [this]() -> json::object & { // of the current level
        const std::string type = std::to_string(static_cast<int>(GatheringMarchSpeed));
        json::value &researches = server.world.player["allianceResearch"].as_object()["allianceResearches"];
        return researches.as_object()[type].as_object().begin()->value().as_object();
    };
    state()["recommended"] = true;
    EnterGame();
    UIWindowAllianceResearch::Open(AllianceResearch::ResearchType::None);
    time.Advance(1);
    auto *window = Component::FindFirst<UIWindowAllianceResearch>();
    ASSERT_TRUE(window);
    const auto item = [window] { return window->_tree->Find(static_cast<int>(GatheringMarchSpeed)); };
    EXPECT_EQ(item()->_progressText->text(), "0/10");
    EXPECT_TRUE(item()->_notificationCount->isVisible()) << "it waits for an officer";
    Tap(item()->_button);
    auto *modal = Component::FindFirst<UIModalAllianceResearchDetails>();
    ASSERT_TRUE(modal && modal->_start->isVisible());
    EXPECT_FALSE(modal->_donate->isVisible());

    const std::uint32_t silver = Game::OwnAlliance.AllianceResearchCurrentResources.Get("5");
    Tap(modal->_start->_researchButton);
    EXPECT_LT(Game::OwnAlliance.AllianceResearchCurrentResources.Get("5"), silver);
    EXPECT_FALSE(modal->_start->isVisible());
    EXPECT_TRUE(modal->_inProgress->isVisible());
    EXPECT_TRUE(item()->_statusInProgress->isVisible());
    EXPECT_FALSE(item()->_notificationCount->isVisible());
    EXPECT_TRUE(window->_timerProgress->isVisible());

    const float bonus = Game::GetAllianceResearchBonus(Bonuses::GatheringMarchSpeed);
    time.Advance(Game::OwnAlliance.AllianceResearchTimer->TimeLeft() + 2);
    EXPECT_EQ(Progress(GatheringMarchSpeed).CurrentLevel, 1);
    EXPECT_EQ(Game::GetAllianceResearchBonus(Bonuses::GatheringMarchSpeed), bonus + 1);
    EXPECT_FALSE(window->_timerProgress->isVisible());
    EXPECT_TRUE(modal->_donate->isVisible()) << "for the second level";
    EXPECT_EQ(state().at("recommended"), true) << "as before";
    EXPECT_EQ(server.world.mail["threads"].as_array().back().at("type"), "unlockedAllianceResearch");
}

TEST_F(AllianceResearchTest, OnlyTheLatestResearchIsInProgress) {
    EnterGame();
    for (const int type : {8, 14}) // the report on the end of the first one is late
        server.Push("onStartUnlockAllianceResearch",
                    {{"allianceResearchTimer", {{"type", type}, {"level", 1}, {"time_left", 60}, {"real_time", 60}}}});
    time.Advance(1);
    EXPECT_FALSE(Progress(FoodGathering).ResearchInProgress);
    EXPECT_TRUE(Progress(GatheringMarchSpeed).ResearchInProgress);
}

TEST_F(AllianceResearchTest, TheLastLevelEndsWhileItsWindowIsOpen) {
    json::object &researches = server.world.player["allianceResearch"].as_object()["allianceResearches"].as_object();
    researches["14"] = {{"10", {{"researchPoints", 60000}}}};
    EnterGame();
    auto *modal = Open<UIModalAllianceResearchDetails>(GatheringMarchSpeed);
    ASSERT_TRUE(modal);
    server.Push("onRefreshAllianceResearch", R"({"14":{"11":{}}})");
    time.Advance(1);
    EXPECT_FALSE(modal->_donate->isVisible() || modal->_start->isVisible() || modal->_bonuses->isVisible());
    EXPECT_EQ(modal->_inProgress->text(), ScriptLocalization::AllianceResearchMaxLevel());

    EXPECT_EQ(Game::OpenDonations(), Chances());
    for (auto &[type, research] : Game::AllianceResearchDefinitions) {
        research.Player = {};
        research.Player.CurrentLevel = research.Config.MaxLevel;
    }
    EXPECT_EQ(Game::OpenDonations(), 0) << "nothing is left to donate to";
}

TEST_F(AllianceResearchTest, WhatIsMissingLeadsToTheResearchThatComesFirst) {
    EnterGame();
    auto *modal = Open<UIModalAllianceResearchDetails>(MonsterAttack2);
    ASSERT_TRUE(modal);
    EXPECT_FALSE(modal->_requirementsPanel->isVisible()) << "its load is researched";
    modal = Open<UIModalAllianceResearchDetails>(FoodGathering2);
    EXPECT_TRUE(modal->_requirementsPanel->isVisible());
    EXPECT_FALSE(modal->_donate->isVisible());
    auto *row = dynamic_cast<UIComponentDynamicValuesRow *>(modal->_requirements->itemAt(0));
    ASSERT_TRUE(row);
    Tap(row->_actionArea);
    EXPECT_EQ(modal->_title->text(), AllianceResearch::GetResearchTitle(MonsterAttack2));
}

TEST_F(AllianceResearchTest, AnExpertiseIsActivatedForTheChosenResource) {
    EnterGame();
    auto *modal = Open<UIModalAllianceExpertiseDetails>(GatheringSpeedExpertise);
    ASSERT_TRUE(modal && modal->_activation->isVisible() && modal->_resourceSelector->isVisible());
    Tap(modal->_activateButton);
    EXPECT_EQ(Notice(), ScriptLocalization::ExpertiseSelectResourceErrorTitle());
    Tap(dynamic_cast<Button *>(modal->_resources->itemAt(0)));
    Tap(modal->_activateButton);
    auto *question = Component::FindFirst<UIWindowGeneralPopup>();
    ASSERT_TRUE(question);
    Tap(question->okButton);
    EXPECT_EQ(Sent("city.allianceHandler.activateExpertise"), R"({"type":50,"resourceId":4})");
    EXPECT_TRUE(Game::AllianceResearchDefinitions.Find(50)->IsExpertiseActive());
    EXPECT_FALSE(modal->_activation->isVisible());
    EXPECT_TRUE(modal->_timeLeft->isVisible());
    EXPECT_TRUE(modal->_donate->isVisible()) << "for the next time";

    // The chosen resource isn't sent with another expertise.
    server.Push("onRefreshAllianceExpertise", R"({"45":{"2":{"researchPoints":2010}}})");
    time.Advance(1);
    modal = Open<UIModalAllianceExpertiseDetails>(TroopAttackExpertise);
    ASSERT_TRUE(modal && modal->_activation->isVisible()) << "a lucky donation went beyond the goal";
    Tap(modal->_activateButton);
    Tap(Component::FindFirst<UIWindowGeneralPopup>()->okButton);
    EXPECT_EQ(Sent("city.allianceHandler.activateExpertise"), R"({"type":45})");
}

TEST_F(AllianceResearchTest, AnExpertiseIsNotOfferedWhileItRests) {
    EnterGame();
    server.Push("onRefreshAllianceExpertise", R"({"48":{"1":{"researchPoints":1000}}})");
    time.Advance(1);
    auto *modal = Open<UIModalAllianceExpertiseDetails>(TroopDefenseExpertise);
    ASSERT_TRUE(modal);
    EXPECT_FALSE(modal->_activation->isVisible());
    EXPECT_TRUE(modal->_timeLeft->text().startsWith(ScriptLocalization::ExpertiseCooldown()));
}

TEST_F(AllianceResearchTest, TheRecommendedResearchWaitsOnItsTab) {
    EnterGame();
    AllianceResearch newer = *Game::AllianceResearchDefinitions.Find(static_cast<int>(GatheringMarchSpeed));
    newer.Config.Type = None; // no tree of this version has it
    Game::AllianceResearchDefinitions[99] = newer;
    UIWindowAllianceResearch::Open(AllianceResearch::ResearchType::Military);
    time.Advance(1);
    auto *window = Component::FindFirst<UIWindowAllianceResearch>();
    ASSERT_TRUE(window);
    const auto badges = [window] {
        const QStringList shown = window->_tabs->property("badges").toStringList();
        return shown.value(0) + "," + shown.value(1) + "," + shown.value(2);
    };
    const QString chances = QString::number(Chances());
    EXPECT_EQ(badges(), QString::number(Chances() + 1) + ",,") << "officers also see what they can start";
    server.world.user["allianceRank"] = 3;
    practice::PushUser(server);
    time.Advance(1);
    EXPECT_EQ(badges(), chances + ",,");
    server.Push("onRefreshAllianceExpertise", R"({"50":{"1":{"recommended":true}}})");
    server.Push("onRefreshAllianceResearch", R"({"50":{"2":{"recommended":false}}})"); // the research with that number
    time.Advance(1);
    EXPECT_EQ(badges(), chances + ",,") << "it is ready, so that others need the donations";
    server.Push("onRefreshAllianceExpertise", R"({"50":{"1":{"researchPoints":0,"recommended":true}}})");
    time.Advance(1);
    EXPECT_EQ(badges(), ",," + chances);
    server.Push("onRefreshAllianceResearch", R"({"24":{"7":{"recommended":true}}})");
    time.Advance(1);
    EXPECT_EQ(badges(), "," + chances + ",");

    server.Push("onRefreshAllianceResearch", R"({"24":{"7":{"recommended":false}}})");
    time.Advance(1);
    EXPECT_EQ(badges(), chances + ",,");
    for (auto &[type, research] : Game::AllianceResearchDefinitions)
        if (Game::IsEconomyRecommendedResearch(research.Config.Type))
            research.Player.CurrentLevel = research.Config.MaxLevel;
    GameManager::OnRefreshAllianceResearch();
    time.Advance(1);
    EXPECT_EQ(badges(), "," + chances + ",") << "nothing else takes donations";
}

} // namespace
