// Decides when the game logs in, and tells the player meanwhile why it isn't connected. It is the only place to do so:
// everybody else only tells it what has happened. What follows is in the table in NetworkConnectionManager.cpp.
#pragma once
#include "core/Singleton.h"
#include "platform/Device.h"
#include "platform/DeviceSleep.h"
#include "platform/Lazy.h"
#include "session/LoginPauses.h"
#include "ui/controls/Button.h"

// Tells the player that the connection is lost. Only its button takes touches.
class ConnectionProblem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _reconnectButton) // for players who don't want to wait for the end of a longer pause

  protected:
    void Awake() override;
};

// What has happened to the connection, or what a player has done about it.
enum class Fact {
    // The network of the device
    NetworkLost,
    NetworkFound,
    NetworkChanged, // the device has moved to another one, and the connection is dead, though nobody says so
    // The game servers
    ServersRespond,
    ServersSilent, // the connection is open, but no heartbeat comes
    ConnectionLost,
    Kicked, // the servers have ended the session on purpose: another device plays in the same city
    // The login
    LoginBegun,
    LoginBroken,  // its connection has ended, or a reply is missing
    LoginUseless, // another attempt wouldn't help
    ServersBusy,  // no server has time
    Maintenance,
    GameOutdated,
    LoginOver,     // the game or the intro has begun, or the player is asked for an account
    DataRequested, // the game begins to load, perhaps behind the intro, long after LoginOver
    PauseOver,
    // The player
    GlancedAway, // leaves the game for a moment, for instance to pay: the session must go on
    Left,
    Returned,
    Tapped, // "Reconnect", or something that needs the servers
    Answered,
    // The session
    OutcomeUnknown, // of a command that had no reply for long
    DataOutdated,   // only a new session can show what is true
};

class NetworkConnectionManager : public Component, public Qorn::Singleton<NetworkConnectionManager> {
    Q_OBJECT
    QML_ELEMENT

  public:
    Lazy<ConnectionProblem> _warningOverlay{this, "Client/Session/ConnectionProblem.qml"};

    enum class GameStates {
        Init,              // logging in: an attempt is running, or the pause before the next one
        WaitingForNetwork, // the device finds out whether it has one
        NoInternet,
        Connected,
        NoHeartbeat, // the connection is lost, and the game logs in after a pause
        SigningIn,   // the player is asked for an account, or banned: a lost connection doesn't matter
        Asked,       // the player decides when to go on
        Away         // the game is in the background
    };

    LoginPauses pauses;

    void Tell(Fact fact);
    GameStates State() const;
    // Seconds until the player is asked instead of trying on, however slow each attempt is.
    double Patience() const { return patienceEnds_ - FrameLoop::Now(); }
    bool IsConnectionProblemOverlayVisible() const { return _warningOverlay.IsVisible(); }

  protected:
    void Awake() override;

  private:
    // What the game does; see the table.
    void WaitForNetwork();
    void LogIn();
    void LogInLater();
    void LogInAtOnce();
    void SkipPause();
    void BeginLogin();
    void BeginLoading();
    void TryNow();
    void TryAgain();
    void WaitForServer();
    void WaitWhileClosed();
    void WaitForUpdate();
    void AskPlayer();
    void GoOn();
    void Resume();
    void HangUp();
    void Rest();
    void Leave();

    void EndSession();
    void RenewPatience();
    void Enter(GameStates state);
    void Pause(double seconds);
    void PauseForLong(double atLeast = 0);
    void ShowProblem(bool isShown, bool offersLogin = false);
    void OnNetworkStatusChange(Reachability::Status status);

    GameStates state_ = GameStates::WaitingForNetwork;
    FrameLoop::Pending pause_; // before the next login
    int attempts_ = 0;         // of this login
    double patienceEnds_ = 0;
    bool isQuestionOpen_ = false;
    DateTime deviceStart_ = Device::StartTime(); // to notice when the player or the network sets the device's clock
    FrameLoop::Ticker watch_;
};
