// Monitors the connection to the internet and to the game servers, informs the player if it is lost, and logs in again,
// also if only a new session can tell whether a command took effect. Starts the first login, too, as soon as there is a
// network.
#pragma once
#include "core/Singleton.h"
#include "platform/Device.h"
#include "platform/Lazy.h"
#include "platform/Observable.h"
#include "ui/controls/Button.h"

// Tells the player that the connection is lost. Only its button takes touches.
class ConnectionProblem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _reconnectButton) // for players who don't want to wait for the end of a longer pause

  protected:
    void Awake() override;
};

class NetworkConnectionManager : public Component, public Qorn::Singleton<NetworkConnectionManager> {
    Q_OBJECT
    QML_ELEMENT

  public:
    Lazy<ConnectionProblem> _warningOverlay{this, "Client/Session/ConnectionProblem.qml"};

    enum class GameStates { Init, WaitingForNetwork, NoInternet, Connected, NoHeartbeat };

    Observable<bool> HasBeenServerKicked{false};
    std::optional<GameStates> GameState; // no value until the network's status is known

    bool HasInternetConnection() const { return Reachability::Current().Value() == Reachability::Status::NetVerified; }
    bool IsConnectionProblemOverlayVisible() const { return _warningOverlay.IsVisible(); }
    void HideConnectionProblem() { _warningOverlay.SetVisible(false); } // if another reason is shown instead

    // Checks once a second, from the end of loading until the next login.
    void StartHeartbeatCheck();
    void StopCheckServerHeartbeat();
    // Logs in again, now and every 20 seconds, until the servers respond. Ends the pause of a login in progress.
    void TryToReconnect();
    // Tells the player that the connection is lost, and offers to log in before the end of a longer pause.
    void ShowPause(double pause);
    void EndPause();
    void ReconnectAtOnce(); // or a moment later, if the last login has only just begun
    // Asks the player, and doesn't reconnect by itself until then.
    void AskToReconnect();

  protected:
    void Awake() override;

  private:
    void OnNetworkStatusChange(Reachability::Status status);
    void ChangeState(GameStates state);
    void ShowProblem();
    void Reconnect(); // does nothing during a login, when paused or offline, or while the player has to decide
    Routine<> IAskForOutcome(); // of the commands that are late now, unless their replies still come
    void HandleServerDisconnect(bool isKicked);
    void ShowConnectionErrorPopup();

    Subscription network_;
    FrameLoop::Ticker heartbeatCheck_, reconnect_;
    FrameLoop::Pending pause_; // before the next login; ends if the servers respond again
    bool isAsking_ = false;
};
