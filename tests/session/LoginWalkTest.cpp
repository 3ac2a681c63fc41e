// A login can break at any point while the player does anything. Once everything works again and the player has
// answered the game's questions, the game must run.
#include "GameScene.h"
#include "account/AccountManager.h"
#include "account/signin/UIAccountOverlay.h"
#include "net/RequestManager.h"
#include "platform/DeepLink.h"
#include "platform/Device.h"
#include "session/NetworkConnectionManager.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include <QGuiApplication>
#include <random>

namespace {

using Reachability::Status;
const char gate[] = "gate.gateHandler.queryEntry", entry[] = "connector.entryHandler.entry";

struct LoginWalkTest : GameScene, testing::WithParamInterface<unsigned> {
    std::deque<NativeDialog::Message> questions;
    Subscription listening =
        NativeDialog::Requested.Subscribe([this](const auto &message) { questions.push_back(message); });

    // The player's actions.
    void Answer() {
        if (questions.empty()) return;
        const NativeDialog::Message question = questions.front();
        questions.pop_front();
        if (question.onClosed) question.onClosed();
    }
    UIAccountOverlay *Form() {
        UIAccountOverlay *form = StartSceneManager::Instance()->AccountOverlay.IfCreated();
        return form && form->isVisible() && !form->IsBusy() ? form : nullptr;
    }
    void OpenForm() {
        if (IsPlaying()) UIAccountOverlay::Open(UIAccountOverlay::View::SignIn, true);
    }
    void SignIn() {
        UIAccountOverlay *form = Form();
        if (!form) return;
        form->signIn->email->setText("mika@example.com");
        form->signIn->password->setText("practice");
        form->signIn->_loginButton->Click();
    }
    void LeaveForm() {
        if (UIAccountOverlay *form = Form(); form && form->_backButton->isVisible()) form->_backButton->Click();
    }
    void StartNewCity() {
        if (UIAccountOverlay *form = Form()) form->signIn->_newAccountButton->Click();
    }
    void LookElsewhere() {
        emit qGuiApp->applicationStateChanged(Qt::ApplicationSuspended);
        emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
        time.Advance(10);
    }

    bool IsPlaying() {
        const StartSceneManager &start = *StartSceneManager::Instance();
        const bool isCovered = start._splashScreen->isVisible() || start._maintenanceScreen.IsVisible()
                               || start.AccountOverlay.IsVisible() || start.userBanned.IsVisible()
                               || Component::FindFirst<InputBlocker>()
                               || NetworkConnectionManager::Instance()->IsConnectionProblemOverlayVisible();
        return RequestManager::HasSession() && !isCovered;
    }

    void Refuse(const char *route, int code) {
        server.AnswerOnce(route, R"({"msg":{},"code":)" + std::to_string(code) + "}");
    }
    const std::vector<std::pair<std::string, std::function<void()>>> steps{
        {"the connection breaks", [this] { server.Drop(); }},
        {"a kick", [this] { server.Kick(); }},
        {"the gate closes, or opens", [this] { server.gate.refuses ^= true; }},
        {"the connector closes, or opens", [this] { server.connector.refuses ^= true; }},
        {"the connector falls silent, or speaks", [this] { server.connector.silent ^= true; }},
        {"no network", [] { Reachability::Current().Set(Status::Offline); }},
        {"a network", [] { Reachability::Current().Set(Status::NetVerified); }},
        {"busy servers", [this] { Refuse(gate, 2001); }},
        {"maintenance", [this] { Refuse(gate, 2002); }},
        {"a failed login", [this] { Refuse(entry, 500); }},
        {"a refused token", [this] { Refuse(entry, 1002); }},
        {"an unknown account", [this] { Refuse(entry, 1003); }},
        {"a signed-out account", [this] { Refuse(entry, 1004); }},
        {"a ban", [this] { Refuse(entry, 1005); }},
        {"no data", [this] { server.AnswerOnce("city.cityHandler.initGame", ""); }},
        {"an answer", [this] { Answer(); }},
        {"the sign-in", [this] { OpenForm(); }},
        {"signing in", [this] { SignIn(); }},
        {"back from the sign-in", [this] { LeaveForm(); }},
        {"a new city", [this] { StartNewCity(); }},
        {"a look at another app", [this] { LookElsewhere(); }},
        {"sleep", [] { emit qGuiApp->applicationStateChanged(Qt::ApplicationSuspended); }},
        {"waking up", [] { emit qGuiApp->applicationStateChanged(Qt::ApplicationActive); }},
        {"a link", [] { DeepLink::Activated("game://store?Subscriptions"); }},
        {"a letter",
         [] {
             if (Game::GameLoaded) ScreenManager::Instance()->OpenScreen("Modal - Compose Mail");
         }},
        {"the back key", [] { BackKey::Press(); }},
        {"a log-out",
         [] {
             if (Game::GameLoaded) StartRoutine(AccountManager::LogOutOfAccount());
         }},
    };
};

TEST_P(LoginWalkTest, EverybodyIsInTheGameAtItsEnd) {
    std::mt19937 random(GetParam());
    std::string trail;
    Reachability::Current().Set(Status::NetVerified);
    Begin();
    for (int i = 0; i < 15; ++i) {
        constexpr double waits[] = {0.1, 1, 5, 20, 130};
        const auto &[name, happen] = steps[random() % steps.size()];
        const double wait = waits[random() % std::size(waits)];
        trail += name + ", " + std::to_string(static_cast<int>(wait)) + " s; ";
        happen();
        time.Advance(wait);
        QCoreApplication::processEvents();
    }
    server.gate.refuses = server.connector.refuses = server.connector.silent = false;
    Reachability::Current().Set(Status::NetVerified);
    emit qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    EXPECT_TRUE(PassUntil(
        [this] {
            Answer();
            SignIn();
            if (StartSceneManager::Instance()->userBanned.IsVisible()) BackKey::Press(); // the ban has been lifted
            return IsPlaying();
        },
        600)) // several maintenances may wait, a minute each
        << trail;
}

INSTANTIATE_TEST_SUITE_P(Seeds, LoginWalkTest, testing::Range(1U, 17U));

} // namespace
