#include "GameScene.h"
#include "alliances/AllianceRequests.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/SentBonuses.h"
#include "city/City.h"
#include "core/ServerClock.h"
#include "events/EventDoors.h"
#include "events/GlobalBuffs.h"
#include "events/KingdomEvents.h"
#include "events/kingdoms/KingdomChoice.h"
#include "events/kingdoms/UIEventCustomActions.h"
#include "events/kingdoms/UIImmigrationActions.h"
#include "events/kingdoms/UIModalEventJumpToKingdom.h"
#include "events/kingdoms/UIModalImmigration.h"
#include "events/rankings/UIModalEventMemberListing.h"
#include "items/BoosterItems.h"
#include "items/ItemDoors.h"
#include "items/ItemsHandler.h"
#include "items/boosters/UIWindowBoosters.h"
#include "map/MapDoors.h"
#include "map/places/UIModalSuperKingdomError.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/OwnMarches.h"
#include "net/RequestManager.h"
#include "practice/Belongings.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

using KingdomsTest = GameScene;

TEST_F(KingdomsTest, TheChoiceNamesTheOthersInTheirOrder) {
    EnterGame();
    GameEvent &war = Game::m_GameEvents.emplace_back(
        *ParseJson(R"({"id":900,"type":"killTroops","kingdoms":[16,12,15]})"), GameEvent::EventScope::KVKEvent);
    EXPECT_TRUE(DescribeCombatants(war).endsWith(" 112, 115, 116"));
    OpenKingdomChoice(900, false);
    time.Advance(1);
    const auto &modal = dynamic_cast<UIModalEventJumpToKingdom &>(*ScreenManager::Instance()->Current);
    ASSERT_EQ(modal._kvkKingdomsHolder->count(), 2);
    const auto &first = dynamic_cast<Button &>(*modal._kvkKingdomsHolder->itemAt(0));
    EXPECT_EQ(first.text(), "Kingdom 115");
    EXPECT_GT(first.width(), modal.width() / 2);

    server.Push("onRefreshEvents", R"([{"id":900,"scope":"kvk","type":"killTroops","kingdoms":[12,15,16,44]}])");
    time.Advance(1);
    EXPECT_EQ(modal._kvkKingdomsHolder->count(), 3);
    server.Push("onRefreshEvents", "[]");
    time.Advance(1);
    EXPECT_FALSE(modal.IsShown()) << "there is no war any more";
}

struct ScopeTest : GameScene {
    ScopeTest() {
        EnterGame();
        panel = panels.Show<UIEventCustomActions>(*ScreenManager::Instance(),
                                                  EventScopeContent::FileOf(GameEvent::EventScope::AllianceEvent));
    }
    ~ScopeTest() override { panels.Hide(); }
    void Show(const char *json, GameEvent::EventScope scope) {
        panel->Set(Game::m_GameEvents.emplace_back(*ParseJson(json), scope));
        time.Advance(1);
    }
    Panels panels;
    UIEventCustomActions *panel = nullptr;
};

TEST_F(ScopeTest, MembersAreThoseOfTheEventThatIsShown) {
    panel->Set(*Game::FindEvent(12));
    time.Advance(1);
    EXPECT_EQ(panel->_members->count(), 3);
    EXPECT_GT(Game::AllianceEventMembers.size(), 3u);
    EXPECT_GE(Game::AllianceEventMembers[0].Points, Game::AllianceEventMembers[1].Points);

    ScreenManager::Instance()->OpenScreen("Event - Member Listing");
    time.Advance(2);
    const auto *all = dynamic_cast<UIModalEventMemberListing *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(all);
    EXPECT_EQ(all->_list->RowCount(), std::ssize(Game::AllianceEventMembers));
    server.AnswerOnce("city.allianceHandler.eventMembers",
                      R"({"code":200,"msg":{"members":[{"id":4712,"name":"Rook","points":5}]}})");
    ++Game::FindEvent(12)->AllianceDetails->Points;
    panel->Set(*Game::FindEvent(12));
    time.Advance(2);
    EXPECT_EQ(all->_list->RowCount(), 1) << "the open list, too";
    EXPECT_EQ(panel->_members->count(), 3) << "or the prizes below would move up";

    server.AnswerOnce("city.allianceHandler.eventMembers", R"({"code":500,"msg":{}})");
    Show(R"({"id":901,"type":"train"})", GameEvent::EventScope::AllianceEvent);
    EXPECT_TRUE(Game::AllianceEventMembers.empty());
    EXPECT_EQ(panel->_note->shown(), UILoadingNote::Failed);
}

TEST_F(ScopeTest, AWarThatIsOverInvitesNobody) {
    Show(R"({"id":902,"type":"killTroops","kingdoms":[31,12,15]})", GameEvent::EventScope::KVKEvent);
    EXPECT_EQ(panel->_kvkKingdomsHolder->count(), 2);
    EXPECT_TRUE(panel->_howItWorksButton->isVisible());
    Show(R"({"id":903,"type":"killTroops","kingdoms":[31,12,15],"finishAt":"2020-01-01T00:00:00.000Z"})",
         GameEvent::EventScope::KVKEvent);
    EXPECT_EQ(panel->_kvkKingdomsHolder->count(), 0);
}

TEST_F(KingdomsTest, TheWayToTheGreatWonderIsForSaleWhileItIsNeeded) {
    EnterGame();
    Game::City.m_Buildings[0]->Level = SuperKingdomHelper::RequiredCastleLevel;
    const auto in = [](int minutes) {
        return ConvertJson::ToUtf8(RequestManager::ToWire(Game::ServerNow() + std::chrono::minutes(minutes)));
    };
    server.Push(
        "onRefreshEvents",
        ToText(json::array{
            {{"id", 906}, {"scope", "superwonder"}, {"startAt", in(-1)}, {"finishAt", in(2)}, {"claimBy", in(9)}}}));
    time.Advance(1);
    const auto open = [this]() -> const UIModalSuperKingdomError & {
        MapDoors::ShowSuperKingdomNeeds({});
        time.Advance(1);
        return dynamic_cast<UIModalSuperKingdomError &>(*ScreenManager::Instance()->Current);
    };
    Tap(open()._button);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 2) << "the price has to be confirmed";
    practice::AddItems(server, "157", 1);
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 0) << "a gift has brought the teleport";
    practice::AddItems(server, "157", -1);
    time.Advance(1);

    const auto &needs = open();
    EXPECT_TRUE(needs._button->isVisible());
    time.Advance(180);
    EXPECT_FALSE(needs._button->isVisible()) << "the servers send all cities home";
}

TEST_F(KingdomsTest, WhatAWarGivesCountsFromItsBeginningToItsEnd) {
    EnterGame();
    const auto war = [](int id, int start, int end, int speed) {
        const auto at = [](int minutes) {
            return ConvertJson::ToUtf8(RequestManager::ToWire(Game::ServerNow() + std::chrono::minutes(minutes)));
        };
        return json::value{{"id", id},
                           {"scope", "kvk"},
                           {"type", "killTroops"},
                           {"startAt", at(start)},
                           {"finishAt", at(end)},
                           {"bonuses", {{"marchSpeed", speed}}}};
    };
    ItemDoors::OpenBoosters();
    time.Advance(1);
    const TabsControl &tabs = *Component::FindFirst<UIWindowBoosters>()->_toggleGroup;
    const auto usual = tabs.tabs();
    int changes = 0;
    const Subscription bonuses = GameManager::UpdateBonuses.Subscribe([&changes] { ++changes; });
    server.Push("onRefreshEvents", ToText(json::array{war(903, -9, 2, 5), war(904, 1, 4, 10), war(905, 5, 9, 20)}));
    time.Advance(1);
    for (const int speed : {5, 10, 20}) {
        EXPECT_EQ(Game::GetGlobalBuff(SentBonuses::MarchSpeed), speed);
        EXPECT_GT(std::exchange(changes, 0), 0) << "open windows show times and capacities";
        EXPECT_EQ(tabs.tabs().size(), usual.size() + 1);
        EXPECT_EQ(std::ranges::count(BoosterItemsData, QString("marchSpeedBuff"), &BoosterItemData::Name), 1);
        time.Advance(180);
    }
    EXPECT_EQ(tabs.tabs(), usual) << "nothing is left to be listed there";
}

TEST_F(KingdomsTest, OnlyThosePlayersMoveWhoMeetTheConditions) {
    EnterGame();
    const auto open = [this]() -> UIModalImmigration & {
        ScreenManager::Instance()->HideAll();
        time.Advance(1);
        UIModalImmigration::Open({.Id = 14});
        time.Advance(1);
        return dynamic_cast<UIModalImmigration &>(*ScreenManager::Instance()->Current);
    };
    EXPECT_FALSE(open()._immigrateButton->isEnabled()) << "the castle is too small, and there is an alliance";
    EXPECT_TRUE(server.Received("city.eventHandler.immigrateToKingdom").empty());

    const auto &modal = open();
    const int passports = Game::m_Items.GetItemsNoOwned(334);
    practice::AddItems(server, "334", 2); // from the store, which it leads to
    time.Advance(1);
    EXPECT_EQ(modal._playerPassportsCount->text(), QString::number(passports + 2));

    server.Push("onRefreshUser", R"({"user":{"allianceId":0}})");
    Game::Marches = {};
    auto &last = open();
    Game::City.m_Buildings[0]->Level = 15; // the last condition is met while the window is open
    time.Advance(1);
    EXPECT_TRUE(last._immigrateButton->isEnabled());
    server.Push("onRefreshMarch", R"({"id":1,"type":1,"time_left":90,"real_time":90,"troops":{"1":{"1":5}}})");
    time.Advance(1);
    EXPECT_FALSE(last._immigrateButton->isEnabled());

    time.SetUtc(FrameLoop::UtcNow() + std::chrono::days(5) + std::chrono::minutes(1)); // the event ends
    time.Advance(61);
    EXPECT_FALSE(last.IsShown());
    EventDoors::OpenListed(405, false);
    time.Advance(2);
    Component::FindFirst<UIImmigrationActions>()->_kingdoms->forceLayout();
    Tap(Component::FindFirst<UIEventImmigrationListing>()->_immigrateButton);
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Please note");
    EXPECT_FALSE(last.IsShown());
}

TEST_F(KingdomsTest, TheMapShowsWhereTheCityHasMoved) {
    server.world.player["items"].as_object()["334"] = 9;
    EnterGame();
    StartRoutine(RequestManager::LeaveAlliance());
    time.Advance(1);
    Game::City.m_Buildings[0]->Level = 15;
    Game::Marches = {};
    const auto move = [this] {
        UIModalImmigration::Open({.Id = 14});
        time.Advance(1);
        Tap(dynamic_cast<UIModalImmigration &>(*ScreenManager::Instance()->Current)._immigrateButton);
        time.Advance(1);
    };
    server.AnswerOnce("city.eventHandler.immigrateToKingdom", R"({"code":500,"msg":{}})");
    move();
    EXPECT_FALSE(ScreenManager::Instance()->Current) << "the next try asks for the terms anew";
    EXPECT_EQ(UINotification::Instance()->_notification->Title(), "Not moved");
    practice::AddResource(server, "1", 2 * Game::m_LimitJumpersResources);
    move();
    auto *question = qobject_cast<UIWindowGeneralPopup *>(ScreenManager::Instance()->Current);
    ASSERT_TRUE(question) << "some resources would be left behind";
    Tap(question->okButton);
    EXPECT_EQ(Game::m_User->KingdomId, 14);
    EXPECT_TRUE(GameManager::isKingdomViewActive());
    EXPECT_EQ(KingdomGridHandler::Instance()->currentGridRefferencePoint, QPointF(Game::m_User->GridPosition()));
}

} // namespace
