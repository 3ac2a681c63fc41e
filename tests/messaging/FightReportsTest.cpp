#include "GameScene.h"
#include "localization/Format.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/reports/UIMailReportsView.h"
#include "messaging/reports/fights/UIMailReportBattle.h"
#include "messaging/reports/fights/UIMailReportMonster.h"
#include "messaging/reports/fights/UIMailReportScout.h"
#include "messaging/reports/fights/UIModalReportTroopBuffs.h"
#include "messaging/reports/fights/UIModalReportTroopDetails.h"
#include "platform/Scenes.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "research/Troop.h"
#include "research/troops/UIWindowHospital.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include <QQmlComponent>
#include <QQmlEngine>

namespace {

constexpr const char *ann = R"("id":4711,"name":"Ann","allianceAcronym":"OAK","location":{"x":6456,"y":468})";
constexpr const char *kim = R"("id":9001,"name":"Kim","location":{"x":6480,"y":488})";

struct FightReportsTest : GameScene {
    FightReportsTest() { EnterGame(); }

    template<class Report> std::shared_ptr<Report> Read(const char *type, const QString &details) {
        const JsonPtr payload = ParseJson(details.toStdString());
        if (!payload) throw std::invalid_argument("no JSON: " + details.toStdString());
        Game::CreateNewMailThread(json::value{{"threadId", ++last_},
                                              {"threadType", "Reports"},
                                              {"itemType", "Report"},
                                              {"type", type},
                                              {"updatedAt", practice::ServerTime()},
                                              {"details", *payload}});
        return std::dynamic_pointer_cast<Report>(Game::Mail.MailThreads.Get(last_));
    }
    static QString Battle(const QString &attacker, const QString &defender,
                          const QString &more = R"("targetType":"Player","winner":"attacker")") {
        return QString(R"({"battleAt":{"x":6480,"y":488},%3,"attacker":{%1},"defender":{%2}})")
            .arg(attacker, defender, more);
    }
    static QString With(const char *player, int sent, int killed, int imprisoned, int wounded) {
        const int id = player == ann ? 4711 : 9001;
        return QString(R"(%1,"initialTroopsAmount":%2,"troopsLostAmount":%3,"troopsKilledAmount":%3,
                          "troopsImprisonedAmount":%4,"troopsInjuredAmount":%5,"members":[{"player":{"id":%6}}])")
            .arg(player)
            .arg(sent)
            .arg(killed)
            .arg(imprisoned)
            .arg(wounded)
            .arg(id);
    }
    // Shows the report in the same way as the mail window.
    template<class View> View *Open(std::shared_ptr<MailThreadData> report) {
        if (!reports_) {
            QQmlComponent component(qmlEngine(Scenes::Stage()->childItems().front()),
                                    QUrl("qrc:/Client/Messaging/MailReports.qml"));
            reports_ = qobject_cast<UIMailReportsView *>(component.create());
            reports_->setParent(Scenes::Stage());
            reports_->setParentItem(Scenes::Stage());
            reports_->setSize({400, 700});
        }
        reports_->SetWindowContentType(std::move(report));
        time.Advance(0.5);
        return Component::FindFirst<View>();
    }
    template<class Screen> Screen *Shown() {
        time.Advance(1);
        return dynamic_cast<Screen *>(ScreenManager::Instance()->Current);
    }

  private:
    std::uint32_t last_ = 5000;
    UIMailReportsView *reports_ = nullptr;
};

QStringList ValuesOf(const std::vector<FightLosses::Figure> &figures) {
    QStringList values;
    for (const auto &figure : figures) values += figure.Value;
    return values;
}

QStringList Texts(const QQuickItem &item) {
    QStringList texts;
    for (const QQuickItem *child : item.childItems()) {
        const auto *label = dynamic_cast<const Label *>(child);
        if (label && child->isVisible() && !label->text().isEmpty()) texts += label->text();
        texts += Texts(*child);
    }
    return texts;
}

TEST_F(FightReportsTest, ABattleIsToldFromThePlayersSide) {
    const QString fight = R"("targetType":"Player","winner":"%1")";
    const QString won = With(ann, 100, 30, 10, 5), lost = With(kim, 80, 60, 20, 10);
    const struct {
        QString details;
        ReportBattleResult result;
        QString subtitle;
        QStringList attacker, defender; // power, troops, lost, killed, imprisoned, wounded, survived
    } cases[] = {
        {Battle(won, lost, fight.arg("attacker")),
         ReportBattleResult::Win,
         "You attacked Kim",
         {"0", "100", "30", "20", "10", "5", "65"},
         {"0", "80", "70", "60", "0", "10", "10"}}, // the enemy's prisoners are never shown
        {Battle(lost, won, fight.arg("attacker")),
         ReportBattleResult::Lose,
         "Kim attacked you",
         {"0", "80", "60", "60", "0", "10", "10"},
         {"0", "100", "35", "20", "10", "5", "65"}},
        {Battle(lost, won, fight.arg("none")),
         ReportBattleResult::Draw,
         "Kim attacked you",
         {"0", "80", "60", "60", "0", "10", "10"},
         {"0", "100", "35", "20", "10", "5", "65"}},
        {Battle(lost, ann, fight.arg("attacker")), // in a city without troops
         ReportBattleResult::Lose,
         "Kim attacked you",
         {"0", "80", "60", "60", "0", "10", "10"},
         {"0", "0", "0", "0", "0", "0", "0"}},
        {Battle(lost, QString(won).replace(R"("id":4711,"name":"Ann")", R"("id":4712,"name":"Bertram")"),
                fight.arg("attacker")), // in an ally's city that the player has reinforced
         ReportBattleResult::Lose,
         "Kim attacked &lt;OAK&gt; Bertram",
         {"0", "80", "60", "60", "0", "10", "10"},
         {"0", "100", "35", "20", "10", "5", "65"}},
        {Battle(QString(kim) + R"(,"powerLost":3000000000)", kim, fight.arg("defender")),
         ReportBattleResult::Lose,
         "You attacked Kim", // a player on neither side sees the attacker's view
         {"-3B", "0", "0", "0", "0", "0", "0"},
         {"0", "0", "0", "0", "0", "0", "0"}},
        {Battle(won, lost + R"(,"type":11)", R"("targetType":"Wonder","winner":"attacker")"),
         ReportBattleResult::Win,
         "&lt;OAK&gt; Ann attacked the Tower of Fire",
         {"0", "100", "30", "20", "10", "5", "65"},
         {"0", "80", "70", "60", "0", "10", "10"}},
    };
    for (const auto &one : cases) {
        SCOPED_TRACE(one.details.toStdString());
        const auto report = Read<ReportBattle>("attack", one.details);
        ASSERT_TRUE(report);
        EXPECT_EQ(report->IsWinner, one.result);
        EXPECT_EQ(report->GetSubtitle(), one.subtitle);
        EXPECT_TRUE(report->GetListTitle().startsWith("<font color")) << "won or lost at a glance";
        EXPECT_EQ(ValuesOf(report->Attacker.BattleData()), one.attacker);
        EXPECT_EQ(ValuesOf(report->Defender.BattleData()), one.defender);
    }
    EXPECT_THROW(Read<ReportBattle>("attack", R"({"attacker":{}})"), std::invalid_argument) << "half a battle is none";
}

TEST_F(FightReportsTest, WhoLostEverybodyLearnsNothingElse) {
    const auto report = Read<ReportBattle>("attack", Battle(With(ann, 50, 50, 12, 0), With(kim, 80, 0, 0, 0),
                                                            R"("targetType":"Player","winner":"defender")"));
    auto *view = Open<UIMailReportBattle>(report);
    ASSERT_TRUE(view);
    EXPECT_FALSE(view->_battleInfo->isVisible());
    EXPECT_TRUE(view->_componentDescription->_text->text().contains("<b>12</b>")) << "prisoners";
}

TEST_F(FightReportsTest, TheNextStepIsOfferedWhileThereAreTroopsToSave) {
    TroopsData troops;
    troops.AddTroop(1, 1, 30);
    Game::Army.m_UserInjuredTroops = Game::Army.UserImprisonedTroops = troops;
    const QString lost = Battle(With(kim, 900, 10, 0, 0), With(ann, 900, 500, 80, 300));
    const UIReportNextSteps *steps = Open<UIMailReportBattle>(Read<ReportBattle>("attack", lost))->_nextSteps;
    EXPECT_TRUE(steps->_freeButton->isVisible());
    ScreenManager::Instance()->OpenScreen("Window - Mail");
    time.Advance(1);
    Tap(steps->_healButton);
    const auto *hospital = Component::FindFirst<UIWindowHospital>();
    ASSERT_TRUE(hospital);
    Tap(hospital->_healButton);
    ASSERT_TRUE(ScreenManager::Instance()->Current);
    EXPECT_EQ(ScreenManager::Instance()->Current->objectName(), "Window - Mail") << "the prisoners come next";
    ScreenManager::Instance()->HideAll();
    time.Advance(1);

    Game::Army.m_UserInjuredTroops = {};
    GameManager::UpdateInjuredTroops();
    EXPECT_FALSE(steps->_healButton->isVisible()) << "they have been healed meanwhile";
    EXPECT_TRUE(steps->_freeButton->isVisible());

    // The battlefield of the alliances has a hospital of its own.
    const GridPosition place = Game::m_Kingdoms.GetGridPositionFromRealKingdom({20, 20}, 600);
    Game::Army.UserAvAInjuredTroops = troops;
    Open<UIMailReportBattle>(Read<ReportBattle>(
        "attack", QString(lost).replace("6480", QString::number(place.x)).replace("488", QString::number(place.y))));
    EXPECT_TRUE(steps->_healButton->isVisible());
    Game::Army.UserAvAInjuredTroops = {};
    Game::Army.m_UserInjuredTroops = troops;
    GameManager::UpdateInjuredTroops();
    EXPECT_FALSE(steps->_healButton->isVisible());
}

TEST_F(FightReportsTest, AnUnknownKingdomShowsNothingOfTheLastReport) {
    const QString battle = Battle(With(ann, 50, 5, 0, 0), With(kim, 80, 10, 0, 0));
    const auto open = [&](const QString &details) {
        const auto report = Read<ReportBattle>("attack", details);
        auto *view = Open<UIMailReportBattle>(report);
        GameManager::MarkThreadAsRead(report);
        time.Advance(10);
        return std::pair(view, report->IsRead);
    };
    const auto [view, isRead] = open(battle);
    ASSERT_TRUE(view);
    EXPECT_TRUE(isRead && view->_troopDetailsButton->isVisible());
    EXPECT_FALSE(open(QString(battle).replace("6480", "12000")).second);
    EXPECT_FALSE(view->_troopDetailsButton->isVisible());
    EXPECT_EQ(Texts(*view->_scrollArea), QStringList("There is no such kingdom."));
}

TEST_F(FightReportsTest, BonusesStandSideBySide) {
    const auto report = Read<ReportBattle>("rally", Battle(QString(ann) + R"(,"bonuses":{"13":0.53,"14":0.1,"60":0.3})",
                                                           QString(kim) + R"(,"bonuses":{"13":0.59,"14":0.1})"));
    ASSERT_TRUE(report);
    EXPECT_EQ(report->AppliedBonuses().size(), 24) << "two of them are for rallies";
    const auto values = [&](int type) {
        const auto [attacker, defender, suffix] = UIModalReportTroopBuffs::GetBonusValue(*report, type);
        return QString("%1 %2%3").arg(attacker).arg(defender).arg(suffix);
    };
    EXPECT_EQ(values(13), "53 59%");
    EXPECT_EQ(values(15), "0 0%");
    EXPECT_EQ(values(60), "30 0 sec");
    UIModalReportTroopBuffs::Open(report);
    auto *modal = Shown<UIModalReportTroopBuffs>();
    ASSERT_TRUE(modal);
    const QStringList texts = Texts(*modal->_scrollArea);
    EXPECT_TRUE(texts.contains("+53%") && texts.contains("+59%") && texts.contains("0%"));
}

TEST_F(FightReportsTest, TheDetailsBeginWithThePlayersOwnTroops) {
    const QString members = R"(,"members":[
        {"player":{"id":9002,"name":"Ida"},"troops":{"1":{"1":200}},"troopsKilled":{"1":{"1":100}},"troopsImprisoned":{"1":{"1":30}}},
        {"player":{"id":%1,"name":"Own"},"troops":{"1":{"1":300}},"troopsKilled":{"1":{"1":90}},"troopsImprisoned":{"1":{"1":20}}}])";
    UIModalReportTroopDetails::Open(
        Read<ReportBattle>("attack", Battle(kim + members.arg(9003), ann + members.arg(4711))));
    auto *modal = Shown<UIModalReportTroopDetails>();
    ASSERT_TRUE(modal);
    EXPECT_EQ(modal->_tabs->Current(), 1) << "the player defended";
    const auto read = [modal] {
        modal->_members->forceLayout(); // needed without a QQuickWindow
        return Texts(*modal->_members);
    };
    QStringList texts = read();
    EXPECT_THAT(texts, testing::Contains("70")) << "the prisoners are not dead";
    EXPECT_LT(texts.indexOf("<OAK> Own"), texts.indexOf("<OAK> Ida"));
    EXPECT_THAT(texts, testing::Not(testing::Contains("100"))) << "the others are folded";
    modal->_tabs->choose(0);
    texts = read();
    EXPECT_THAT(texts, testing::Contains("100")) << "of the enemy's prisoners nobody is told";
    // A city without troops, and a wonder's own ones, which have no name
    for (const char *none : {"", R"(,"members":[{"player":{"id":0},"troops":{"1":{"1":7}}}])"}) {
        modal->Set(Read<ReportBattle>("attack", Battle(kim + members.arg(9003), QString(ann) + none)));
        EXPECT_THAT(read(), testing::Contains("<OAK> Ann")) << none;
    }
}

TEST_F(FightReportsTest, ScoutReportsShowTheMostExactNumbers) {
    const QString
        place = R"("battleAt":{"x":6480,"y":488},"targetType":"Player")",
        own =
            R"({%1,"attacker":{"id":4711},"defender":{"name":"Kim","resources":{"1":5},"buildings":[{"type":1,"level":2}],"troops":%2}})";
    const struct {
        const char *troops;
        QStringList shown; // the heading, and the tiles' numbers
    } cases[] = {
        {R"({"count":{"total":70},"details":{"total":{"tiers":{"1":{"1":30},"2":{"3":40}}},"estimated":{"types":{"1":9}}}})",
         {"Troops", "70", "40", "30"}},
        {R"({"count":{"estimated":70},"details":{"estimated":{"types":{"1":30,"4":40,"9":1}}}})",
         {"Troops, roughly", "~ 70", "~ 30", "~ 40"}},
        {R"({"count":{"total":70},"details":{"names":{"2":0},"total":{"tiers":{"1":{"1":30}}}}})", {"Troops", "70"}},
    };
    for (const auto &[troops, shown] : cases) {
        SCOPED_TRACE(troops);
        auto *view = Open<UIMailReportScout>(Read<ReportScout>("scout", own.arg(place, troops)));
        ASSERT_TRUE(view);
        const QStringList texts = Texts(*view->_scrollArea);
        for (const QString &text : shown) EXPECT_THAT(texts, testing::Contains(text));
    }
    const auto powerOf = [](std::uint32_t tier, int type) { return GameManager::FindTroop(tier, type)->Power; };
    const QString power =
        Utils::FormatNumber(30 * powerOf(1, TroopTypes::INFANTRY) + 40 * powerOf(2, TroopTypes::CAVALRY));
    for (const auto &[troops, told] :
         {std::pair(cases[0].troops, power), std::pair(cases[1].troops, QString("~ 70"))}) {
        const auto report = Read<ReportScout>("scout", own.arg(place, troops));
        if (told == power) EXPECT_THAT(Texts(*Open<UIMailReportScout>(report)->_scrollArea), testing::Contains(power));
        report->ShowNotice();
        time.Advance(10); // until earlier notices have gone
        const QVariantList findings = UINotification::Instance()->_notification->RewardRows();
        ASSERT_FALSE(findings.isEmpty());
        EXPECT_EQ(findings.front().toMap()["text"], told) << "players compare several cities by it";
    }
    const QString hidden = own.arg(place + R"(,"antiscout":true)", cases[0].troops);
    auto *view = Open<UIMailReportScout>(Read<ReportScout>("scout", hidden));
    EXPECT_FALSE(view->_buildings->isVisible() || view->_componentResources->isVisible());
    EXPECT_EQ(view->_componentTroops->RowCount(), 0);
    EXPECT_TRUE(view->_componentDescription->isVisible());

    const QString left = own.arg(place, cases[0].troops).remove(R"("name":"Kim",)");
    EXPECT_TRUE(Read<ReportScout>("scout", left)->GetSubtitle().contains("X:336")) << "nobody is there any more";

    const QString empty = R"({"targetType":"Wonder","attacker":{"id":4711},"defender":{"type":11}})";
    EXPECT_FALSE(Read<ReportScout>("scout", empty)->GetDescription().endsWith(':')) << "nothing follows";
}

// Rallies against forts have their own report class; unknown forts count as guardians.
TEST_F(FightReportsTest, AFortsLootIsForTheVictors) {
    const QString rally = R"({"targetType":"Fort","winner":"%1","attacker":{"members":[
        {"player":{"id":4711,"name":"Ann"},"loot":{"items":[{"id":101}]}}]},"defender":{"type":%2,"level":3}})";
    const auto won = Read<ReportFort>("rally", rally.arg("attacker").arg(1)),
               lost = Read<ReportFort>("rally", rally.arg("none").arg(5));
    ASSERT_TRUE(won && lost);
    EXPECT_EQ(won->IsWinner, ReportBattleResult::Win);
    EXPECT_EQ(won->AttackerMembers.begin()->second.LootItems.front().Amount, 1u);
    EXPECT_EQ(lost->IsWinner, ReportBattleResult::Lose);
    EXPECT_EQ(lost->GetMonsterSprite(), "fort_icon_guardian");
}

TEST_F(FightReportsTest, AnUnknownMonsterLooksAsOnTheMap) {
    const auto report = Read<ReportMonsterAttack>("monsterAttack", R"({"monster":{"level":999,"type":1}})");
    ASSERT_TRUE(report);
    EXPECT_EQ(report->GetMonsterSprite(), "wraith_monster");
}

TEST_F(FightReportsTest, TheirPlacesStayWhereTheyWereWhenThePlayerMoves) {
    const auto placeIn = [this](const char *type, const QString &details) {
        const auto *view = Open<UIMailReportMonster>(Read<MailThreadReport>(type, details));
        return view->_coordinatesButton->text();
    };
    const QString fort = R"({"battleAt":{"x":6437,"y":508},"targetType":"Fort","winner":"attacker","attacker":{},
                             "defender":{"type":1,"level":3}})",
                  monster = R"({"location":{"x":293,"y":508},"monster":{"level":3,"type":%1}})",
                  home = "[S:112  X:293  Y:508]";
    Game::m_User->KingdomId = 13;
    EXPECT_EQ(placeIn("rally", fort), home);
    for (const int away : {512, Game::SuperKingdom.RealKingdomID}) {
        Game::m_User->KingdomId = away;
        EXPECT_EQ(placeIn("monsterAttack", monster.arg(1)), home);
        EXPECT_EQ(placeIn("monsterAttack", monster.arg(2)), "[S:999  X:293  Y:508]");
    }
}

} // namespace
