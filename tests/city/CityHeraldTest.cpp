#include "city/scene/CityHerald.h"
#include "Fingers.h"
#include "GameScene.h"
#include "city/scene/CityView.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/mail/Mailbox.h"
#include "net/RequestManager.h"
#include "platform/Device.h"
#include "platform/Scenes.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/FightReports.h"
#include "practice/Mailbox.h"
#include "practice/Routes.h"
#include "session/GameController.h"
#include "state/Game.h"
#include "ui/celebration/UITriumph.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include <QQuickWindow>

namespace {

struct CityHeraldTest : GameScene {
    CityHeraldTest() {
        server.world.player["upgradeTimer"] =
            *ParseJson(R"({"tile_id":15,"type_id":5,"level":4,"time_left":900,"real_time":900,"helps_requested":1})");
    }

    void Leave(double seconds) {
        GameManager::Instance()->OnApplicationPause(true);
        PassHours(seconds);
        CityView::Instance()->setVisible(true);
    }

    void Attack(const char *enemy) {
        practice::DeliverReport(server, "attack",
                                {{"targetType", "Player"},
                                 {"winner", "attacker"},
                                 {"battleAt", practice::PlaceToJson(practice::Home(server))},
                                 {"attacker", {{"id", 9002}, {"name", enemy}}},
                                 {"defender", {{"id", 4711}}}});
    }

    void ComeBack() {
        GameManager::Instance()->OnApplicationPause(false);
        EXPECT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    }

    void LookAtMap(double seconds) {
        ComeBack();
        GameManager::OpenKingdomView();
        time.Advance(seconds);
    }

    // What the signs say in the first seconds after the player's return.
    QStringList Return() {
        ComeBack();
        return Told();
    }

    QStringList Told() {
        QStringList told;
        for (int moment = 0; moment < 30; ++moment) {
            time.Advance(0.5);
            for (const QQuickItem *item : Component::FindFirst<CityHerald>()->childItems())
                if (const auto *sign = qobject_cast<const CitySign *>(item); !told.contains(sign->Words()))
                    told << sign->Words();
        }
        return told;
    }
};

TEST_F(CityHeraldTest, TellsOnceWhatHasBeenFinishedInALongAbsence) {
    EnterGame();
    Leave(300);
    EXPECT_THAT(Return(), testing::IsEmpty()) << "after a look at another app";
    Leave(4000);
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
    Leave(4000);
    EXPECT_THAT(Return(), testing::IsEmpty());
}

// Nor is anything lost if the line breaks before the player has seen it, or if the reports don't come.
TEST_F(CityHeraldTest, TellsItWhateverHappensMeanwhile) {
    EnterGame();
    Leave(4000);
    ComeBack();
    time.Advance(1);
    server.Drop();
    ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }));
    server.AnswerOnce("city.messagesHandler.getThreads", "");
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
}

TEST_F(CityHeraldTest, TellsItOnceThePlayerIsBackFromTheMap) {
    EnterGame();
    Leave(4000);
    for (const double away : {60, 4000}) {
        LookAtMap(200);
        Leave(away);
    }
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
}

TEST_F(CityHeraldTest, TellsWhatIsUnreadAlsoIfTheDeviceHasEndedTheGame) {
    EnterGame();
    Leave(4000);
    for (const double away : {60, 4000}) {
        LookAtMap(10);
        GameManager::OpenCityView();
        time.Advance(0.1);
        Leave(away);
        GameManager::PlayerChanged(); // nothing stays in memory
    }
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
}

// Each piece of news is visible for a second, whenever the session ends, and doesn't come again afterwards.
TEST_F(CityHeraldTest, TellsEverythingOnceWhateverInterruptsIt) {
    EnterGame();
    const auto look = [this](double seconds) {
        std::map<QString, int> steps; // of 0.1 s, for which a visible text has been there
        QStringList seen;
        for (double passed = 0; passed < seconds; passed += 0.1) {
            time.Advance(0.1);
            QStringList visible;
            for (const CitySign *sign : Component::FindFirst<CityHerald>()->findChildren<CitySign *>())
                visible << sign->Words();
            const auto &notice = UINotification::Instance()->_notification;
            if (notice.IsVisible()) visible << notice->Description();
            std::erase_if(steps, [&](const auto &text) { return !visible.contains(text.first); });
            for (const QString &text : visible)
                if (++steps[text] == 10) seen << text;
        }
        return seen;
    };
    enum { BrokenLine, OtherApp, EndOfGame };
    int morning = 100;
    for (const double moment : {0.1, 1.5, 3.2, 4.3, 5.5, 8.0})
        for (const int interruption : {BrokenLine, OtherApp, EndOfGame}) {
            SCOPED_TRACE(testing::Message() << "interruption " << interruption << " after " << moment << " s");
            const std::string number = std::to_string(++morning), enemy = "Enemy" + number, alliance = "Elms" + number;
            server.Push("onRefreshLiberateTroopsTimer", {{"time_left", 900}, {"real_time", 900}, {"amount", morning}});
            time.Advance(1);
            Leave(4000);
            Attack(enemy.c_str());
            server.world.user["allianceId"] = morning;
            server.world.user["allianceName"] = alliance;
            server.world.user["allianceRank"] = 1;
            ComeBack();
            QStringList seen = look(moment);
            if (interruption == BrokenLine) {
                server.Drop(); // the game notices it later, and tells more meanwhile
            } else {
                const auto sleep = FrameLoop::OnNextFrame([this] { Leave(60); }); // only the clock runs on
                time.Advance(0.1);
                if (interruption == EndOfGame) GameManager::PlayerChanged(); // nothing stays in memory
                ComeBack();
            }
            seen += look(40);
            for (const std::string &news : {enemy + " attacked you", "Prisoners freed: " + number, alliance})
                EXPECT_TRUE(seen.join('\n').contains(QString::fromStdString(news)))
                    << news << " not in " << seen.join('\n').toStdString();
            Leave(60);
            ComeBack();
            EXPECT_THAT(look(10), testing::IsEmpty());
        }
}

TEST_F(CityHeraldTest, TellsItAgainIfACallHasInterruptedIt) {
    EnterGame();
    Leave(4000);
    LookAtMap(10);
    GameManager::OpenCityView();
    ASSERT_TRUE(PassUntil([] { return CityView::Instance()->findChild<CitySign *>() != nullptr; }));
    const auto call = FrameLoop::OnNextFrame([this] { Leave(60); }); // only the clock runs on
    time.Advance(0.1);
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
}

TEST_F(CityHeraldTest, LeavesTheCityWhereThePlayerHasGone) {
    EnterGame();
    Leave(4000);
    server.AnswerOnce("city.cityHandler.postInitGame", ""); // on a slow line, the news comes later
    ComeBack();
    CityView &city = *CityView::Instance();
    city.HighlightTile(43, false); // as a quest does
    time.Advance(1);
    const QPointF place = city.Corner();
    practice::AddResource(server, "4", 0);
    time.Advance(10);
    EXPECT_EQ(city.Corner(), place);
}

TEST_F(CityHeraldTest, TellsOfAFarmAtTheCitysEdgeWhichTheMenuCovers) {
    constexpr int tile = 43;
    server.world.player["buildings"].as_array().at(tile) = {{"type", int(BuildingsTypes::FARM)}, {"level", 3}};
    json::object &job = server.world.player["upgradeTimer"].as_object();
    job["tile_id"] = tile;
    job["type_id"] = int(BuildingsTypes::FARM);
    json::value &next = server.world.player["upgrade2Timer"] = server.world.player["upgradeTimer"];
    next.as_object()["time_left"] = 6000;
    next.as_object()["level"] = 5;
    EnterGame();
    Leave(4000);
    EXPECT_THAT(Return(), testing::ElementsAre("Farm Level 4"));
    Leave(4000);
    ComeBack();
    CityView::Instance()->CountAsTouched();
    CityView::Instance()->CenterOnTile(tile);
    EXPECT_THAT(Told(), testing::ElementsAre("Farm Level 5")) << "the player looks around";
}

TEST_F(CityHeraldTest, TellsItAfterAnAbsenceFromTheMail) {
    EnterGame();
    MessagingDoors::OpenMail();
    time.Advance(1);
    Leave(4000);
    server.Drop();
    EXPECT_THAT(Return(), testing::ElementsAre("House Level 4"));
}

TEST_F(CityHeraldTest, TellsOfAnAttackThatThePlayerHasNotReadOf) {
    EnterGame();
    practice::ScheduleWarActions(server);
    server.world.events["onRefreshTroops"] = {{"troops", json::object()}}; // nobody defends the city
    Leave(4000);
    for (int later = 0; later < 12; ++later) practice::DeliverReport(server, "staminaRefund", {}); // fill a page
    const QStringList told = Return();
    ASSERT_THAT(told, testing::SizeIs(2));
    EXPECT_TRUE(told[0].contains("attacked you")) << told[0].toStdString();
    EXPECT_TRUE(CityView::Instance()->CityTiles[CityPlots::castle]->_buildingAnimator->isOnFire);
    server.world.protectedUntil = 0;
    Leave(4000);
    for (json::value &thread : server.world.mail["threads"].as_array()) thread.as_object()["status"] = "read";
    practice::AddResource(server, "1", -1000); // both on another device
    EXPECT_THAT(Return(), testing::IsEmpty());
}

TEST_F(CityHeraldTest, ANoticeTellsOfAnAttackDuringAShortAbsence) {
    EnterGame();
    const auto notice = [this] {
        time.Advance(1);
        const auto &shown = UINotification::Instance()->_notification;
        return shown.IsVisible() ? shown->Description().toStdString() : "";
    };
    Attack("Radulf");
    EXPECT_EQ(notice(), "Radulf attacked you");
    time.Advance(5);
    Reachability::Current().Set(Reachability::Status::Offline);
    server.Drop();
    Attack("Hedda");
    time.Advance(60);
    Taps::OnFinger();
    Reachability::Current().Set(Reachability::Status::NetVerified);
    ASSERT_TRUE(PassUntil(RequestManager::HasSession));
    EXPECT_EQ(notice(), "Hedda attacked you");
    time.Advance(5);
    const auto look = [&](const std::function<void()> &meanwhile) {
        Leave(60);
        meanwhile();
        ComeBack();
    };
    look([] {});
    EXPECT_EQ(notice(), "") << "once for each";
    look([&] { Attack("Radulf"), Attack("Hedda"); });
    EXPECT_EQ(notice(), "Attacks on your city: 2");
    const char *login = "city.cityHandler.initGame";
    server.AnswerOnce(login, [&](Node body) {
        Attack("Ivar");
        return ToText(practice::Routes::Find(login)->answer(server, body));
    });
    look([] {});
    EXPECT_EQ(notice(), "Ivar attacked you");
    time.Advance(3);
    EXPECT_EQ(notice(), "") << "once, although the report came during the login";
    time.Advance(600);
    Attack("Radulf");
    time.Advance(600);
    EXPECT_EQ(notice(), "");
    Taps::OnFinger();
    EXPECT_TRUE(PassUntil([&] { return notice() == "Radulf attacked you"; }, 5)) << "nobody has seen it";
    time.Advance(600);
    Attack("Hedda");
    time.Advance(5);
    look([&] { Attack("Ivar"); });
    EXPECT_EQ(notice(), "Attacks on your city: 2");
    Taps::OnFinger();
    time.Advance(4);
    EXPECT_EQ(notice(), "") << "once, although nobody had seen the first one";
    server.Drop();
    Attack("Ymir");
    time.Advance(1);
    for (int later = 0; later < 20; ++later) practice::DeliverReport(server, "shieldDeactivated", {});
    server.AnswerAlways("city.messagesHandler.getThreads", [this, pages = 0](Node body) mutable -> std::string {
        if (++pages == 2) return server.Drop(), "";
        return ToText(practice::Routes::Find("city.messagesHandler.getThreads")->answer(server, body));
    });
    EXPECT_TRUE(PassUntil([&] { return notice() == "Ymir attacked you"; })) << "also if the line breaks meanwhile";
}

TEST_F(CityHeraldTest, ANoticeTellsOnceOfScoutsWhoHaveComeMeanwhile) {
    EnterGame();
    const auto isTold = [] {
        const auto &shown = UINotification::Instance()->_notification;
        return shown.IsVisible() && shown->Description() == "Hedda has scouted your city";
    };
    for (const double away : {600, 9000}) {
        Leave(away);
        practice::ReportScouted(server, {{"id", 9002}, {"name", "Hedda"}});
        ComeBack();
        time.Advance(0.1);
        Leave(60); // before the player has seen it
        ComeBack();
        EXPECT_TRUE(PassUntil(isTold)) << away;
        time.Advance(5);
        Leave(60);
        ComeBack();
        time.Advance(2);
        EXPECT_FALSE(isTold());
    }
}

TEST_F(CityHeraldTest, ANoticeTellsThatThePeaceShieldHasEndedMeanwhile) {
    EnterGame();
    const auto isTold = [] {
        const auto &shown = UINotification::Instance()->_notification;
        return shown.IsVisible() && shown->Title() == ScriptLocalization::ShieldDeactivatedReportTitle();
    };
    for (const double away : {2000, 9000}) {
        server.Push("onRefreshCastleState", {{"finishAt", practice::ServerTime(1000)}});
        time.Advance(59.8);
        Leave(away);
        GameManager::Instance()->OnApplicationPause(false);
        EXPECT_TRUE(PassUntil(isTold)) << away;
    }
}

TEST_F(CityHeraldTest, WarnsOnceOfAnArmyThatMarchesOnDuringLooksAtAnotherApp) {
    EnterGame();
    for (const auto &[army, isNew] : {std::pair(1, true), {1, false}, {2, true}}) {
        Leave(60);
        server.world.incomingMarches[army] = {
            {"id", army}, {"type", int(March::Type::Attack)}, {"endsAt", FrameLoop::Now() + 900}};
        ComeBack();
        time.Advance(1);
        EXPECT_EQ(UINotification::Instance()->_notification.IsVisible(), isNew) << army;
    }
}

TEST_F(CityHeraldTest, TellsOfTroopsLostWithAnAlly) {
    EnterGame();
    Leave(4000);
    const JsonPtr fight = ParseJson(R"({"targetType":"Player","winner":"attacker",
        "attacker":{"id":9002,"name":"Radulf"},
        "defender":{"id":4713,"name":"Cecily","members":[{"player":{"id":4711},"troopsKilled":{"1":{"1":300}}}]}})");
    practice::DeliverReport(server, "attack", fight->as_object());
    const QStringList told = Return();
    ASSERT_THAT(told, testing::SizeIs(2));
    EXPECT_EQ(told[0], "Radulf attacked Cecily");
    EXPECT_FALSE(CityView::Instance()->CityTiles[CityPlots::castle]->_buildingAnimator->isOnFire);
}

TEST_F(CityHeraldTest, TellsOfAnAttackAfterABreakOfTheLineButNotOfAReadOne) {
    EnterGame();
    practice::ScheduleWarActions(server);
    server.world.events["onRefreshTroops"] = {{"troops", json::object()}};
    Leave(4000);
    server.AnswerOnce("city.messagesHandler.getThreads", "");
    ComeBack();
    time.Advance(7);
    Reachability::Current().Set(Reachability::Status::Offline);
    server.Drop();
    time.Advance(150);
    Reachability::Current().Set(Reachability::Status::NetVerified);
    ASSERT_TRUE(PassUntil(RequestManager::HasSession));
    const auto sign = [] { return Component::FindFirst<CityHerald>()->findChild<CitySign *>(); };
    ASSERT_TRUE(PassUntil([&] { return sign() && sign()->Words().contains("attacked you"); }));
    EXPECT_FALSE(UINotification::Instance()->_notification.IsVisible()) << "only the sign tells of it";
    MessagingDoors::OpenMail(MailCategory::Reports, sign()->News()->report); // without a tap on the sign
    time.Advance(3);
    MessagingDoors::OpenMail(MailCategory::Alliance, 0);
    time.Advance(1);
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    EXPECT_FALSE(sign());
}

TEST_F(CityHeraldTest, TellsItAgainWhereThePlayerHasDraggedItOutOfSight) {
    EnterGame();
    Leave(4000);
    GameManager::Instance()->OnApplicationPause(false);
    CityView &city = *CityView::Instance();
    const auto sign = [&] { return city.findChild<CitySign *>() != nullptr; };
    ASSERT_TRUE(PassUntil(sign));
    city.CountAsTouched();
    city.CenterOnTile(43);
    time.Advance(5);
    EXPECT_FALSE(sign());
    city.CenterOnTile(15);
    time.Advance(1);
    EXPECT_TRUE(sign());
}

TEST_F(CityHeraldTest, TellsTheRestToThoseWhoHaveFollowedASign) {
    QQuickWindow window;
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    EnterGame();
    server.Push("onRefreshLiberateTroopsTimer", R"({"time_left":900,"real_time":900,"amount":30})");
    time.Advance(1);
    Leave(4000);
    GameManager::Instance()->OnApplicationPause(false);
    const auto sign = [] { return Component::FindFirst<CityHerald>()->findChild<CitySign *>(); };
    const auto tells = [&](const char *words) { return sign() && sign()->Words() == words; };
    ASSERT_TRUE(PassUntil([&] { return tells("House Level 4"); }));
    time.Advance(0.5);
    Fingers(window).Tap(sign()->mapToScene(sign()->boundingRect().center()));
    time.Advance(1);
    EXPECT_EQ(ScreenManager::Instance()->GetActiveWindows(), 1);
    ScreenManager::Instance()->HideAll();
    EXPECT_TRUE(PassUntil([&] { return tells("Prisoners freed: 30"); }, 5)) << "out of sight";
    Scenes::Stage()->setParentItem(nullptr);
}

TEST_F(CityHeraldTest, CelebratesABattleThatWasWonMeanwhile) {
    EnterGame();
    ASSERT_TRUE(practice::BeginBattleStage(server, "battle"));
    practice::BattleOf(server.world)["alliance"].as_object()["points"] = 1'000'000;
    time.Advance(1);
    Leave(4000);
    GameManager::Instance()->OnApplicationPause(false);
    EXPECT_TRUE(PassUntil([] { return Game::GameLoaded && UITriumph::IsAny(); }));
}

TEST_F(CityHeraldTest, CelebratesAPlayerWhoHasBecomeKingMeanwhileEvenOfASecondKingdom) {
    json::object titles{{"7", 1}};
    server.world.user["titles"] = server.world.player["titles"] = titles;
    EnterGame();
    for (const auto &[seconds, kingdom] : {std::pair(4000, "12"), {4000, "12"}, {60, "15"}, {60, "15"}}) {
        Leave(seconds);
        const bool isNews = titles.emplace(kingdom, 1).second;
        server.world.user["titles"] = server.world.player["titles"] = titles;
        GameManager::Instance()->OnApplicationPause(false);
        EXPECT_EQ(PassUntil([] { return Game::GameLoaded && UITriumph::IsAny(); }), isNews) << seconds;
        time.Advance(10);
    }
}

} // namespace
