#include "GameScene.h"
#include "core/ServerClock.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/EventDoors.h"
#include "events/EventRewards.h"
#include "events/EventRules.h"
#include "events/shop/ShopEvent.h"
#include "events/window/UIModalEventHowToScorePoints.h"
#include "events/window/UIWindowEvents.h"
#include "items/ItemsHandler.h"
#include "map/Monsters.h"
#include "net/RequestManager.h"
#include "practice/Quests.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include <QVariantAnimation>

namespace {

using Status = GameEventPrize::ClaimedStatus;

struct EventsWindowTest : GameScene {
    EventsWindowTest() { EnterGame(); }

    UIWindowEvents &Open() {
        ScreenManager::Instance()->OpenScreen("Events");
        time.Advance(1);
        return dynamic_cast<UIWindowEvents &>(*ScreenManager::Instance()->Current);
    }
    UIEventDetails &OpenDetails(int id) {
        UIEventDetails &details = *Open()._eventDetails;
        EventDoors::Open(id, false);
        time.Advance(1);
        details._scrollRect->forceLayout(); // needed without a QQuickWindow
        return details;
    }
    template<class Row> static Row &RowOf(ScrollList &list, int i) {
        list.forceLayout();
        list.positionViewAtIndex(i, QQuickItemView::Center);
        list.forceLayout();
        return dynamic_cast<Row &>(*list.itemAtIndex(i));
    }
    static const GameEventComponent &Solo(int id) { return *Game::FindEvent(id)->SoloDetails; }
    static int Owned(int id) { return Game::m_Items.GetItemsNoOwned(id); }
    void SetEvents(const std::string &events) {
        server.Push("onRefreshEvents", "[" + events + "]");
        time.Advance(1);
    }
    static std::string Dates(const char *start, const char *end) {
        return std::string(R"("startAt":")") + start + R"(","finishAt":")" + end
               + R"(","claimBy":"2099-01-01T00:00:00.000Z")";
    }
    static std::string EndingSoon() { // in 5 minutes; prizes can be claimed for another 5
        const auto in = [](int minutes) {
            return ConvertJson::ToUtf8(RequestManager::ToWire(Game::ServerNow() + std::chrono::minutes(minutes)));
        };
        return R"("startAt":")" + in(-60) + R"(","finishAt":")" + in(5) + R"(","claimBy":")" + in(10) + '"';
    }
};

TEST_F(EventsWindowTest, WhatRunsComesFirstThenWhatHasEndedAndWhatIsToCome) {
    Game::ShopEvents.clear();
    const std::string past = "2020-01-01T00:00:00.000Z", future = "2098-01-01T00:00:00.000Z";
    const auto event = [](int id, const char *more, const std::string &start, const std::string &end) {
        return "{\"id\":" + std::to_string(id) + "," + more + "," + Dates(start.c_str(), end.c_str()) + "}";
    };
    // 8 and 11 are stages: one of an event that was cancelled, the other of one that is over.
    SetEvents(event(1, R"("scope":"solo","type":"train")", future, future) + ","
              + event(2, R"("scope":"solo","type":"build")", past, past) + ","
              + event(3, R"("scope":"solo","type":"train")", past, future) + ","
              + event(4, R"("scope":"solo","type":"train","parentEventId":3)", past, future) + ","
              + event(5, R"("scope":"solo","type":"recharge-rewards")", past, future) + ","
              + event(6, R"("scope":"solo","type":"welcomeBack")", past, future) + ","
              + event(7, R"("scope":"superwonder","type":"superwonder")", past, future) + ","
              + event(9, R"("scope":"solo","type":"train","claimableLeaderboardPrize":{"claimed":0})", past, past) + ","
              + event(8, R"("scope":"solo","type":"build","parentEventId":99)", past, future) + ","
              + event(11, R"("scope":"solo","type":"build","parentEventId":10)", past, future)
              + R"(,{"id":10,"scope":"solo","type":"login","finishAt":")" + past + R"(","claimBy":")" + past + "\"}");
    ScrollList &list = *Open()._eventDisplayScroller;
    std::string seen;
    for (int i = 0; i < list.count(); ++i) {
        auto &row = RowOf<UIEventRow>(list, i);
        seen += (row._header->isVisible() ? "| " : "") + row._card->_name->text().toStdString() + " ";
    }
    EXPECT_EQ(seen, "| The Great Wonder Welcome back Call to Arms Great Works Great Works | Call to Arms Great Works | "
                    "Call to Arms ")
        << "finished events with a prize to claim come before the others";
}

TEST_F(EventsWindowTest, AFinishedEventTellsWhetherThereIsStillTimeToClaim) {
    Game::ShopEvents.clear();
    const auto event = [](int id, const char *type) {
        return "{\"id\":" + std::to_string(id) + R"(,"scope":"solo","type":")" + type + "\","
               + Dates("2020-01-01T00:00:00.000Z", "2020-01-02T00:00:00.000Z") + "}";
    };
    SetEvents(event(1, "specialFort") + "," + event(2, "monsterProgress") + "," + event(3, "permanent") + ","
              + event(4, "vipShop"));
    ScrollList &list = *Open()._eventDisplayScroller;
    const auto time = [&list](int i) { return RowOf<UIEventRow>(list, i)._card->_timeLeft->text().toStdString(); };
    EXPECT_EQ(time(0), "Finished");
    EXPECT_THAT(time(1), testing::StartsWith("Claim your rewards within "));
    EXPECT_EQ(time(2), "Finished");
    EXPECT_EQ(time(3), "Finished");
}

// The device was asleep when one event ended; only the new list shows it.
TEST_F(EventsWindowTest, WhatIsReadStaysOpenWhenTheListComesAnew) {
    const auto event = [](int id, const char *end) {
        return "{\"id\":" + std::to_string(id) + R"(,"scope":"solo","type":"train",)"
               + Dates("2020-01-01T00:00:00.000Z", end) + "}";
    };
    const std::string events = event(1, "2098-01-01T00:00:00.000Z") + "," + event(2, "2098-01-01T00:00:00.000Z");
    SetEvents(event(3, "2024-03-05T12:00:00.000Z") + "," + events);
    UIEventDetails &details = OpenDetails(2);
    ASSERT_TRUE(details.isVisible());
    time.SetUtc(FrameLoop::UtcNow() + std::chrono::days(1));
    SetEvents(events);
    EXPECT_TRUE(details.isVisible());
}

TEST_F(EventsWindowTest, DeedsEarnPointsWhichOpenPrizesToBeClaimed) {
    const int training = 11, third = 2;
    ASSERT_EQ(Solo(training).Rewards[third].Claimed, Status::Unavailable);
    const auto before = Solo(training).Points;
    practice::CountAction(server, {"train", "infantry", 100, 3}); // four points each
    time.Advance(1);
    EXPECT_EQ(Solo(training).Points, before + 400);
    ASSERT_EQ(Solo(training).Rewards[third].Claimed, Status::Available);
    const int battlePass = 15;
    const auto steps = Solo(battlePass).Points;
    practice::CountAction(server, {"research", "farming"}); // a daily task
    time.Advance(1);
    EXPECT_EQ(Solo(battlePass).Points, steps + 20);

    const UIEventDetails &details = OpenDetails(training);
    const int item = 104, owned = Owned(item);
    server.AnswerOnce("city.eventHandler.claimEventPrize", R"({"code":409,"msg":{}})");
    Tap(RowOf<UIEventRequirementListing>(*details._scrollRect, third)._button);
    EXPECT_EQ(Solo(training).Rewards[third].Claimed, Status::Available);
    time.Advance(UINotification::DISPLAY_DURATION);

    Tap(RowOf<UIEventRequirementListing>(*details._scrollRect, third)._button);
    EXPECT_EQ(Sent("city.eventHandler.claimEventPrize"), R"({"prizeId":3,"eventId":"11"})");
    EXPECT_EQ(Solo(training).Rewards[third].Claimed, Status::Claimed);
    EXPECT_EQ(Owned(item), owned + 1);
    EXPECT_FALSE(RowOf<UIEventRequirementListing>(*details._scrollRect, third)._button->isVisible());
}

// The alliance's best members take up most of the page.
TEST_F(EventsWindowTest, OpensWithTheFirstPrizeToClaimInSight) {
    const int hunt = 12;
    GameEvent &event = *Game::FindEvent(hunt);
    for (GameEventPrize &prize : event.AllianceDetails->Rewards) prize.Claimed = Status::Claimed;
    const auto isInSight = [&](std::size_t prize) {
        event.AllianceDetails->Rewards[prize].Claimed = Status::Available;
        ScrollList &list = *OpenDetails(hunt)._scrollRect;
        time.Advance(2);
        for (auto *scroll : list.findChildren<QVariantAnimation *>()) scroll->setCurrentTime(scroll->duration());
        const QQuickItem *row = list.itemAtIndex(static_cast<int>(prize) + 1); // after the heading
        return row && row->y() >= list.contentY() && row->y() + row->height() <= list.contentY() + list.height();
    };
    EXPECT_TRUE(isInSight(3));
    EXPECT_TRUE(isInSight(1));
    EXPECT_TRUE(isInSight(0));
}

TEST_F(EventsWindowTest, TheDailyVisitOpensAtToday) {
    const int visit = Game::FindEvent([](const GameEvent &event) { return event.Is(EventType::Login); })->Id;
    std::vector<GameEventPrize> &days = Game::FindEvent(visit)->SoloDetails->Rewards;
    const auto today = static_cast<std::size_t>(Solo(visit).Points);
    ASSERT_GT(today, 1);
    for (std::size_t day = 0; day < today; ++day) days[day].Claimed = Status::Claimed;
    for (const Status status : {Status::Available, Status::Claimed}) {
        days[today].Claimed = status;
        ScrollList &list = *OpenDetails(visit)._scrollRect;
        for (const std::size_t day : {today, today + 1}) {
            const QQuickItem *row = list.itemAtIndex(static_cast<int>(day));
            EXPECT_TRUE(row && row->y() >= list.contentY()
                        && row->y() + row->height() <= list.contentY() + list.height())
                << day;
        }
    }
}

TEST_F(EventsWindowTest, ASecondClaimWaitsForTheReplyToTheFirst) {
    server.connector.delay = 1;
    for (const int prize : {1, 2, 1}) GameManager::ClaimEventReward(11, prize, {}, nullptr);
    const auto &claims = server.Received("city.eventHandler.claimEventPrize");
    time.Advance(0.5);
    EXPECT_EQ(claims.size(), 1);
    time.Advance(5);
    EXPECT_EQ(claims.size(), 2) << "a prize was claimed twice";
}

TEST_F(EventsWindowTest, WhoClaimsAPrizeInTheLastSecondIsToldWhatItGives) {
    server.AnswerOnce("city.eventHandler.claimEventPrize", [](Node) {
        Game::m_GameEvents.clear();
        return std::string(R"({"code":200,"msg":{}})");
    });
    GameManager::ClaimEventReward(11, 1, {}, nullptr);
    time.Advance(0.5);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Rewards");
}

TEST_F(EventsWindowTest, APassForGoldAddsItsShareToWhatWasClaimedAlready) {
    server.world.events["onRefreshEvents"] =
        *ParseJson(R"([{"id":5,"scope":"solo","type":"grind","eventPassGoldPrice":1000,"points":10,)"
                   + Dates("2020-01-01T00:00:00.000Z", "2098-01-01T00:00:00.000Z")
                   + R"(,"prizes":{"prize1":{"pointsNeeded":10,"items":[{"id":"101","amount":2}],
             "seasonPass":[{"id":"103","amount":3}]}},"claimablePrizes":{"prize1":{"claimed":1,"seasonPassClaimed":0}}}])");
    server.Push("onRefreshEvents", ToText(server.world.events["onRefreshEvents"]));
    time.Advance(1);
    const UIEventDetails &details = OpenDetails(5);
    const auto &offer = *dynamic_cast<UIEventOverview &>(*details._scrollRect->headerItem())._uiUnlockEvent;
    EXPECT_EQ(Solo(5).Rewards[0].Claimed, Status::PartiallyClaimed);
    EXPECT_EQ(Game::CountNotificationsOf(*Game::FindEvent(5)), 0);
    Tap(offer._unlockButton);
    ASSERT_TRUE(Game::FindEvent(5)->HasEventPass);
    EXPECT_FALSE(offer.isVisible());
    EXPECT_EQ(Game::CountNotificationsOf(*Game::FindEvent(5)), 1);
    const int own = Owned(101), more = Owned(103);
    Tap(RowOf<UIEventRequirementListing>(*details._scrollRect, 0)._button);
    EXPECT_EQ(Owned(101), own);
    EXPECT_EQ(Owned(103), more + 3);
    EXPECT_EQ(Solo(5).Rewards[0].Claimed, Status::Claimed);
}

TEST_F(EventsWindowTest, APrizeThatWaitsForThePassHasNoOtherButton) {
    constexpr int wheel = 401, pass = 15;
    OpenDetails(wheel); // fills the window, which hides the list of prizes
    const auto &prize = RowOf<UIEventRequirementListing>(*OpenDetails(pass)._scrollRect, 0);
    EXPECT_TRUE(prize._unlockPassButton->isVisible());
    EXPECT_FALSE(prize._button->isVisible());
}

TEST_F(EventsWindowTest, APassCostsWhatThePlayerAgreedTo) {
    const auto grind = [](int price) {
        return R"({"id":5,"scope":"solo","type":"grind",)" + EndingSoon() + R"(,"eventPassGoldPrice":)"
               + std::to_string(price)
               + R"(,"prizes":{"prize1":{"pointsNeeded":10,"seasonPass":[{"id":"103","amount":3}]}}})";
    };
    const int most = static_cast<int>(Game::Wallet.m_GoldAmount);
    SetEvents(grind(most - 1)); // so much that the game asks first
    const UIEventDetails &details = OpenDetails(5);
    const auto &offer = *dynamic_cast<UIEventOverview &>(*details._scrollRect->headerItem())._uiUnlockEvent;
    for (const bool isOver : {false, true}) {
        Tap(offer._unlockButton);
        const BaseScreen &question = *ScreenManager::Instance()->Current;
        ASSERT_TRUE(question.objectName().startsWith("General Popup"));
        isOver ? time.Advance(6 * 60) : SetEvents(grind(most));
        EXPECT_FALSE(question.IsShown());
        time.Advance(1);
    }
}

TEST_F(EventsWindowTest, APassIsForSaleOnlyWhileItAddsPrizes) {
    const auto battlePass = [](int points) {
        return R"({"id":5,"scope":"solo","type":"battlePass","battlePassPackId":"15",)" + EndingSoon()
               + R"(,"prizes":{"prize1":{"pointsNeeded":10,"seasonPass":[{"id":"103","amount":3}]}},
                    "claimablePrizes":{"prize1":{"claimed":2}},"points":)"
               + std::to_string(points) + "}";
    };
    SetEvents(battlePass(0));
    const UIEventDetails &details = OpenDetails(5);
    const auto &offer = *dynamic_cast<UIEventOverview &>(*details._scrollRect->headerItem())._uiUnlockEvent;
    EXPECT_TRUE(offer.isVisible());
    time.Advance(6 * 60);
    EXPECT_FALSE(offer.isVisible()) << "no prize was reached";

    SetEvents(battlePass(0));
    server.Push("onRefreshEvent", R"({"id":5,"points":10})");
    time.Advance(6 * 60);
    Tap(offer._unlockButton);
    time.Advance(1);
    const BaseScreen &sale = *ScreenManager::Instance()->Current;
    ASSERT_EQ(sale.objectName(), "Battle Pass Modal");
    time.Advance(5 * 60);
    EXPECT_FALSE(sale.IsShown()) << "it would be bought for nothing";
}

TEST_F(EventsWindowTest, AStagedEventOpensAtItsRunningStage) {
    const int general = 20, over = 21, running = 22;
    const UIEventDetails &details = OpenDetails(general);
    auto &stages = *dynamic_cast<UIEventOverview &>(*details._scrollRect->headerItem())._eventSelector;
    const auto tabs = stages._selectorHolder->parentItem()->childItems();
    std::vector<UIEventSelectorListing *> stage;
    for (QQuickItem *item : tabs)
        if (auto *tab = dynamic_cast<UIEventSelectorListing *>(item)) stage.push_back(tab);
    ASSERT_EQ(stage.size(), 3u);
    EXPECT_TRUE(stage[0]->isDone && stage[1]->isSelected && stage[2]->isLocked);
    Tap(stage[2]); // only tells when it begins
    EXPECT_TRUE(stage[1]->isSelected);
    Tap(stage[0]);
    EXPECT_TRUE(stage[0]->isSelected);
    const auto claims = Game::CountNotificationsOf(*Game::FindEvent(general));
    Tap(RowOf<UIEventRequirementListing>(*details._scrollRect, 1)._button);
    EXPECT_EQ(Solo(over).Rewards[1].Claimed, Status::Claimed);
    EXPECT_EQ(Solo(running).Rewards[1].Claimed, Status::Unavailable);
    EXPECT_EQ(Game::CountNotificationsOf(*Game::FindEvent(general)), claims - 1);
    const int all = Game::CountEventNotifications();
    Game::FindEvent(general)->SoloDetails->Rewards.emplace_back().Claimed = Status::Available;
    EXPECT_EQ(Game::CountEventNotifications(), all) << "only the stages' prizes can be claimed";
    const auto isRankingMarked = [&] { return details._eventDetailsListing->property("hasRankingPrize").toBool(); };
    for (const bool hasPrize : {false, true}) {
        Game::FindEvent(over)->SoloDetails->HasClaimableLeaderBoardPrize = hasPrize;
        GameManager::UpdateEventPoints();
        EXPECT_EQ(isRankingMarked(), hasPrize);
    }
}

TEST_F(EventsWindowTest, AnEventIsNewUntilThePlayerTapsItEvenIfThereIsNothingToShowYet) {
    SetEvents(R"({"id":8,"scope":"solo","type":"login",)"
              + Dates("2098-01-01T00:00:00.000Z", "2098-02-01T00:00:00.000Z") + "}");
    Game::ShopEvents.clear();
    const UIEventListing &card = *RowOf<UIEventRow>(*Open()._eventDisplayScroller, 0)._card;
    const auto isNew = [&] { return card.property("isNew").toBool(); };
    EXPECT_TRUE(isNew());
    Tap(card._button);
    EXPECT_FALSE(isNew());
    GameManager::UpdateEventPoints(); // fills the list anew
    EXPECT_FALSE(isNew());
}

TEST_F(EventsWindowTest, AnEventThatIsGoneLeadsBackToTheList) {
    const UIEventDetails &details = OpenDetails(11);
    ASSERT_TRUE(details.isVisible());
    SetEvents("");
    EXPECT_FALSE(details.isVisible());
    EXPECT_FALSE(GameManager::IsEventSeen(11)); // its mark was removed to save room
}

TEST_F(EventsWindowTest, WhoseClaimsEndWhileItIsOpenLeadsBackToTheList) {
    SetEvents(R"({"id":9,"scope":"solo","type":"train",)" + EndingSoon()
              + R"(,"prizes":{"prize1":{"pointsNeeded":0}},"claimablePrizes":{"prize1":{"claimed":0}}})");
    int badge = Game::CountEventRewards(); // the button's badge, which is updated by the event below
    const Subscription news = GameManager::UpdateEventPoints.Subscribe([&] { badge = Game::CountEventRewards(); });
    const UIEventDetails &details = OpenDetails(9);
    time.Advance(6 * 60);
    EXPECT_THAT(details._eventDetailsListing->_timeLeft->text().toStdString(), testing::StartsWith("Claim your"));
    EXPECT_TRUE(details.isVisible());
    EXPECT_EQ(badge, 1);
    time.Advance(5 * 60);
    EXPECT_FALSE(details.isVisible());
    EXPECT_EQ(badge, 0);
}

TEST_F(EventsWindowTest, AnAlliancesEventEndsWhileTheGameRuns) {
    server.Push("onRefreshAllianceEvent", R"({"id":9,"type":"killTroops",)" + EndingSoon() + "}");
    bool isKnown = false;
    const Subscription news = GameManager::UpdateEventPoints.Subscribe(
        [&] { isKnown = Game::FindEvent(9)->State() == GameEvent::EventState::Finished; });
    time.Advance(5 * 60 + 1);
    EXPECT_TRUE(isKnown);
}

TEST_F(EventsWindowTest, ANewDayOpensItsPrizeWhileTheGameRuns) {
    SetEvents(R"({"id":8,"scope":"solo","type":"login","startAt":"2098-01-01T00:00:00.000Z",
                  "prizes":{"prize1":{"pointsNeeded":0}},"claimablePrizes":{"prize1":{"claimed":2}}})");
    EXPECT_EQ(Game::CountNotificationsOf(*Game::FindEvent(8)), 0) << "it is only announced";
    const auto start = RequestManager::ToWire(Game::ServerNow() - std::chrono::hours(48) + std::chrono::minutes(1));
    SetEvents(R"({"id":9,"scope":"solo","type":"login","startAt":")" + ConvertJson::ToUtf8(start)
              + R"(","finishAt":"2098-01-01T00:00:00.000Z","claimBy":"2099-01-01T00:00:00.000Z",
                 "prizes":{"prize1":{"pointsNeeded":0},"prize2":{"pointsNeeded":1},"prize3":{"pointsNeeded":2}},
                 "claimablePrizes":{"prize1":{"claimed":1},"prize2":{"claimed":1},"prize3":{"claimed":2}}})");
    ASSERT_EQ(Solo(9).Rewards[2].Claimed, Status::Unavailable);
    time.Advance(61);
    EXPECT_EQ(Solo(9).Rewards[2].Claimed, Status::Available);
    EXPECT_EQ(Game::CountNotificationsOf(*Game::FindEvent(9)), 1);
}

// Includes the seasons that have no texts of their own, and a monster of a kind that only newer versions know.
TEST_F(EventsWindowTest, EverySeasonHasItsTexts) {
    using Kingdom = KingdomsHandler::MonsterKingdomType;
    Game::Monsters.DefaultMonsters.monstersData[2].type = MonsterCacheResource::MonsterType{4};
    for (int season = 0; season <= static_cast<int>(EventTheme::OregonTrail); ++season) {
        const auto theme = static_cast<EventTheme>(season);
        for (const int level : {1, 2})
            EXPECT_NE(MonsterCacheResource::GetMonsterName(level, Kingdom::Normal, theme), "") << season;
        EXPECT_NE(MonsterFortCacheResource::GetFortName(FortDetails::Type::Normal, 1, theme, -1), "") << season;
        for (const char *type : {"grind", "shop", "tasks", "piggyBank", "recharge-rewards", "blackMarket"}) {
            GameEvent event({}, GameEvent::EventScope::UserEvent);
            event.Type = type;
            event.EventTheme = theme;
            EXPECT_NE(EventAppearance::TitleOf(event), "") << type << season;
            for (const QString &rule : RulesOf(event).Paragraphs) EXPECT_NE(rule, "") << type << season;
        }
    }
}

using NewCityTest = GameTest;

TEST_F(NewCityTest, AnEventWaitsForTheCastleThatOpensIt) {
    practice::World world;
    world.BecomeNewPlayer();
    time.Advance(4 * 86400);
    EXPECT_TRUE(world.UpdateEvents(5));
    for (const json::value &event : world.events["onRefreshEvents"].as_array())
        EXPECT_GT(ConvertJson::ToUtf8(Node(event)["finishAt"]), practice::ServerTime(12 * 3600)) << event;
}

// If one earns a part of a point, the list shows how many earn whole points.
TEST_F(EventsWindowTest, TellsWhatEarnsPoints) {
    SetEvents(R"({"id":9,"scope":"solo","type":"train","howToEarnPoints":{"gatherWood":0.25,"gatherFood":0.05,
                  "trainTroopsTier2":5,"defeatMonsterLvl7":2.5,"unheardOf":3}})");
    UIModalEventHowToScorePoints::Open(9);
    time.Advance(1);
    auto &modal = dynamic_cast<UIModalEventHowToScorePoints &>(*ScreenManager::Instance()->Current);
    std::string text;
    for (int i = 0; i < modal._pointsList->count(); ++i) {
        auto &row = dynamic_cast<UIEventPointsListing &>(*modal._pointsList->itemAt(i));
        text += row._requirement->text().toStdString() + ": " + row._points->text().toStdString() + "\n";
    }
    EXPECT_THAT(text, testing::HasSubstr("Gather wood × 100: Points: 25\n"));
    EXPECT_THAT(text, testing::HasSubstr("Gather food × 100: Points: 5\nTrain a tier 2 troop: Points: 5\nDefeat the "));
    EXPECT_THAT(text, testing::EndsWith("level 7: Points: 2.5\n")) << "its text counts only one";
    EXPECT_EQ(modal._pointsList->count(), 4);
    SetEvents("");
    EXPECT_FALSE(modal.IsShown());
}

TEST_F(EventsWindowTest, TheRankingsBringTheirEventUpToDate) {
    const UIEventDetails &details = OpenDetails(11);
    server.AnswerOnce("city.leaderboardHandler.getUserEventRankings",
                      R"({"code":200,"msg":{"rows":{"users":[{"id":4711,"rank":5,"value":2000}]}}})");
    EventDoors::OpenRankings(11);
    time.Advance(2);
    const auto &overview = dynamic_cast<UIEventOverview &>(*details._scrollRect->headerItem());
    const auto &own = dynamic_cast<UIEventStanding &>(*overview._standings->itemAt(0));
    EXPECT_EQ(own._points->text() + ", " + own._rank->text(), "Points: 2,000, Rank 5");
}

TEST_F(EventsWindowTest, ATokenLeadsToTheEventThatTakesIt) {
    const std::pair<int, EventType> ways[] = {{333, EventType::Grind}, {334, EventType::Immigrate}};
    for (const auto &[id, type] : ways) {
        const Item token = *Game::m_Items.GetItem(id);
        ASSERT_TRUE(EventDoors::IsAccepted(token)) << id;
        EventDoors::OpenForToken(token);
        time.Advance(2);
        auto *window = dynamic_cast<UIWindowEvents *>(ScreenManager::Instance()->Current);
        ASSERT_TRUE(window) << id;
        EXPECT_TRUE(window->_eventDetails->isVisible()) << id;
        EXPECT_EQ(window->_eventDetails->_eventDetailsListing->_name->text(),
                  EventAppearance::TitleOf(*Game::FindEvent([type](const GameEvent &e) { return e.Is(type); })));
        window->Close();
        time.Advance(1);
    }
    SetEvents("");
    for (const auto &[id, type] : ways) EXPECT_FALSE(EventDoors::IsAccepted(*Game::m_Items.GetItem(id))) << id;
}

} // namespace
