// A login sends again what a session has learned bit by bit, so after some play and a new login, all windows must look
// the same as before. A difference is a fault: a push that changes the state without an event, a reply that is kept in
// one place only, or a record that the login leaves out.
#include "GameScene.h"
#include "WindowTexts.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceState.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "marches/OwnMarches.h"
#include "overlay/MainUIView.h"
#include "platform/PurchasingService.h"
#include "platform/Scenes.h"
#include "practice/Belongings.h"
#include "practice/Rallies.h"
#include "research/tavern/TavernState.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/widgets/TabsControl.h"
#include <QRegularExpression>
#include <random>

namespace {

struct ReloginTest : GameScene, testing::WithParamInterface<unsigned> {
    using Texts = std::map<QString, QStringList>; // by window

    int Any(std::size_t count) { return static_cast<int>(random() % count); }

    void LogIn() {
        GameManager::InitGame();
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        time.Advance(5);
    }

    // The first sessions do one thing that random play rarely does, and log in again before its traces are outdated.
    enum : unsigned { RallyCalledOff = 2, AllianceLeft, FirstRandom };
    void CallOffARally() {
        practice::StartAllysRally(server);
        time.Advance(1);
        ASSERT_FALSE(Game::Marches.OffensiveRallies.empty());
        practice::EndRallies(server, 0);
        time.Advance(1);
    }
    void LeaveTheAlliance() {
        GameManager::LeaveAlliance();
        time.Advance(1);
        ASSERT_FALSE(Game::m_User->IsInAlliance());
    }

    void Play(int taps) {
        for (; taps > 0; --taps) {
            if (const int dice = Any(10); dice == 0)
                screens.OpenScreen(windows[static_cast<std::size_t>(Any(windows.size()))]);
            else if (dice == 1)
                OpenBuilding(static_cast<std::size_t>(Any(Game::City.m_Buildings.size())));
            else if (dice == 2)
                screens.GoBack();
            else if (auto buttons = AllIn<Button>(*(screens.Current ? screens.Current : Scenes::Stage()));
                     !buttons.empty())
                if (Button *button = buttons[static_cast<std::size_t>(Any(buttons.size()))]; button->isEnabled())
                    button->Click();
            time.Advance(Any(20) ? 0.4 : 30);
            if (Any(200) == 0) { // a night; only a login announces the next day's gift
                PassHours(12 * 3600);
                LogIn();
            }
        }
        StartSceneManager::Instance()->AccountOverlay.SetVisible(false);
        MainUIView::Instance()->_chatPreview->setVisible(false); // others keep chatting
        GameManager::OpenCityView();
        for (const char *resource : {"1", "2", "3", "4", "5"}) practice::AddResource(server, resource, 1000);
        for (const auto &chest : Game::TavernState.Chests)
            if (const double wait = chest ? ToSeconds(chest->AvailableDate - Game::ServerNow()) : 0; wait < 3600)
                PassHours(std::max(wait, 0.0)); // or it would become free between the two looks
        const auto &chances = Game::OwnAlliance.AllianceResearchDonated.DonateChances;
        PassHours(ToSeconds(chances.NextAt() - Game::ServerNow()) + 5); // the next one takes half an hour
        // Finishes jobs that would end between the two looks.
        for (int round = 0; round < 20; ++round) {
            std::vector<std::string> ending;
            for (const auto &[name, job] : server.jobs)
                if (job.TimeLeft() < 3600) ending.push_back(name);
            for (const std::string &name : ending) server.FinishJob(name);
            time.Advance(1);
        }
    }

    static void OpenBuilding(std::size_t tile) {
        if (Game::City.m_Buildings[tile]) CityDoors::OpenBuilding(static_cast<int>(tile));
    }

    // All visible texts except those that change by themselves: times, growing amounts (in the thousands) and the web
    // shop's half-hour token.
    QStringList Read(QQuickItem &root) {
        static const QRegularExpression runsOn(R"(\d:\d\d|\d ?[dhms]\b|\d[,/]\d|\d\.\dk|^practice-)");
        time.Advance(0.3);
        QStringList texts = TextsIn(root);
        texts.removeIf([](const QString &text) { return text.contains(runsOn); });
        return texts;
    }

    Texts Look() {
        Texts seen;
        const auto look = [&](const QString &name) {
            time.Advance(0.4);
            const QPointer window = screens.Current;
            if (!window) return;
            const auto tabs = AllIn<TabsControl>(*window);
            for (int tab = 0; tab < (tabs.empty() ? 1 : tabs[0]->tabs().size()) && screens.Current == window; ++tab) {
                if (!tabs.empty()) tabs[0]->choose(tab);
                seen[name + " " + QString::number(tab)] = Read(*window);
            }
            screens.HideAll();
            time.Advance(0.4);
        };
        screens.HideAll();
        time.Advance(1);
        seen["overlay"] = Read(*MainUIView::Instance());
        for (const QString &name : windows) {
            screens.OpenScreen(name);
            look(name);
        }
        for (std::size_t tile = 0; tile < Game::City.m_Buildings.size(); ++tile) {
            OpenBuilding(tile);
            look("building " + QString::number(tile));
        }
        return seen;
    }

    // SEED in the environment makes it play differently.
    std::mt19937 random{GetParam() + static_cast<unsigned>(qEnvironmentVariableIntValue("SEED"))};
    const Subscription counter =
        PracticeStore::ConfirmationRequested.Subscribe([this](const auto &, const auto &answer) {
            FrameLoop::Post([answer, isPaid = Any(2) == 1] { answer(isPaid); });
        });
    ScreenManager &screens = (EnterGame(), *ScreenManager::Instance());
    const std::vector<QString> windows{"Window - Alliance",
                                       "Window - Alliance Research",
                                       "Window - Boosters",
                                       "Window - Event Calendar",
                                       "Window - Mail",
                                       "Window - Missions",
                                       "Window - Player Profile",
                                       "Window - Store",
                                       "Events",
                                       "Inventory",
                                       "VIP"};
};

TEST_P(ReloginTest, ShowsWhatWasShownBefore) {
    Play(GetParam() < FirstRandom ? 0 : 400);
    if (GetParam() == RallyCalledOff) CallOffARally();
    if (GetParam() == AllianceLeft) LeaveTheAlliance();
    Look(); // badges for new things disappear once they are seen
    const Texts before = Look();
    LogIn();
    const Texts now = Look();
    ASSERT_EQ(now.size(), before.size());
    for (const auto &[window, texts] : now) {
        EXPECT_EQ(Without(texts, before.at(window)), QStringList()) << "new in " << window.toStdString();
        EXPECT_EQ(Without(before.at(window), texts), QStringList()) << "gone from " << window.toStdString();
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, ReloginTest, testing::Range(2U, 7U));

} // namespace
