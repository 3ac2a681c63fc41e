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
#include "ui/notices/UINotification.h"
#include <QGuiApplication>

constexpr double usualPause = 6; // seconds; in longer ones, players may reconnect at once
constexpr double patience = 120; // seconds without success until the player is asked

// What the game does when something happens in one of the given states. In any other, it does nothing.
void NetworkConnectionManager::Tell(Fact fact) {
    using enum Fact;
    using enum GameStates;
    using Self = NetworkConnectionManager;
    static const std::vector always{Init,        WaitingForNetwork, NoInternet, Connected,
                                    NoHeartbeat, SigningIn,         Asked,      Away};
    // clang-format off
    static const struct { std::vector<Fact> happened; std::vector<GameStates> states; void (Self::*reaction)(); }
    table[] = {
        // In a tunnel, if the device notices it, and on the way from one network to another
        {{NetworkLost}, {WaitingForNetwork, NoInternet, Init, Connected, NoHeartbeat},          &Self::WaitForNetwork},
        {{NetworkFound},                    {WaitingForNetwork, NoInternet},                    &Self::LogInAtOnce},
        {{NetworkChanged},                  {Init, Connected, NoHeartbeat},                     &Self::LogInAtOnce},
        // In a tunnel, if nobody notices it, or the servers are in trouble
        {{ServersSilent, ConnectionLost},   {Connected},                                        &Self::LogInLater},
        {{ServersRespond},                  {NoHeartbeat},                                      &Self::GoOn},
        {{PauseOver},                       {WaitingForNetwork, NoInternet, NoHeartbeat, Asked}, &Self::LogIn},
        {{PauseOver, NetworkFound, Answered}, {SigningIn},                                      &Self::GoOn},
        {{Kicked},                          always,                                             &Self::AskPlayer},
        // During a login
        {{LoginBegun},                      always,                                             &Self::BeginLogin},
        {{ServersSilent, LoginBroken},      {Init},                                             &Self::TryAgain},
        {{ServersBusy},                     {Init},                                             &Self::WaitForServer},
        {{Maintenance},                     {Init},                                             &Self::WaitWhileClosed},
        {{GameOutdated},                    {Init},                                             &Self::WaitForUpdate},
        {{PauseOver},                       {Init},                                             &Self::TryNow},
        {{LoginUseless},                    {Init},                                             &Self::AskPlayer},
        {{LoginOver},                       {Init},                                             &Self::GoOn},
        {{DataRequested},                   {Connected},                                        &Self::BeginLoading},
        // The player does something, or the network is back, so that there is no need to wait
        {{Tapped, Returned, Answered, NetworkFound}, {Init, NoHeartbeat},                       &Self::SkipPause},
        {{Answered},                        {Asked},                                            &Self::LogInAtOnce},
        {{GlancedAway}, {WaitingForNetwork, NoInternet, Connected, NoHeartbeat, SigningIn},     &Self::Rest},
        {{Left},                            always,                                             &Self::Leave},
        {{Returned},                        {Away, Connected},                                  &Self::Resume},
        // The game no longer shows what is true
        {{OutcomeUnknown},                  {NoInternet, Connected, NoHeartbeat, SigningIn, Away}, &Self::HangUp},
        {{DataOutdated},                    {Connected},                                        &Self::LogInAtOnce},
    };
    // clang-format on
    const GameStates state = State();
    for (const auto &[happened, states, reaction] : table)
        if (std::ranges::count(happened, fact) && std::ranges::count(states, state)) return (this->*reaction)();
}

NetworkConnectionManager::GameStates NetworkConnectionManager::State() const {
    using enum GameStates;
    const StartSceneManager &start = *StartSceneManager::Instance();
    const auto &form = start.AccountOverlay;
    switch (state_) {
    case Connected:
    case NoHeartbeat:
        return form.IsVisible() || start.userBanned.IsVisible() ? SigningIn : state_;
    case NoInternet:
    case Asked:
        return form.IsVisible() && !form->IsBusy() ? SigningIn : state_; // a busy one waits for a login
    default:
        return state_;
    }
}

void NetworkConnectionManager::Awake() {
    if (!BecomeInstance()) return;
    Reachability::VerifyAgain();
    WhileAlive(Reachability::Current().Subscribe([this](Reachability::Status s) { OnNetworkStatusChange(s); }));
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
        // From the background, GameController tells it, once it has closed what must not stay open.
        if (state == Qt::ApplicationActive && state_ != GameStates::Away) Tell(Fact::Returned);
    });
    WhileAlive(GameManager::OnBlockedTooLong.Subscribe([this] { Tell(Fact::DataOutdated); }));
    WhileAlive(RequestManager::OutcomeIsUnknown.Subscribe([this] { Tell(Fact::OutcomeUnknown); }));
    WhileAlive(RequestManager::ConnectionMissing.Subscribe([this] {
        if (Taps::handled) Tell(Fact::Tapped);
    }));
    watch_ = FrameLoop::Ticker(1, [this] {
        const DateTime start = Device::StartTime(), before = std::exchange(deviceStart_, start);
        if (std::chrono::abs(start - before) > std::chrono::minutes(1)) StartRoutine(NTPTime::GetOffset());
        Tell(SecureChannel::HasLeftNetwork()   ? Fact::NetworkChanged
             : ProtocolClient::IsResponding()  ? Fact::ServersRespond
             : ProtocolClient::HasConnection() ? Fact::ServersSilent
                                               : Fact::ConnectionLost);
    });
}

void ConnectionProblem::Awake() {
    _reconnectButton->SetButtonActions([] { NetworkConnectionManager::Instance()->Tell(Fact::Tapped); });
}

static void LogGameState(const char *text) { MetricsManager::LogOnDevice("game_state", {{"state", text}}); }

void NetworkConnectionManager::Enter(GameStates state) {
    constexpr const char *names[] = {
        "Init enter",         "WaitingForNetwork enter", "No internet enter", "Connected enter",
        "No heartbeat enter", "SigningIn enter",         "Asked enter",       "Away enter"};
    if (std::exchange(state_, state) != state) LogGameState(names[static_cast<int>(state)]);
}

void NetworkConnectionManager::ShowProblem(bool isShown, bool offersLogin) {
    _warningOverlay.SetVisible(isShown && !StartSceneManager::Instance()->_maintenanceScreen.IsVisible());
    if (const auto *overlay = _warningOverlay.IfCreated()) overlay->_reconnectButton->setVisible(offersLogin);
    if (auto *notices = UINotification::Instance()) notices->setY(_warningOverlay.IsVisible() ? 52 : 0); // below it
}

// ---- The network

void NetworkConnectionManager::OnNetworkStatusChange(Reachability::Status status) {
    using Reachability::Status;
    MetricsManager::LogOnDevice("network_state_change", {{"status", Reachability::NameOf(status)}});
    if (status == Status::NetVerified) StartRoutine(NTPTime::GetOffset());
    if (status != Status::PendingVerification)
        Tell(status == Status::NetVerified ? Fact::NetworkFound : Fact::NetworkLost);
}

void NetworkConnectionManager::WaitForNetwork() {
    pause_.Cancel();
    if (state_ == GameStates::Init) PomeloManager::Instance()->EndLogin();
    Enter(GameStates::NoInternet);
    ShowProblem(true);
    if (StartSceneManager::Instance()->IsInMainScene) return;
    Enter(GameStates::Asked);
    NativeDialog::Show({ScriptLocalization::NoInternetConnectionTitle(),
                        ScriptLocalization::NoInternetConnectionDescription(), ScriptLocalization::TryAgain(), [this] {
                            if (state_ == GameStates::Asked) Enter(GameStates::WaitingForNetwork);
                            Reachability::VerifyAgain();
                        }});
}

// ---- The next login

void NetworkConnectionManager::Pause(double seconds) {
    // Silent servers may still respond, but what remains of an attempt to log in must not disturb the pause.
    if (state_ == GameStates::Init) PomeloManager::Instance()->EndLogin();
    pause_ = FrameLoop::After(seconds, [this] { Tell(Fact::PauseOver); });
    // The loading screen already says that the game is connecting.
    const bool isTold = StartSceneManager::Instance()->_splashScreen->isVisible();
    if (seconds > 0 && !isTold) ShowProblem(true, seconds > usualPause);
}

void NetworkConnectionManager::LogInLater() {
    Enter(GameStates::NoHeartbeat);
    Pause(pauses.Next(0, 5));
}

void NetworkConnectionManager::SkipPause() {
    if (pause_.IsWaiting()) LogInAtOnce();
}

// Or a moment later, if the last login has only just begun. The caller ends first, since a new session removes the data
// that it may be using.
void NetworkConnectionManager::LogInAtOnce() {
    EndSession();
    RenewPatience();
    if (state_ == GameStates::Connected) Enter(GameStates::NoHeartbeat);
    Pause(pauses.AtOnce());
    ShowProblem(_warningOverlay.IsVisible()); // "Reconnect" wouldn't be quicker
}

void NetworkConnectionManager::LogIn() {
    // A login that was interrupted has already removed the last session's data.
    if (GameManager::Instance() && !GameManager::isInitialising) {
        LogGameState("No more heartbeat. Try to reconnect");
        GameManager::InitGame();
    } else {
        LogGameState("No more heartbeat. Try to reconnect from Loading scene");
        PomeloManager::Instance()->InitGame();
    }
}

// ---- During a login

void NetworkConnectionManager::BeginLogin() {
    BeginLoading();
    TryNow();
}

void NetworkConnectionManager::BeginLoading() {
    RenewPatience();
    Enter(GameStates::Init);
}

void NetworkConnectionManager::RenewPatience() {
    attempts_ = 0;
    patienceEnds_ = FrameLoop::Now() + patience;
}

void NetworkConnectionManager::TryNow() {
    pause_.Cancel();
    ShowProblem(_warningOverlay.IsVisible()); // without its button
    EndSession();                             // the old connection's silence would count as the new one's
    PomeloManager::Instance()->GetGateData();
}

void NetworkConnectionManager::TryAgain() {
    constexpr int most = 20;
    if (Reachability::Current() != Reachability::Status::NetVerified) return WaitForNetwork();
    if (attempts_ > 3) PomeloManager::LeaveTestServer();
    const double pause = pauses.Next(3, usualPause);
    if (SecureChannel::isDateDoubtful || attempts_ >= most || Patience() <= pause) return AskPlayer();
    ++attempts_;
    StartSceneManager::Instance()->SetProgressBarText(ScriptLocalization::ConnectingToServer());
    Pause(pause);
}

void NetworkConnectionManager::WaitForServer() {
    constexpr int most = 10;
    constexpr double tooLong = 15; // seconds to look at a loading screen
    StartSceneManager &start = *StartSceneManager::Instance();
    const double pause = pauses.Next(2, 4);
    if (attempts_ < most && pause < tooLong && !start._maintenanceScreen.IsVisible()) {
        ++attempts_;
        return Pause(pause);
    }
    start.ShowMaintenanceScreen();
    PauseForLong(pause);
}

void NetworkConnectionManager::WaitWhileClosed() {
    StartSceneManager::Instance()->ShowMaintenanceScreen();
    PauseForLong();
}

void NetworkConnectionManager::WaitForUpdate() {
    StartSceneManager::Instance()->GoUpdateAppNativePopup();
    PauseForLong();
}

// The player has been told why.
void NetworkConnectionManager::PauseForLong(double atLeast) {
    const double seconds = std::max(atLeast, pauses.Next(45, 90));
    Pause(seconds);
    ShowProblem(false);
    patienceEnds_ = FrameLoop::Now() + seconds + patience;
}

void NetworkConnectionManager::AskPlayer() {
    StartSceneManager &start = *StartSceneManager::Instance();
    pause_.Cancel();
    EndSession();
    Enter(GameStates::Asked);
    start.ShowWaiting(false);
    if (std::exchange(isQuestionOpen_, true)) return;
    const QString advice = SecureChannel::isDateDoubtful ? "\n\n" + ScriptLocalization::CheckDateOfDevice() : QString();
    NativeDialog::Show({ScriptLocalization::LostConnection(), ScriptLocalization::ReconnectPopupMessage() + advice,
                        ScriptLocalization::Reconnect(), [this, &start] {
                            isQuestionOpen_ = false;
                            start.ShowWaiting(true);
                            Tell(Fact::Answered); // the player may have a new session already
                        }});
}

// ---- The session

void NetworkConnectionManager::GoOn() {
    if (state_ == GameStates::Init) pauses.OnLetIn();
    if (pause_.IsWaiting()) pauses.OnRecovery();
    pause_.Cancel();
    Enter(GameStates::Connected);
    ShowProblem(false);
}

// watch_ then tells ConnectionLost.
void NetworkConnectionManager::HangUp() { PomeloManager::Instance()->Disconnect(); }

void NetworkConnectionManager::Rest() {
    pause_.Cancel();
    Enter(GameStates::Away);
    ShowProblem(false);
}

void NetworkConnectionManager::Leave() {
    EndSession();
    Rest();
}

// For a reason of the game's own: it shows no trouble of the servers.
void NetworkConnectionManager::EndSession() {
    pauses.OnEnd();
    PomeloManager::Instance()->EndLogin();
}

void NetworkConnectionManager::Resume() {
    constexpr double tooLong = 600; // the servers have hung up meanwhile, though a device that slept doesn't know it
    const auto &accounts = StartSceneManager::Instance()->AccountOverlay;
    if (ProtocolClient::HasConnection() && ProtocolClient::Current->HeartbeatAge() < tooLong)
        ProtocolClient::Current->RestartHeartbeat();      // none was read behind another app, such as a shop
    else if (!accounts.IsVisible() || accounts->IsBusy()) // it waits for a login
        // While the opening plays, there is no main scene yet.
        return GameManager::Instance() ? GameManager::InitGame() : PomeloManager::Instance()->InitGame();
    GoOn();
}
