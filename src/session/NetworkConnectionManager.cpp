#include "session/NetworkConnectionManager.h"
#include "core/GameManager.h"
#include "core/MetricsManager.h"
#include "core/device/NTPTime.h"
#include "localization/ScriptLocalization.h"
#include "net/protocol/SecureChannel.h"
#include "session/GameController.h"
#include "session/PomeloManager.h"
#include "session/StartSceneManager.h"
#include "ui/controls/Taps.h"
#include "ui/framework/InputBlocker.h"
#include "ui/notices/Ask.h"

using Reachability::Status;

constexpr double usualPause = 5; // seconds over which the first logins after a breakdown are spread

static void LogGameState(const char *text) { MetricsManager::LogOnDevice("game_state", {{"state", text}}); }

void ConnectionProblem::Awake() {
    _reconnectButton->SetButtonActions([] { NetworkConnectionManager::Instance()->ReconnectAtOnce(); });
}

void NetworkConnectionManager::Awake() {
    if (!BecomeInstance()) return;
    WhileAlive(HasBeenServerKicked.Subscribe([this](bool isKicked) { HandleServerDisconnect(isKicked); }));
    network_ = Reachability::Current().Subscribe([this](Status status) {
        if (status != Status::Offline || GameState) OnNetworkStatusChange(status); // Offline is also the initial value
    });
    WhileAlive(GameManager::OnBlockedTooLong.Subscribe([this] { Reconnect(); }));
    WhileAlive(RequestManager::ConnectionMissing.Subscribe([this] {
        if (Taps::handled && pause_.IsWaiting()) ReconnectAtOnce();
    }));
    WhileAlive(GameManager::OnOutcomeUnknown.Subscribe([this] { StartRoutine(IAskForOutcome()); }));
    Reachability::VerifyAgain();
}

void NetworkConnectionManager::OnNetworkStatusChange(Status status) {
    MetricsManager::LogOnDevice("network_state_change", {{"status", Reachability::NameOf(status)}});
    switch (status) {
    case Status::PendingVerification:
        ChangeState(GameStates::WaitingForNetwork);
        break;
    case Status::NetVerified:
        ChangeState(GameStates::Init);
        break;
    case Status::Offline:
    case Status::Error:
    case Status::Mismatch:
        ChangeState(GameStates::NoInternet);
        break;
    }
}

// true on the sign-in and ban screens. A lost connection doesn't matter there: the next request opens a new one.
static bool IsAccountAskedFor() {
    const StartSceneManager &start = *StartSceneManager::Instance();
    return start.AccountOverlay.IsVisible() || start.userBanned.IsVisible();
}

void NetworkConnectionManager::ShowProblem() {
    const auto isExplained = [] {
        return IsAccountAskedFor() || StartSceneManager::Instance()->_maintenanceScreen.IsVisible();
    };
    _warningOverlay.SetVisible(GameState == GameStates::NoInternet
                               || (GameState == GameStates::NoHeartbeat && !isExplained()));
}

void NetworkConnectionManager::ChangeState(GameStates state) {
    if (GameState == state) return;
    GameState = state;
    ShowProblem();
    switch (state) {
    case GameStates::Init:
        LogGameState("Init enter");
        StartRoutine(NTPTime::GetOffset()); // needs the network
        // What has begun to connect before may wait for a long time, and in vain.
        if (GameManager::Instance() && (!ProtocolClient::Current || ProtocolClient::HasConnection()))
            TryToReconnect();
        else if (!isAsking_)
            PomeloManager::Instance()->InitGame();
        break;
    case GameStates::WaitingForNetwork:
        LogGameState("WaitingForNetwork enter");
        break;
    case GameStates::NoInternet:
        LogGameState("No internet enter");
        EndPause(); // the game logs in as soon as there is a network
        StopCheckServerHeartbeat();
        if (!StartSceneManager::Instance()->IsInMainScene) ShowConnectionErrorPopup();
        break;
    case GameStates::Connected:
        LogGameState("Connected enter");
        break;
    case GameStates::NoHeartbeat:
        LogGameState("No heartbeat enter");
        break;
    }
}

void NetworkConnectionManager::StartHeartbeatCheck() {
    heartbeatCheck_ = FrameLoop::Ticker(1, [this] {
        const bool hasMoved = SecureChannel::HasLeftNetwork(), present = !hasMoved && ProtocolClient::IsResponding();
        ChangeState(present ? GameStates::Connected : GameStates::NoHeartbeat);
        LoginPauses &pauses = PomeloManager::Instance()->pauses;
        if (present) {
            if (pause_.IsWaiting()) pauses.OnRecovery();
            pause_.Cancel();
            reconnect_.Stop();
        } else if (hasMoved) {
            ReconnectAtOnce();
        } else if (!pause_.IsWaiting() && HasInternetConnection()) {
            const double pause = pauses.Next(0, usualPause);
            ShowPause(pause);
            pause_ = FrameLoop::After(pause, [this] { TryToReconnect(); });
        }
    });
}

void NetworkConnectionManager::StopCheckServerHeartbeat() {
    heartbeatCheck_.Stop();
    pause_.Cancel();
}

void NetworkConnectionManager::TryToReconnect() {
    if (!HasInternetConnection()) return;
    StopCheckServerHeartbeat();
    PomeloManager::Instance()->SkipPause();
    reconnect_ = FrameLoop::Ticker(20, [this] { Reconnect(); });
}

void NetworkConnectionManager::ShowPause(double pause) {
    if (!GameManager::Instance()) return; // the loading screen tells it
    ChangeState(GameStates::NoHeartbeat);
    ShowProblem(); // it may have been hidden meanwhile
    _warningOverlay->_reconnectButton->setVisible(pause > usualPause);
}

void NetworkConnectionManager::EndPause() {
    if (auto *overlay = _warningOverlay.IfCreated()) overlay->_reconnectButton->setVisible(false);
}

void NetworkConnectionManager::ReconnectAtOnce() {
    EndPause();
    pause_ = FrameLoop::After(PomeloManager::Instance()->pauses.AtOnce(), [this] { TryToReconnect(); });
}

// Slow servers may still answer, and a login would slow them down further.
Routine<> NetworkConnectionManager::IAskForOutcome() {
    const double told = FrameLoop::Now();
    co_await Seconds(LoginPauses::Between(70, 100));
    // Later commands have more time. After a pause, the game logs in anyway.
    if (RequestManager::IsOutcomeUnknown(told) && !pause_.IsWaiting()) TryToReconnect();
}

void NetworkConnectionManager::Reconnect() {
    // A login in progress monitors its own connection and retries by itself; a second one would only cancel it. Behind
    // the intro, it waits for the player.
    PomeloManager *session = PomeloManager::Instance();
    const bool isLoggingIn = session->IsLoggingIn() && !StartSceneManager::Instance()->IsIntroPlaying;
    if (isLoggingIn || isAsking_ || IsAccountAskedFor() || !HasInternetConnection()) return;
    if (const GameController *game = GameManager::Instance()) {
        if (game->IsPaused()) return; // OnApplicationPause handles the return
        LogGameState("No more heartbeat. Try to reconnect");
        GameManager::InitGame();
    } else {
        LogGameState("No more heartbeat. Try to reconnect from Loading scene");
        reconnect_.Stop(); // it retries by itself, and waits behind the intro
        session->InitGame();
    }
}

void NetworkConnectionManager::HandleServerDisconnect(bool isKicked) {
    StopCheckServerHeartbeat();
    if (!isKicked) return;
    AskToReconnect();
    HasBeenServerKicked.Set(false);
}

void NetworkConnectionManager::AskToReconnect() {
    StartSceneManager::Instance()->ShowWaiting(false);
    if (std::exchange(isAsking_, true)) return;
    const QString advice = SecureChannel::isDateDoubtful ? "\n\n" + ScriptLocalization::CheckDateOfDevice() : QString();
    NativeDialog::Show({ScriptLocalization::LostConnection(), ScriptLocalization::ReconnectPopupMessage() + advice,
                        ScriptLocalization::Reconnect(), [this] {
                            isAsking_ = false;
                            StartSceneManager::Instance()->ShowWaiting(true);
                            // The player may have a new session already, after a return to the game or a sign-in.
                            if (ProtocolClient::IsResponding()) return;
                            const StartSceneManager &start = *StartSceneManager::Instance();
                            const auto *signIn = start.AccountOverlay.IfCreated();
                            if ((signIn && signIn->IsBusy()) || start.userBanned.IsVisible())
                                GameManager::InitGame(); // no login starts by itself behind these screens
                            else
                                TryToReconnect();
                        }});
}

void NetworkConnectionManager::ShowConnectionErrorPopup() {
    network_.End(); // ignores status changes while the dialog is open
    NativeDialog::Show({ScriptLocalization::NoInternetConnectionTitle(),
                        ScriptLocalization::NoInternetConnectionDescription(), ScriptLocalization::TryAgain(), [this] {
                            network_ = Reachability::Current().Subscribe(
                                [this](Status status) { OnNetworkStatusChange(status); });
                            Reachability::VerifyAgain();
                        }});
}
