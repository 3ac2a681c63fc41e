#include "GameScene.h"
#include "city/City.h"
#include "core/ServerClock.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchEvents.h"
#include "overlay/MainUIView.h"
#include "overlay/UIComponentSpecialPromosButton.h"
#include "overlay/UITavernButton.h"
#include "quests/CityQuests.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "quests/QuestTexts.h"
#include "quests/chapters/UIChapterBookWidget.h"
#include "quests/missions/UIComponentRecommendedQuest.h"
#include "research/tavern/TavernState.h"

namespace {

// The overlay's advice on what to do next.
struct AdviceTest : GameScene {
    AdviceTest() { EnterGame(); }
    void Refresh() { GameManager::UpdateChapterBookData(); }
};

TEST_F(AdviceTest, QuestsSayWhatTheyAskFor) {
    const struct {
        const char *quest, *text;
    } cases[] = {
        {R"({"category":"build","requirement":{"type":"build","what":"farm","level":1}})", "Build a new Farm"},
        {R"({"category":"build","requirement":{"type":"build","what":"farm","level":1,"howMany":2}})",
         "Build a new Farm"},
        {R"({"category":"build","requirement":{"type":"upgrade","what":"6","level":5}})",
         "Upgrade your Farm to level 5"},
        {R"({"category":"build","requirement":{"type":"build","what":"6","howMany":3}})", "Have 3 Farms"},
        {R"({"category":"train","requirement":{"type":"train","what":"troops","howMany":1500}})", "Train 1,500 troops"},
        {R"({"category":"train","requirement":{"type":"train","what":"siege","howMany":20}})", "Train 20 Siege troops"},
        {R"({"category":"research","requirement":{"type":"research","what":"research","howMany":2}})",
         "Finish 2 research projects"},
        {R"({"category":"miscellaneous","requirement":{"type":"destroy","what":"monster","howMany":4,"level":7}})",
         "Defeat 4 monsters of level 7"},
        {R"({"category":"miscellaneous","requirement":{"type":"gather","what":"food","howMany":12000}})",
         "Gather 12k Food"},
        {R"({"category":"miscellaneous","requirement":{"type":"equipment","what":"equip","level":3,"howMany":9}})",
         "Wear equipment of level 3"},
    };
    for (const auto &[json, text] : cases) {
        CityQuest quest;
        quest.Read(*ParseJson(json));
        EXPECT_EQ(quest.GetShortDescription(), text);
    }
}

TEST_F(AdviceTest, TheAdviserTakesOverWhenTheChapterBookEnds) {
    const auto &book = *Component::FindFirst<UIChapterBookWidget>();
    const auto &advice = *Component::FindFirst<UIComponentRecommendedQuest>();
    EXPECT_EQ(book._chapterTitleLabel->text(), "Stone on stone [2/6]");
    EXPECT_FALSE(advice._titleButton->isVisible());
    Game::Quests.CurrentChapterBookIndex = 99;
    Refresh();
    EXPECT_FALSE(book._button->isVisible() || book._rewardDot->isVisible());
    ASSERT_TRUE(advice._titleButton->isVisible());
    server.Push("onRefreshQuests", R"({"quests":{"recommendedQuest":
        {"id":5,"category":"build","requirement":{"type":"upgrade","what":"10","level":12}}}})");
    time.Advance(0.1);
    EXPECT_EQ(advice._questTitle->text(), "Upgrade your Barracks to level 12");
    advice._titleButton->Click();
    time.Advance(0.1);
    const auto &taps = server.Received("city.trackingHandler.tapRecommendedQuest");
    ASSERT_EQ(taps.size(), 1);
    EXPECT_EQ(ToText(*taps[0]), R"({"questId":5})");
    server.Push("onRefreshQuests", R"({"quests":{}})");
    time.Advance(0.1);
    EXPECT_FALSE(advice._titleButton->isVisible());
}

// The secret chest has a daily limit, the mystery chest has none.
TEST_F(AdviceTest, TheTavernCountsDownToItsNextChest) {
    const auto &tavern = *Component::FindFirst<UITavernButton>();
    const auto chest = [](int hours, int opened) {
        return TavernChestState{Game::ServerNow() + std::chrono::hours(hours), opened, 3};
    };
    const auto look = [&](TavernChestState secret, TavernChestState mystery) {
        Game::TavernState.Chests = {std::nullopt, secret, mystery};
        time.Advance(1);
        return tavern._timer->text().left(3) + (tavern._freeIndicator->isVisible() ? "!" : "");
    };
    EXPECT_EQ(look(chest(5, 1), chest(9, 1)), "04:");
    EXPECT_EQ(look(chest(5, 3), chest(9, 1)), "08:");
    EXPECT_EQ(look(chest(5, 1), chest(-1, 1)), "04:!");
    EXPECT_EQ(look(chest(-1, 1), chest(-1, 1)), "!");
}

TEST_F(AdviceTest, SpecialOffersTakeTurns) {
    const auto &promos = *Component::FindFirst<UIComponentSpecialPromosButton>();
    const auto sell = [this](const char *packs) {
        server.Push("onRefreshStorePacks", packs);
        time.Advance(1);
    };
    sell(R"([{"internalId":1}])");
    EXPECT_FALSE(promos._button->isVisible());
    sell(R"([{"internalId":1,"icon":1},{"internalId":2,"icon":2,"endAt":"2024-03-05T00:05:00.000Z"},
             {"internalId":3,"icon":3,"endAt":"2024-03-04T00:00:00.000Z"}])");
    ASSERT_TRUE(promos._button->isVisible());
    const QString first = promos._button->icon();
    EXPECT_EQ(promos._label->text(), "") << "without an end";
    time.Advance(60);
    EXPECT_NE(promos._button->icon(), first);
    EXPECT_TRUE(promos._label->text().startsWith("03:")) << promos._label->text().toStdString();
    time.Advance(61);
    EXPECT_EQ(promos._button->icon(), first) << "the third is over";
}

TEST_F(AdviceTest, TheWatchtowerShowsTheWorst) {
    const auto &button = *Component::FindFirst<UIComponentIncomingMarchesButton>()->_button;
    const auto icon = [&](std::initializer_list<March::Type> types) {
        GameManager::m_PlayerIncomingMarches.clear();
        for (const March::Type type : types) GameManager::m_PlayerIncomingMarches.emplace_back().Type = type;
        GameManager::UpdateIncomingMarches();
        return button.isVisible() ? button.icon() : "none";
    };
    using enum March::Type;
    EXPECT_EQ(icon({}), "none");
    EXPECT_EQ(icon({Trade}), "watchtower_trade_icon");
    EXPECT_EQ(icon({Trade, Scout}), "watchtower_scout_icon");
    EXPECT_EQ(icon({Scout, Gather}), "watchtower_attack_icon") << "it heads for the gatherers";
    EXPECT_EQ(button.kind(), Button::Red);
    EXPECT_EQ(icon({Scout, Attack, Rally}), "watchtower_attack_icon");
    EXPECT_EQ(icon({Rally, Attack}), "watchtower_offensive_rally_icon");
}

TEST_F(AdviceTest, TheWatchtowerTellsWhenTheFirstOfTheWorstArrives) {
    const Label &left = *Component::FindFirst<UIComponentIncomingMarchesButton>()->_label;
    auto send = [&, id = 0](March::Type type, int seconds) mutable {
        server.Push("onRefreshIncomingMarch", {{"id", ++id}, {"type", static_cast<int>(type)}, {"time_left", seconds}});
        time.Advance(1);
        return left.text();
    };
    EXPECT_EQ(send(March::Type::Scout, 31), "00:30");
    EXPECT_EQ(send(March::Type::Attack, 181), "03:00");
    EXPECT_EQ(send(March::Type::Attack, 91), "01:30");
    EXPECT_EQ(send(March::Type::Trade, 11), "01:29");
}

} // namespace
