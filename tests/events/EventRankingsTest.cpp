#include "events/rankings/EventRankings.h"
#include "GameScene.h"
#include "core/ServerClock.h"
#include "events/EventCommands.h"
#include "events/EventDoors.h"
#include "events/GlobalBuffs.h"
#include "events/rankings/GameEventHistory.h"
#include "events/rankings/UIModalEventRankings.h"
#include "events/rankings/UIModalEventRewards.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "practice/Quests.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

namespace {

namespace Texts = ScriptLocalization;
using Scope = GameEvent::EventScope;

GameEvent Event(const char *json, Scope scope) { return {*ParseJson(json), scope}; }

struct EventRankingsTest : GameScene {
    EventRankingsTest() { EnterGame(); }
    UIModalEventRankings *Open(const char *events) {
        GameManager::SetGameEvents(*ParseJson(events));
        EventDoors::OpenRankings(Game::m_GameEvents.front());
        PassUntil([] { return Component::FindFirst<UIModalEventRankings>() != nullptr; });
        time.Advance(1);
        return Component::FindFirst<UIModalEventRankings>();
    }
};

TEST_F(EventRankingsTest, TheOwnRowStaysInSightAndTheWonPrizeIsClaimedOnce) {
    auto *modal = Open(R"([{"id":5,"scope":"solo","type":"train","startAt":"2020-01-01T00:00:00.000Z",
        "claimableLeaderboardPrize":{"claimed":0},"prizesTop100":{"1":[{"id":"101","amount":9}],
        "2-100":[{"id":"101","amount":3}]}}])");
    ASSERT_TRUE(modal);
    EXPECT_EQ(Sent("city.leaderboardHandler.getUserEventRankings"), R"({"eventId":"5","type":"user"})");
    EXPECT_EQ(modal->_list->RowCount(), 101); // with the heading
    EXPECT_TRUE(modal->_pinned->isVisible());
    modal->_list->setContentY(modal->_list->contentHeight());
    EXPECT_EQ(modal->_rewardsButton->text(), Texts::ClaimRewardsButton());

    Tap(modal->_rewardsButton);
    auto *rewards = Component::FindFirst<UIModalEventRewards>();
    ASSERT_TRUE(rewards);
    EXPECT_EQ(rewards->_list->RowCount(), 3) << "what was won, then what there is to win";
    server.AnswerOnce("city.eventHandler.claimLeaderboardPrize", R"({"code":500,"msg":{}})");
    Tap(rewards->_claimButton);
    EXPECT_TRUE(rewards->_claimButton->isEnabled());
    server.AnswerAlways("city.eventHandler.claimLeaderboardPrize", R"({"code":200,"msg":{}})");
    Tap(rewards->_claimButton);
    EXPECT_EQ(Sent("city.eventHandler.claimLeaderboardPrize"), R"({"eventId":5})");
    EXPECT_FALSE(rewards->_claimButton->isEnabled());
    EXPECT_EQ(rewards->_list->RowCount(), 2);
    EXPECT_EQ(modal->_rewardsButton->text(), Texts::Rewards());

    server.Push("onRefreshEvents", "[]");
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIModalEventRewards>());
    EXPECT_FALSE(Component::FindFirst<UIModalEventRankings>());
}

TEST_F(EventRankingsTest, WhoIsAmongTheBestWhenTheEventEndsWinsThePrizeOfThatPlace) {
    const int training = 11;
    practice::CountAction(server, {"train", "infantry", 300, 4}); // enough for the second place
    PassHours(2 * 86400 + 1);
    ASSERT_TRUE(Game::FindEvent(training)->HasLeaderboardPrize());
    EventDoors::OpenRankings(training);
    time.Advance(1);
    Tap(Component::FindFirst<UIModalEventRankings>()->_rewardsButton);
    const int item = 105, owned = Game::m_Items.GetItemsNoOwned(item);
    Tap(Component::FindFirst<UIModalEventRewards>()->_claimButton);
    EXPECT_EQ(Game::m_Items.GetItemsNoOwned(item), owned + 1) << "the first one wins two";
}

TEST_F(EventRankingsTest, TheFinalPlacesAreShownToWhoeverAwaitsThem) {
    const auto place = [this](int rank) {
        const json::object player{{"id", Game::m_User->Id}, {"rank", rank}, {"value", 70}};
        server.AnswerAlways("city.leaderboardHandler.getUserEventRankings",
                            ToText(json::object{{"code", 200}, {"msg", {{"rows", {{"users", {player}}}}}}}));
    };
    place(3);
    Open(R"([{"id":5,"scope":"solo","type":"train","points":70,"startAt":"2020-01-01T00:00:00.000Z",
        "prizesTop100":{"1":[{"id":"101","amount":9}],"2-100":[{"id":"101","amount":3}]}}])");
    place(1); // the others were banned
    server.Push("onRefreshLeaderboardPrize", R"({"eventId":5})");
    time.Advance(1);
    EXPECT_EQ(Game::FindEvent(5)->SoloDetails->Rank, 1) << "its prize is what the player claims";
}

TEST_F(EventRankingsTest, APlaceIsAnnouncedOnce) {
    Open(R"([{"id":5,"scope":"solo","type":"train","points":70,"startAt":"2020-01-01T00:00:00.000Z"}])");
    for (const bool isNews : {true, false}) {
        UINotification::StopShowingNotifications();
        server.Push("onRefreshLeaderboardPrize", R"({"eventId":5,"rank":7})");
        time.Advance(0.5);
        EXPECT_EQ(UINotification::Instance()->_notification->isVisible(), isNews);
    }
}

TEST_F(EventRankingsTest, WhoeverReturnsIsToldThePlacesWonMeanwhile) {
    Open(R"([{"id":5,"scope":"solo","type":"train","rank":7,"claimableLeaderboardPrize":{"claimed":0}}])");
    const json::value known = GameManager::KnownPlaces(), nothing = json::object();
    for (const bool isNews : {false, true}) { // the event may also have begun meanwhile
        GameManager::TellOfPlaces(isNews ? nothing : known);
        time.Advance(0.5);
        EXPECT_EQ(UINotification::Instance()->_notification->isVisible(), isNews);
    }
}

TEST_F(EventRankingsTest, AnEventMayEndWhileItsRankingsLoad) {
    server.AnswerOnce("city.leaderboardHandler.getUserEventRankings", [](Node) {
        Game::m_GameEvents.clear();
        return ToText(json::object{
            {"code", 200}, {"msg", {{"rows", {{"users", {{{"id", Game::m_User->Id}, {"rank", 3}, {"value", 70}}}}}}}}});
    });
    auto *modal = Open(R"([{"id":5,"scope":"solo","type":"train","startAt":"2020-01-01T00:00:00.000Z"}])");
    EXPECT_EQ(modal->_list->RowCount(), 2) << "the heading and the player";
}

TEST_F(EventRankingsTest, TheBattlesAreNotThoseOfTheEventBefore) {
    server.AnswerOnce("city.leaderboardHandler.getUserEventRankings", R"({"code":500})");
    Open(R"([{"id":5,"scope":"solo","type":"train","startAt":"2020-01-01T00:00:00.000Z"}])");
    auto *modal = Open(R"([{"id":3,"scope":"ava","type":"ava"}])");
    EXPECT_EQ(modal->_note->shown(), UILoadingNote::Nothing);
}

TEST_F(EventRankingsTest, ARefusedPrizeDoesNotKeepTheOther) {
    GameManager::SetGameEvents(*ParseJson(R"([{"id":5,"scope":"kvk","type":"killTroops",
        "solo":{"rank":4,"claimableLeaderboardPrize":{"claimed":0},"prizesTop100":{"1-9":[{"id":"101","amount":3}]}},
        "alliance":{"claimableLeaderboardPrize":{"claimed":0},"prizesTop10":{"1-3":[{"id":"103","amount":2}]}}}])"));
    server.AnswerOnce("city.eventHandler.claimLeaderboardPrize", R"({"code":409,"msg":{}})");
    server.AnswerOnce("city.eventHandler.claimLeaderboardPrize", R"({"code":200,"msg":{}})");
    UIModalEventRewards::OpenEvent(Game::m_GameEvents.front());
    time.Advance(1);
    auto *rewards = Component::FindFirst<UIModalEventRewards>();
    Tap(rewards->_claimButton);
    EXPECT_EQ(Sent("city.eventHandler.claimLeaderboardPrize"), R"({"eventId":5,"kvkScope":"alliance"})");
    EXPECT_TRUE(Game::m_GameEvents.front().SoloDetails->HasClaimableLeaderBoardPrize);
    EXPECT_FALSE(Game::m_GameEvents.front().AllianceDetails->HasClaimableLeaderBoardPrize);
    EXPECT_TRUE(rewards->_claimButton->isEnabled()) << "to try again";
}

TEST_F(EventRankingsTest, APrizeIsAnnouncedEvenBeforeTheRankingsTellThePlace) {
    GameManager::SetGameEvents(*ParseJson(R"([{"id":5,"scope":"solo","type":"train",
        "claimableLeaderboardPrize":{"claimed":0},"prizesTop100":{"1-9":[{"id":"101","amount":3}]}}])"));
    server.AnswerOnce("city.eventHandler.claimLeaderboardPrize", R"({"code":200,"msg":{}})");
    UIModalEventRewards::OpenEvent(Game::m_GameEvents.front());
    time.Advance(1);
    Tap(Component::FindFirst<UIModalEventRewards>()->_claimButton);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), Texts::Success());
}

TEST_F(EventRankingsTest, TheNoticeNamesThePrizeWhoeverTellsThePlace) {
    const struct {
        const char *fromList; // the servers list only the best players
        bool isSlow;          // the list arrives while the player claims the prize
        QString prize;
    } rows[] = {{"", false, "3 × "}, {R"({"id":4711,"rank":1,"value":70})", true, "9 × "}};
    server.AnswerAlways("city.eventHandler.claimLeaderboardPrize", R"({"code":200,"msg":{}})");
    for (const auto &[fromList, isSlow, prize] : rows) {
        server.AnswerAlways("city.leaderboardHandler.getUserEventRankings",
                            std::string(R"({"code":200,"msg":{"rows":{"users":[)") + fromList + "]}}}");
        server.connector.delay = isSlow ? 5 : 0;
        auto *modal = Open(R"([{"id":5,"scope":"solo","type":"train","rank":120,"startAt":"2020-01-01T00:00:00.000Z",
            "claimableLeaderboardPrize":{"claimed":0},
            "prizesTop100":{"1":[{"id":"101","amount":9}],"2-200":[{"id":"101","amount":3}]}}])");
        Tap(modal->_rewardsButton);
        Tap(Component::FindFirst<UIModalEventRewards>()->_claimButton);
        EXPECT_TRUE(PassUntil([&prize] {
            const QVariantList named = UINotification::Instance()->_notification->RewardRows();
            return !named.empty() && named[0].toMap()["text"].toString().startsWith(prize);
        })) << prize.toStdString();
    }
}

TEST_F(EventRankingsTest, EachStageHasItsOwnRankings) {
    auto *modal = Open(R"([{"id":5,"scope":"solo","type":"mightyGeneral","startAt":"2020-01-01T00:00:00.000Z"},
        {"id":7,"parentEventId":5,"scope":"solo","type":"train","rank":0,"startAt":"2020-01-03T00:00:00.000Z"},
        {"id":6,"parentEventId":5,"scope":"solo","type":"build","rank":12,"startAt":"2020-01-02T00:00:00.000Z"}])");
    ASSERT_TRUE(modal);
    EXPECT_EQ(modal->_stageTabs->tabs(), QStringList({Texts::BookmarkLabelAll(), "I  #12", "II  -"}));
    server.AnswerOnce("city.leaderboardHandler.getUserEventRankings",
                      R"({"code":200,"msg":{"rows":{"users":[{"id":4711,"rank":3,"value":70}]}}})");
    modal->_stageTabs->choose(2);
    time.Advance(1);
    EXPECT_EQ(Sent("city.leaderboardHandler.getUserEventRankings"), R"({"eventId":"7","type":"user"})");
    EXPECT_EQ(modal->_stageTabs->tabs().last(), "II  #3");
}

TEST_F(EventRankingsTest, PrizesGoByThePlacesThatTheServersName) {
    GameEvent war = Event(R"({"id":9,"type":"killTroops",
        "solo":{"claimableLeaderboardPrize":{"claimed":0},"prizesTop100":{"1":[{"id":"101","amount":1}],
                "4-5":[{"id":"102","amount":1}]}},
        "alliance":{"claimableLeaderboardPrize":{"claimed":0},"prizesTop100":{"6-8":[{"id":"103","amount":1}]}}})",
                          Scope::KVKEvent);
    const auto won = [&](int user, int alliance) {
        war.SoloDetails->Rank = user;
        war.AllianceDetails->Rank = alliance;
        std::string ids;
        for (const EventRewardData &row : UIModalEventRewards::RowsOf(war))
            if (row.IsOwn) ids += row.Items.front().Id.toStdString() + " ";
        return ids;
    };
    EXPECT_EQ(won(5, 7), "102 103 ");
    EXPECT_EQ(won(1, 9), "101 ");
    EXPECT_EQ(won(101, 0), "");
    EXPECT_EQ(won(0, 8), "103 ");
    war.FinishDate = war.ClaimByDate = Game::ServerNow() - std::chrono::seconds(1);
    EXPECT_EQ(won(5, 7), "") << "it is too late to claim them";
}

TEST_F(EventRankingsTest, APastEventHasEitherAllWinnersOrThoseOfEachKind) {
    const GameEventHistory all(*ParseJson(R"({"type":"train","winners":[1],"alliances":[2]})")),
        each(*ParseJson(R"({"type":"wheelOfFortune","players":[1],"alliances":[2],"scope":"superwonder",
                            "king":{"name":"Kim"},"kingdoms":[{"k":3,"points":9000000000}]})"));
    EXPECT_EQ(all.Title, Texts::EventNameTrain());
    EXPECT_FALSE(all.isKvKEvent());
    EXPECT_EQ(each.Title, "");
    EXPECT_TRUE(each.isKvKEvent() && each.isSuperWonderEvent);
    EXPECT_EQ(each.KingName, "Kim");
    EXPECT_EQ(each.Kingdoms.front().points, 9000000000);
}

} // namespace
