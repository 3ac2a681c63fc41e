#include "GameScene.h"
#include "account/profile/PlayerProfileSection.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "alliances/UIComponentUserDisplay.h"
#include "events/EventChangeEvents.h"
#include "events/rankings/UIBattleRoyaleItem.h"
#include "events/rankings/UIModalRankings.h"
#include "events/rankings/UITabContentRankings.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include <QQmlComponent>

namespace {

namespace Texts = ScriptLocalization;

struct RankingsTest : GameScene {
    RankingsTest() { EnterGame(); }
    UIModalRankings *Open() {
        ScreenManager::Instance()->OpenScreen("Modal - Rankings");
        PassUntil([] { return Component::FindFirst<UIModalRankings>() != nullptr; });
        time.Advance(1);
        return Component::FindFirst<UIModalRankings>();
    }
};

TEST_F(RankingsTest, EachTabShowsItsLeadersOfOneReplyAndEachButtonItsList) {
    UIModalRankings *modal = Open();
    ASSERT_TRUE(modal);
    const QString player = modal->_power->_description->text();
    const std::size_t asked = server.Received("city.leaderboardHandler.getLeaderboards").size();
    modal->_tabs->choose(1);
    const QString alliance = modal->_power->_description->text();
    EXPECT_NE(player, alliance);
    EXPECT_TRUE(alliance.contains("Elmguard")) << alliance.toStdString();
    EXPECT_EQ(server.Received("city.leaderboardHandler.getLeaderboards").size(), asked);

    Tap(modal->_troops->_button);
    EXPECT_EQ(Sent("city.leaderboardHandler.getLeaderboard"), R"({"type":"alliancesByTroopsKilled"})");
    EXPECT_TRUE(modal->_list->_header->_title->text().startsWith(Texts::MyAllianceRankLeaderboard() + ": "));
    EXPECT_EQ(modal->_list->_list->RowCount(), 100);
    const auto rows = std::ranges::count_if(Component::All(), [](Component *component) {
        return component->IsActive() && dynamic_cast<UIComponentUserDisplay *>(component);
    });
    EXPECT_LT(rows, 30) << "rows that nobody sees";

    const QString ownPlace = modal->_list->_header->_title->text();
    UIModalRankingsList::Open(RankingsScopeType::Players, RankingsFilterType::ByPower); // as from a player's profile
    time.Advance(2);
    ASSERT_TRUE(dynamic_cast<UIModalRankingsList *>(ScreenManager::Instance()->Current));
    ScreenManager::Instance()->Current->Close();
    time.Advance(2);
    EXPECT_EQ(modal->_list->_header->_title->text(), ownPlace) << "the rows of the other list";

    Tap(modal->_backButton);
    EXPECT_FALSE(modal->_list->isVisible());
    EXPECT_EQ(modal->_title->text(), Texts::Rankings());
}

TEST_F(RankingsTest, AListThatCouldNotBeReadSaysSoAndAnOldReplyIsNotShownForANewOne) {
    server.AnswerOnce("city.leaderboardHandler.getLeaderboards", R"({"code":500,"msg":{}})");
    UIModalRankings *modal = Open();
    ASSERT_TRUE(modal);
    EXPECT_EQ(modal->_note->shown(), UILoadingNote::Failed) << "and not that nobody is ranked";
    Tap(modal->_note->_againButton);
    EXPECT_EQ(modal->_note->shown(), UILoadingNote::Content);
    server.AnswerOnce("city.leaderboardHandler.getLeaderboard", R"({"code":500,"msg":{}})");
    Tap(modal->_power->_button);
    EXPECT_EQ(modal->_list->_list->RowCount(), 0);
    UILoadingNote *note = modal->_list->_note;
    EXPECT_EQ(note->shown(), UILoadingNote::Failed);
    server.AnswerOnce("city.leaderboardHandler.getLeaderboard", ""); // no answer
    Tap(note->_againButton);
    EXPECT_EQ(note->shown(), UILoadingNote::Waiting);
    time.Advance(10);
    EXPECT_EQ(note->shown(), UILoadingNote::Late);
    server.connector.work = 25;
    Tap(note->_againButton);
    time.Advance(20);
    EXPECT_EQ(note->shown(), UILoadingNote::Late);
    time.Advance(5);
    server.connector.work = 0;
    EXPECT_EQ(modal->_list->_list->RowCount(), 100);
    EXPECT_EQ(note->shown(), UILoadingNote::Content);

    std::vector<std::int64_t> leaders;
    const Subscription told = GameManager::UpdateLeaderboardDetails.Subscribe(
        [&](const std::vector<AllianceMember> &rows) { leaders.push_back(rows.front().Value); });
    const Routine<Response> first = GameManager::GetLeaderboard("playersByMonstersKilled"),
                            second = GameManager::GetLeaderboard("playersByPower");
    time.Advance(1);
    EXPECT_EQ(leaders, std::vector<std::int64_t>{750000});
}

TEST_F(RankingsTest, AProfileTellsThePlayersPlaces) {
    UIWindowPlayerProfile::Open(4712);
    ASSERT_TRUE(PassUntil([] { return Component::FindFirst<PlayerProfileSection>() != nullptr; }));
    time.Advance(1);
    Component::FindFirst<PlayerProfileSection>()->_toggleGroup->choose(1);
    ASSERT_TRUE(PassUntil([] { return Component::FindFirst<UITabContentRankings>() != nullptr; }));
    time.Advance(1);
    const auto *tab = Component::FindFirst<UITabContentRankings>();
    EXPECT_EQ(tab->_power->_description->text(), "<b>#1</b>");

    Tap(tab->_power->_button);
    ASSERT_TRUE(PassUntil([] { return Component::FindFirst<UIModalRankingsList>() != nullptr; }));
    time.Advance(1);
    EXPECT_EQ(Component::FindFirst<UIModalRankingsList>()->_list->_list->RowCount(), 100);
}

TEST(RankingsTexts, OnlyTheFirstHundredHaveAPlaceAndNamesAreNoMarkup) {
    const std::pair<const char *, QString> places[] = {{R"({"rank":1})", "<b>#1</b>"},
                                                       {R"({"rank":100})", "<b>#100</b>"},
                                                       {R"({"rank":101})", Texts::EventLeaderboardPlayerNotRanked()},
                                                       {"{}", Texts::EventLeaderboardPlayerNotRanked()}};
    for (const auto &[place, text] : places) EXPECT_EQ(Rankings::PlayerRank(*ParseJson(place)), text) << place;
    EXPECT_EQ(Rankings::RankingLeader(*ParseJson(R"({"name":"<b>Rook","allianceAcronym":"ABC","value":0})")),
              "&lt;ABC&gt; &lt;b&gt;Rook");
}

TEST_F(RankingsTest, LootTellsWhatIsTakenOfIt) {
    QQmlEngine engine;
    engine.addImportPath("qrc:/");
    QQmlComponent component(&engine);
    component.setData("import Client.Events\nLootRow {}", {});
    const std::unique_ptr<QObject> made(component.create());
    auto *row = qobject_cast<UIBattleRoyaleItem *>(made.get());
    ASSERT_TRUE(row) << component.errorString().toStdString();
    const Item item{std::make_shared<BaseItem>()};
    item.itemData->Weight = 200;
    row->SetInfo(item, true, 350, false);
    EXPECT_EQ(row->_lootCapacity->text(), "200");
    EXPECT_EQ(row->_progressBar->text(), "200") << "no more than there is";
    EXPECT_EQ(row->_progressBar->fillAmount(), 1);
    row->SetInfo(item, true, 350, true);
    EXPECT_FALSE(row->_progressBar->isVisible());
}

} // namespace
