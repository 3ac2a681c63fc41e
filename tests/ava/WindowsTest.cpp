#include "GameScene.h"
#include "alliances/AllianceCommands.h"
#include "alliances/UIComponentUserDisplay.h"
#include "ava/AvACommands.h"
#include "ava/AvAGameEvent.h"
#include "ava/UIAvANotification.h"
#include "ava/details/UIModalAvAEventDetails.h"
#include "ava/members/UIModalAvAMembers.h"
#include "ava/minimap/UIWindowAvAMiniMap.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "events/EventRewards.h"
#include "events/rankings/UIModalEventRankings.h"
#include "events/rankings/UIModalEventRewards.h"
#include "events/window/UIEventListing.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDoors.h"
#include "map/tiles/UIModalTerrain.h"
#include "messaging/mail/MailThread.h"
#include "overlay/UIComponentEventsButton.h"
#include "platform/Preferences.h"
#include "practice/Battlefield.h"
#include "practice/Events.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "state/NextAbsence.h"
#include "state/User.h"
#include "ui/controls/Taps.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

using Stage = AvAGameEvent::Stage;

struct BattleWindowsTest : GameScene {
    template<class Screen> Screen &Open(const char *name) {
        ScreenManager::Instance()->OpenScreen(name);
        time.Advance(1.5);
        for (auto *list : ScreenManager::Instance()->findChildren<ScrollList *>()) list->forceLayout();
        return *Component::FindFirst<Screen>();
    }
    void OpenMinimap() { // during a battle
        ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
        EnterGame();
        ScreenManager::Instance()->OpenScreen<UIWindowAvAMiniMap>("Window - AvA MiniMap",
                                                                  [](UIWindowAvAMiniMap &map) { map.Set(600); });
        time.Advance(1.5);
    }
    // Whether players in a battle that changes in this way are warned of its former end.
    bool IsWarnedAfter(const std::function<void()> &change) {
        EXPECT_TRUE(practice::BeginBattleStage(server, "battle"));
        EnterGame();
        server.jobs.clear();
        const double warning = ToSeconds(Game::AvAEvent->StageEnd(Stage::Battle) - Game::ServerNow())
                               - Game::AvAEvent->MapData.BattlefieldEndNotification;
        change();
        time.Advance(1);
        UIAvANotification::StopShowingNotifications();
        PassHours(warning);
        return UIAvANotification::Instance()->_banner->isVisible();
    }
    UIModalAvAEventDetails &Details() { return Open<UIModalAvAEventDetails>("Modal - AvA Event Details"); }
    static const UIAvATimeSlot &TimeSlot(const UIModalAvAMembers &members, int slot) {
        return *qobject_cast<UIAvATimeSlot *>(members._uiAvATimeSlotSelector->itemAtIndex(slot));
    }
    template<class Row> std::vector<Row *> Rows() {
        std::vector<Row *> rows;
        for (Component *component : Component::All())
            if (auto *row = dynamic_cast<Row *>(component); row && row->IsActive()) rows.push_back(row);
        return rows;
    }
};

TEST_F(BattleWindowsTest, LeadersRegisterTheAllianceAndChangeTheirMinds) {
    json::array &times = practice::BattleOf(server.world)["stages"].at("battleStage").at("dateSlots").as_array();
    times.resize(12, json::value(times.front())); // a copy, as the array moves
    EnterGame();
    UIModalAvAEventDetails &details = Details();
    EXPECT_TRUE(details._eventView->_availabilitySelector->isVisible());
    EXPECT_EQ(details._eventView->_registerButton->text(), "Register");
    EXPECT_FALSE(details._eventView->_battleFieldButton->isVisible());
    Tap(details._eventView->_registerButton);
    time.Advance(1);
    UIModalAvAMembers &members = *Component::FindFirst<UIModalAvAMembers>();
    members._scrollRect->forceLayout();
    EXPECT_EQ(members._membersCount->text(), "Members: 0 / 12");
    EXPECT_GT(members._scrollRect->height(), 200) << "however many times there are";
    Tap(members._registerActionButton);
    EXPECT_EQ(Sent("city.allianceHandler.registerAllianceToAvA"), "nothing") << "there is nobody to fight";

    const auto rows = Rows<UIComponentUserDisplay>();
    ASSERT_GT(rows.size(), 3u);
    Tap(rows[0]->_toggle);
    Tap(rows[1]->_toggle);
    Tap(rows[0]->_toggle);
    EXPECT_EQ(members._membersCount->text(), "Members: 1 / 12");
    Tap(TimeSlot(members, 2)._toggle);
    const std::string fighter = std::to_string(Game::RegisteredUsers.front());
    server.AnswerOnce("city.allianceHandler.registerAllianceToAvA", R"({"code":500})");
    Tap(members._registerActionButton);
    time.Advance(1);
    EXPECT_TRUE(members.IsShown()) << "the choice would be lost";
    Tap(members._registerActionButton);
    EXPECT_EQ(Sent("city.allianceHandler.registerAllianceToAvA"),
              R"({"registeredPlayers":[)" + fighter + R"(],"slot":2,"allianceId":7})");
    time.Advance(1);
    EXPECT_EQ(details._eventView->_registerButton->text(), "Members");
    EXPECT_TRUE(details._allianceRegisteredText->isVisible());

    Tap(details._eventView->_registerButton);
    time.Advance(1);
    EXPECT_FALSE(members._updateMembersButton->isEnabled()) << "nothing has changed yet";
    {
        const Waiting withdrawal(members._registerActionButton);
        EXPECT_TRUE(members._updateMembersButton->loading()) << "it would register the alliance again";
    }
    Tap(TimeSlot(members, 0)._toggle);
    Tap(members._updateMembersButton);
    EXPECT_EQ(Sent("city.avaRegistrationHandler.chooseAvATimeSlot"), R"({"slot":0})");
    Tap(details._eventView->_registerButton);
    time.Advance(1);
    Tap(members._registerActionButton);
    EXPECT_EQ(Sent("city.allianceHandler.unregisterAllianceFromAvA"), "nothing") << "the player is asked first";
    Tap(dynamic_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current)->okButton);
    EXPECT_EQ(Sent("city.allianceHandler.unregisterAllianceFromAvA"), R"({"allianceId":7})");
    time.Advance(1);
    EXPECT_FALSE(Game::AvAEvent->AllianceRegistered);
}

TEST_F(BattleWindowsTest, TheDetailsExplainTheStage) {
    const struct {
        const char *stage;
        bool isRegistered, isScored, isBattlefieldOpen;
        QString status;
    } rows[] = {{"matchmaking", true, false, false, "Opponent known in"},
                {"matchmaking", false, false, false, "Your alliance is not registered"},
                {"preparation", true, true, false, "Battle begins in"},
                {"battle", true, true, true, "Battle ends in"},
                {"claim", true, true, true, "Your alliance won the battle!"}};
    EnterGame();
    UIModalAvAEventDetails &details = Details();
    for (const auto &[stage, isRegistered, isScored, isBattlefieldOpen, status] : rows) {
        ASSERT_TRUE(practice::BeginBattleStage(server, stage));
        time.Advance(0.5);
        if (!isRegistered) server.Push("onRefreshRegisteredState", R"({"allianceRegistered":false})");
        time.Advance(1);
        EXPECT_EQ(details._avaStatus->isVisible(), isScored) << stage;
        details._toggleGroup->choose(0);
        EXPECT_EQ(details._eventView->_battleFieldButton->isVisible(), isBattlefieldOpen) << stage;
        const Label &told = isScored ? *details._avaStatus->_endsInText : *details._startsInTimer;
        EXPECT_TRUE(told.text().startsWith(status)) << told.text().toStdString();
    }
}

TEST_F(BattleWindowsTest, NobodyRegistersBeforeTheEventStarts) {
    EnterGame();
    json::object battle = practice::BattleOf(server.world);
    battle["startAt"] = practice::ServerTime(3600);
    server.Push("onRefreshEvents", ToText(json::array{battle}));
    time.Advance(1);
    const UIModalAvAEventDetails &details = Details();
    EXPECT_TRUE(details._startsInTimer->text().startsWith("Starts in")) << details._startsInTimer->text().toStdString();
    EXPECT_FALSE(details._eventView->_registerButton->isVisible());
    PassHours(3600);
    EXPECT_TRUE(details._startsInTimer->text().startsWith("Registration ends in"));
    EXPECT_TRUE(details._eventView->_registerButton->isVisible());
}

TEST_F(BattleWindowsTest, TheNextBattleComesWhileTheLastOneStillHasPrizes) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "claim"));
    EnterGame();
    const int last = AvAGameEvent::ListEntry()->Id, next = 950;
    const json::object battle = practice::BattleOf(server.world);
    json::object announced = battle;
    announced.erase("battlefieldData"); // the last battle's
    announced["playerRankings"] = json::array();
    announced["id"] = next;
    announced["startAt"] = practice::ServerTime(60);
    announced["finishAt"] = practice::ServerTime(90000);
    for (const json::array &events : {json::array{battle, announced}, json::array{announced, battle}}) {
        server.Push("onRefreshEvents", ToText(events));
        time.Advance(1);
        EXPECT_EQ(AvAGameEvent::ListEntry()->Id, last);
        EXPECT_EQ(Game::AvAEvent->CurrentStage(), Stage::ClaimBy);
        EXPECT_GT(Game::CountEventRewards(), 0);
        EXPECT_EQ(Game::CountEventRewards(), Game::AvAEvent->GetClaimableRewardsCount()) << "not those of both";
    }
    PassHours(60);
    EXPECT_EQ(AvAGameEvent::ListEntry()->Id, next) << "leaders register for it";
    EventDoors::Open(next, false);
    time.Advance(1);
    const UIModalAvAEventDetails &details = *Component::FindFirst<UIModalAvAEventDetails>();
    EXPECT_TRUE(details._eventView->_registerButton->isVisible());
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EventDoors::Open(last, false);
    time.Advance(1);
    EXPECT_FALSE(details._eventView->_registerButton->isVisible());
    Tap(details._rankings);
    EXPECT_GT(Component::FindFirst<UIModalEventRankings>()->_list->RowCount(), 1);
    ScreenManager::Instance()->Current->Close();
    time.Advance(1);
    server.AnswerOnce("city.battlefieldHandler.leaveBattlefield", R"({"code":200})");
    Game::LeaveBattlefield(last);
    time.Advance(1);
    EXPECT_FALSE(Game::AvAEvent->UserHasLeftBattlefield) << "the player could not fight in the next one";
    details._toggleGroup->choose(1);
    time.Advance(0.5);
    const int prizes = Game::CountEventRewards();
    const auto rows = Rows<UIComponentAvAPrize>();
    const auto open = std::ranges::find_if(rows, [](const auto *row) { return row->_claimButton->isEnabled(); });
    ASSERT_NE(open, rows.end());
    Tap((*open)->_claimButton);
    EXPECT_EQ(Game::CountEventRewards(), prizes - 1);
    server.Push("onRefreshEvents", ToText(json::array{announced}));
    time.Advance(1);
    EXPECT_FALSE(details.IsActive()) << "they would turn into the next battle's";
    server.AnswerOnce("city.battlefieldHandler.leaveBattlefield", R"({"code":200})");
    Game::LeaveBattlefield(last);
    time.Advance(1);
    EXPECT_FALSE(Game::AvAEvent->UserHasLeftBattlefield) << "the last battle is no longer listed";
}

TEST_F(BattleWindowsTest, TheNextBattleLeavesTheRunningOneAlone) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    const int running = AvAGameEvent::ListEntry()->Id, next = 950;
    const json::object battle = practice::BattleOf(server.world);
    json::object announced = battle;
    for (const char *key : {"battlefieldData", "opponent"}) announced.erase(key);
    announced["id"] = next;
    announced["startAt"] = practice::ServerTime(60);
    announced["finishAt"] = practice::ServerTime(190000);
    announced["claimBy"] = practice::ServerTime(290000);
    server.Push("onRefreshEvents", ToText(json::array{battle, announced}));
    time.Advance(1);
    server.jobs.clear(); // no other news
    UIAvANotification::StopShowingNotifications();
    const double warning = Game::AvAEvent->MapData.BattlefieldEndNotification;
    PassHours(ToSeconds(Game::AvAEvent->StageEnd(Stage::Battle) - Game::ServerNow()) - warning + 1);
    const UIAvABanner &banner = *UIAvANotification::Instance()->_banner;
    EXPECT_TRUE(banner.isVisible());
    EXPECT_EQ(banner._title->text(), ScriptLocalization::AvaEndingNotification());
    server.Push("onMatchmakingFinished", "{}"); // the alliance has no opponent in the next one
    time.Advance(0.1);
    EXPECT_EQ(AvAGameEvent::ListEntry()->Id, running) << "the player could not go to the battlefield";
    EXPECT_TRUE(Game::AvAEvent->AllianceMatched);

    PassHours(warning);
    ASSERT_EQ(AvAGameEvent::ListEntry()->Id, next);
    server.Push("onBattleEnd", R"({"eventPass":true})");
    server.Push("onUpdateAllianceStats", R"({"points":987})");
    time.Advance(1);
    EXPECT_EQ(Game::FindEvent(running)->AllianceDetails->Points, 987);
    EXPECT_TRUE(Game::FindEvent(running)->HasEventPass);
    EXPECT_FALSE(Game::FindEvent(next)->HasEventPass) << "nobody has won it yet";
    server.Push("onRefreshUser", R"({"user":{"allianceId":0}})");
    time.Advance(1);
    EventDoors::Open(running, false);
    time.Advance(1);
    EXPECT_EQ(Component::FindFirst<UIModalAvAEventDetails>()->_startsInTimer->text(), "Not in an alliance");
}

TEST_F(BattleWindowsTest, NobodyIsWarnedOfTheEndOfABattleThatWasCalledOff) {
    EXPECT_FALSE(IsWarnedAfter([this] { server.Push("onRefreshEvents", "[]"); }));
}

TEST_F(BattleWindowsTest, NobodyIsWarnedOfTheFormerEndOfAShorterBattle) {
    EXPECT_FALSE(IsWarnedAfter([this] {
        practice::BattleOf(server.world)["stages"].as_object()["battleStage"].as_object()["battleDuration"] = 60;
        practice::PushEvents(server);
    }));
}

// The news comes a moment after the end of the stage.
TEST_F(BattleWindowsTest, TheCardInTheListAwaitsTheServersDecisions) {
    json::array events;
    events.push_back(practice::BattleOf(server.world));
    server.world.events["onRefreshEvents"] = std::move(events);
    ASSERT_TRUE(practice::BeginBattleStage(server, "matchmaking"));
    EnterGame();
    server.jobs.clear();
    Open<BaseScreen>("Events");
    const auto cards = Rows<UIEventListing>();
    const auto battle =
        std::ranges::find(cards, "Alliance Battle", [](const auto *listed) { return listed->_name->text(); });
    ASSERT_NE(battle, cards.end());
    const UIEventListing &card = **battle;
    time.Advance(32);
    EXPECT_EQ(card._timeLeft->text(), "We are looking for a worthy opponent.");
    server.Push("onMatchmakingFinished", R"({"opponent":{"allianceId":8}})");
    time.Advance(0.5);
    EXPECT_TRUE(card._timeLeft->text().startsWith("Battle begins in")) << card._timeLeft->text().toStdString();
    PassHours(1862);
    EXPECT_EQ(card._eventTopRewardsLabel->text(), "");
    server.Push("onBattleEnd", R"({"eventPass":true})");
    time.Advance(0.5);
    EXPECT_EQ(card._eventTopRewardsLabel->text(), "Your alliance won the battle!");
}

TEST_F(BattleWindowsTest, LeadersGoOnChoosingAfterTheyHaveAskedTheOthers) {
    EnterGame();
    const UIModalAvAMembers &members = Open<UIModalAvAMembers>("Modal - AvA Members");
    Tap(Rows<UIComponentUserDisplay>()[1]->_toggle);
    Tap(TimeSlot(members, 2)._toggle);
    GameManager::Instance()->OnApplicationPause(true);
    time.Advance(10);
    GameManager::Instance()->OnApplicationPause(false);
    time.Advance(10);
    EXPECT_TRUE(members.IsShown());
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    Open<UIModalAvAMembers>("Modal - AvA Members");
    EXPECT_EQ(members._membersCount->text(), "Members: 1 / 12");
    EXPECT_TRUE(TimeSlot(members, 2)._toggle->isOn());
}

TEST_F(BattleWindowsTest, LeadersSeeWhatAnotherOneHasChosen) {
    EnterGame();
    const UIModalAvAMembers &members = Open<UIModalAvAMembers>("Modal - AvA Members");
    json::object &battle = practice::BattleOf(server.world);
    battle["registered"] = json::array{Game::m_User->Id};
    battle["allianceRegistered"] = true;
    server.Push("onRefreshRegisteredState", R"({"allianceRegistered":true})");
    time.Advance(1);
    EXPECT_EQ(members._membersCount->text(), "Members: 1 / 12");
    Tap(Rows<UIComponentUserDisplay>()[4]->_toggle); // one more, not sent yet
    EXPECT_EQ(members._membersCount->text(), "Members: 2 / 12");
    battle["registered"].as_array().push_back(4712);
    server.Push("onRefreshTimeSlot", R"({"slot":1})");
    StartRoutine([]() -> Routine<> { co_await GameManager::GetAllianceMembers(); }()); // by another window
    time.Advance(1);
    EXPECT_EQ(members._membersCount->text(), "Members: 3 / 12");
    EXPECT_TRUE(TimeSlot(members, 1)._toggle->isOn());
    Tap(TimeSlot(members, 2)._toggle);
    server.Push("onRefreshTimeSlot", R"({"slot":1})"); // the same as before
    time.Advance(1);
    EXPECT_TRUE(TimeSlot(members, 2)._toggle->isOn());
    Tap(members._updateMembersButton);
    time.Advance(1);
    EXPECT_EQ(battle["registered"].as_array().size(), 3u);
}

TEST_F(BattleWindowsTest, WhatALeaderHasNotSentIsForgottenWhenTheRegistrationEnds) {
    EnterGame();
    const UIModalAvAMembers &members = Open<UIModalAvAMembers>("Modal - AvA Members");
    Tap(Rows<UIComponentUserDisplay>()[0]->_toggle);
    Tap(TimeSlot(members, 2)._toggle);
    EXPECT_EQ(members._membersCount->text(), "Members: 1 / 12");
    server.AnswerAlways("city.cityHandler.getAllianceMembers", ""); // also without a reply
    PassHours(ToSeconds(Game::AvAEvent->StageEnd(Stage::Registration) - Game::ServerNow()) + 1);
    EXPECT_EQ(members._membersCount->text(), "Members: 0 / 12");
    EXPECT_FALSE(TimeSlot(members, 2)._toggle->isOn());
}

TEST_F(BattleWindowsTest, MembersCanBeScrolledWhileANewSessionBegins) {
    EnterGame();
    const UIModalAvAMembers &members = Open<UIModalAvAMembers>("Modal - AvA Members");
    server.Drop();
    ASSERT_TRUE(PassUntil([] { return !Game::AvAEvent; }));
    members._scrollRect->Refresh();
    members._scrollRect->forceLayout();
    EXPECT_TRUE(PassUntil([] { return Game::AvAEvent && Game::GameLoaded; }));
}

TEST_F(BattleWindowsTest, WhoeverLeavesTheAllianceLeavesItsBattle) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "claim"));
    EnterGame();
    server.Push("onRefreshUser", R"({"user":{"allianceId":0}})");
    time.Advance(1);
    const UIModalAvAEventDetails &details = Details();
    EXPECT_EQ(details._startsInTimer->text(), "Not in an alliance");
    EXPECT_FALSE(details._eventView->_registerButton->isVisible());
    EXPECT_TRUE(details._rankings->isVisible()) << "the player's prize can still be claimed there";
    details._toggleGroup->choose(1);
    time.Advance(0.5);
    EXPECT_EQ(std::ranges::count_if(Rows<UIComponentAvAPrize>(),
                                    [](const auto *prize) { return prize->_claimButton->isVisible(); }),
              2)
        << "only the player's own prizes";
    EXPECT_EQ(Game::AvAEvent->GetClaimableRewardsCount(), 2);
}

TEST_F(BattleWindowsTest, WhoeverLosesTheAllianceOnTheBattlefieldFindsTheWayHome) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    Game::EnterBattlefield();
    time.Advance(3);
    server.world.user["allianceId"] = 0;
    server.Push("onRefreshUser", {{"user", server.world.user}});
    time.Advance(1);
    EXPECT_TRUE(Game::m_User->IsInAvABattlefield());
    EXPECT_TRUE(Details()._eventView->_battleFieldButton->isVisible());
}

TEST_F(BattleWindowsTest, RankingsFollowTheFightersAndRewardTheBest) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "claim"));
    EnterGame();
    EventDoors::OpenRankings(*AvAGameEvent::ListEntry());
    time.Advance(1.5);
    const auto &modal = *Component::FindFirst<UIModalEventRankings>();
    json::value ally = practice::BattleOf(server.world)["playerRankings"].at(1);
    ally.as_object()["points"] = 999;
    server.Push("onUpdatePlayerStats", ToText(ally));
    time.Advance(0.5);
    modal._list->forceLayout();
    const auto rows = Rows<UIComponentUserDisplay>();
    EXPECT_TRUE(std::ranges::any_of(
        rows, [](const auto *row) { return row->_rank->text() == "1" && row->_points->text() == "999"; }));
    Tap(modal._rewardsButton);
    Tap(Component::FindFirst<UIModalEventRewards>()->_claimButton);
    EXPECT_EQ(Sent("city.eventHandler.claimLeaderboardPrize"), R"({"eventId":2,"kvkScope":"user"})");
    EXPECT_FALSE(AvAGameEvent::ListEntry()->HasLeaderboardPrize());
}

TEST_F(BattleWindowsTest, TheEventsButtonLeadsToTheBattle) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    const auto *events = Component::FindFirst<UIComponentEventsButton>();
    EXPECT_EQ(events->_button->kind(), Button::Red);
    Tap(events->_button);
    time.Advance(1);
    const auto &details = dynamic_cast<UIModalAvAEventDetails &>(*ScreenManager::Instance()->Current);
    EXPECT_TRUE(details._eventView->isVisible());
    ASSERT_TRUE(practice::BeginBattleStage(server, "claim"));
    time.Advance(1);
    EXPECT_TRUE(details._rewardsView->isVisible());
    ScreenManager::Instance()->HideAll();
    time.Advance(5);
    EXPECT_EQ(events->_button->kind(), Button::Plain);
    EXPECT_EQ(events->_label->text(), "");
}

TEST_F(BattleWindowsTest, FightersWhoPlayOnceADayAreLedToThePrizesBeforeTheyLeave) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    Preferences::Plain().Set("PROMO_PACK_SEEN", 14); // else the store opens with this offer
    Absence::End(std::chrono::days(1));
    time.Advance(60); // for what else they would lose
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    const auto isTold = [&] { return notice.isVisible() && notice.Title().startsWith("Alliance Battle"); };
    Taps::OnFinger();
    ASSERT_TRUE(practice::BeginBattleStage(server, "claim"));
    EXPECT_TRUE(PassUntil(isTold, 60));
}

TEST_F(BattleWindowsTest, FightersLearnWhenTheirBattleBegins) {
    practice::BattleOf(server.world)["stages"].at("preparationStage").at("duration") = 7200;
    EnterGame();
    ASSERT_TRUE(practice::BeginBattleStage(server, "preparation"));
    time.Advance(1);
    const auto letter = Game::MakeReport(server.world.mail["threads"].as_array().back());
    ASSERT_TRUE(letter);
    const QString start = Utils::FormatTimeToLocal(Game::AvAEvent->BattleStartTime);
    EXPECT_TRUE(letter->GetBody().contains(start)) << letter->GetBody().toStdString();

    const auto *events = Component::FindFirst<UIComponentEventsButton>();
    EXPECT_EQ(events->_label->text(), "") << "there is much time left for other events";
    PassHours(3700);
    EXPECT_NE(events->_label->text(), "");
    Tap(events->_button);
    const auto *details = dynamic_cast<UIModalAvAEventDetails *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(details);
    EXPECT_EQ(details->_description->text(), ScriptLocalization::AvaEventDescriptionPreparation());

    Game::AvAEvent->Rankings.clear(); // others have been chosen
    GameManager::UpdateEventPoints();
    EXPECT_EQ(events->_label->text(), "");
    EXPECT_NE(details->_description->text(), ScriptLocalization::AvaEventDescriptionPreparation());
    EXPECT_FALSE(letter->GetBody().contains(start));
}

TEST_F(BattleWindowsTest, FightersAreCalledWhereverTheyAre) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "preparation"));
    EnterGame();
    Open<BaseScreen>("Modal - Support"); // hides the events button
    server.jobs.clear();                 // no other news
    PassHours(ToSeconds(Game::AvAEvent->BattleStartTime - Game::ServerNow()) + 1);
    const UIComponentNotification &notice = *UINotification::Instance()->_notification;
    EXPECT_EQ(notice.Description(), ScriptLocalization::AvaEventGoToBattlefield());
    Tap(notice._door);
    EXPECT_TRUE(Component::FindFirst<UIModalAvAEventDetails>()->_eventView->_battleFieldButton->isVisible());
}

TEST_F(BattleWindowsTest, TheCityMovesWhenNothingHoldsIt) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    Tap(Details()._eventView->_battleFieldButton);
    EXPECT_TRUE(PassUntil([] { return Game::m_User->IsInAvABattlefield(); }));
}

TEST_F(BattleWindowsTest, PrizesAreClaimedByHalvesUntilTheBattleIsWon) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    practice::AddBattlePoints(server, 60);
    time.Advance(0.5);
    UIModalAvAEventDetails &details = Details();
    details._toggleGroup->choose(1);
    time.Advance(0.5);
    UIComponentAvAPrize *prize = nullptr;
    for (UIComponentAvAPrize *row : Rows<UIComponentAvAPrize>())
        if (row->_claimButton->isVisible()) prize = row;
    ASSERT_TRUE(prize);
    Tap(prize->_claimButton);
    EXPECT_EQ(Sent("city.eventHandler.claimEventPrize"), R"({"prizeId":1,"eventId":"2","kvkScope":"user"})");
    EXPECT_FALSE(prize->_claimButton->isEnabled());
    EXPECT_EQ(AvAGameEvent::ListEntry()->SoloDetails->Rewards[0].Claimed,
              GameEventPrize::ClaimedStatus::PartiallyClaimed);
    server.Push("onBattleEnd", R"({"eventPass":true})");
    time.Advance(0.5);
    EXPECT_TRUE(prize->_claimButton->isEnabled());
}

TEST_F(BattleWindowsTest, WindowsOfTheBattlefieldFollowTheBattle) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    server.Schedule("battle", 1e6, [] {}); // keeps the others from taking buildings
    Game::EnterBattlefield();
    time.Advance(3);
    const GridPosition city = Game::m_User->GridPosition();
    MapDoors::OpenTile(WorldTile(city + QPoint(2, 4)));
    time.Advance(1);
    const auto *land = Component::FindFirst<UIModalTerrain>();
    ASSERT_TRUE(land);
    EXPECT_TRUE(land->_teleport->dimmed()) << "nobody can move in the first minutes";
    time.Advance(180);
    EXPECT_FALSE(land->_teleport->dimmed());
    server.Push("onUpdateAllianceStats", R"({"teleportsRemaining":0})");
    time.Advance(0.1);
    EXPECT_TRUE(land->_teleport->dimmed());
    EXPECT_TRUE(land->_avaTeleportsCountLabel->text().endsWith(": 0"));
    server.Push("onUpdateAllianceStats", R"({"teleportsRemaining":2})");

    server.jobs.erase("battle stage"); // the time is over, whatever the server says
    PassHours(ToSeconds(Game::AvAEvent->StageEnd(Stage::Battle) - Game::ServerNow()) + 1);
    EXPECT_TRUE(land->_teleport->dimmed());
    Game::LeaveBattlefield(Game::AvAEvent->EventId);
    time.Advance(2);
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "the map shows the home kingdom again";
}

TEST_F(BattleWindowsTest, NobodyIsOfferedATeleportThatTheAllianceHasSpent) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    server.Schedule("battle", 1e6, [] {}); // keeps the others from taking buildings
    Game::EnterBattlefield();
    time.Advance(183);
    MapDoors::OpenTile(WorldTile(Game::m_User->GridPosition() + QPoint(2, 4)));
    time.Advance(1);
    const BaseScreen *land = ScreenManager::Instance()->Current;
    Tap(Component::FindFirst<UIModalTerrain>()->_teleport);
    time.Advance(1);
    const BaseScreen *offer = ScreenManager::Instance()->Current;
    ASSERT_TRUE(offer && offer != land);
    server.Push("onUpdateAllianceStats", R"({"teleportsRemaining":1})");
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->Current, offer);
    server.Push("onUpdateAllianceStats", R"({"teleportsRemaining":0})");
    time.Advance(1);
    EXPECT_NE(ScreenManager::Instance()->Current, offer);
}

TEST_F(BattleWindowsTest, TheMinimapTellsWhoseTheBuildingsAre) {
    OpenMinimap();
    practice::TakeBuilding(server, practice::BuildingsOf(server.world).front().place, server.world.user);
    time.Advance(11);
    const auto isBeingTaken = [](const auto *marker) { return !marker->_occupation->text().isEmpty(); };
    const auto markers = Rows<UIMiniMapBuilding>();
    EXPECT_EQ(std::ranges::count_if(markers, isBeingTaken), 1);
    const ProgressBar &captured = *(*std::ranges::find_if(markers, isBeingTaken))->_captured;
    EXPECT_TRUE(captured.isVisible());
    EXPECT_GT(captured.fillAmount(), 0);
    time.Advance(9);
    std::map<QString, QString> shown;
    for (UIMiniMapBuilding *marker : Rows<UIMiniMapBuilding>())
        if (marker->_building->isVisible()) shown[marker->_icon->sprite()] = marker->_points->text();
    EXPECT_EQ(shown["ava_townhall_blue"], "120");
    EXPECT_TRUE(shown.contains("ava_saloon_grey"));
    EXPECT_TRUE(shown.contains("ava_blacksmithwagon_grey"));

    const auto &asked = server.Received("city.battlefieldHandler.getMiniMap");
    const std::size_t before = asked.size();
    for (int fight = 0; fight < 9; ++fight) server.Push("onUpdateAllianceStats", R"({"points":9})");
    time.Advance(1.5);
    EXPECT_LE(asked.size(), before + 2) << "not for every fight";

    time.Advance(2);
    server.AnswerAlways("city.battlefieldHandler.getMiniMap", ""); // the line is slow
    const std::size_t answered = asked.size();
    for (int fight = 0; fight < 9; ++fight) {
        server.Push("onUpdateAllianceStats", R"({"points":9})");
        time.Advance(0.5);
    }
    EXPECT_EQ(asked.size(), answered + 1) << "the reply comes first";
}

TEST_F(BattleWindowsTest, TheMinimapGrowsWithAllItsMarkers) {
    OpenMinimap();
    const UIWindowAvAMiniMap &window = *Component::FindFirst<UIWindowAvAMiniMap>();
    const auto places = [&window] { // relative to the height of the map
        std::vector<double> shares;
        for (const QQuickItem *marker : {window._playerMarker, window._markers->itemAt(0)})
            shares.push_back((marker->y() + marker->height() / 2) / window._mapZone->height());
        return shares;
    };
    const std::vector<double> before = places();
    const qreal height = window._mapZone->height();
    Tap(window._statusButton);
    EXPECT_GT(window._mapZone->height(), height + 20);
    for (std::size_t marker = 0; marker < before.size(); ++marker)
        EXPECT_NEAR(places()[marker], before[marker], 0.01) << marker;
}

TEST_F(BattleWindowsTest, WhoLooksElsewhereWhileTheMinimapIsRenewedHearsOfNoFailure) {
    OpenMinimap();
    int failures = 0;
    const Subscription counting = UINotification::FailureShown.Subscribe([&] { ++failures; });
    server.Push("onUpdateAllianceStats", R"({"points":9})");
    time.Advance(0.1);
    GameManager::Instance()->OnApplicationPause(true);
    time.Advance(20);
    GameManager::Instance()->OnApplicationPause(false);
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
    EXPECT_EQ(failures, 0);
}

TEST_F(BattleWindowsTest, OnlyTheMinimapLiesBehindTheBanners) {
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    EnterGame();
    const UIAvANotification &banners = *UIAvANotification::Instance();
    const auto &map = Open<UIWindowAvAMiniMap>("Window - AvA MiniMap");
    for (const int z : {0, 1}) { // the player hides the score, then shows it again
        Tap(map._statusButton);
        EXPECT_EQ(banners.z(), z);
    }
    Open<BaseScreen>("Modal - Support");
    EXPECT_EQ(banners.z(), 0);
    for (const int z : {1, 0}) { // back to the minimap, then to the battlefield
        ScreenManager::Instance()->Hide();
        time.Advance(1);
        EXPECT_EQ(banners.z(), z);
    }
}

} // namespace
