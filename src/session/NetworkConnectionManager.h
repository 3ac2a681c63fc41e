// Watches whether the internet and the game servers can be reached, shows the player when they can't, and logs in
// again, as it does when a command's reply does not come. Starts the first login too, as soon as there is a network.
#pragma once
#include "core/Singleton.h"
#include "platform/Device.h"
#include "platform/Observable.h"

class NetworkConnectionManager : public Component, public Qorn::Singleton<NetworkConnectionManager> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _warningOverlay) // covers nothing, only tells

  public:
    enum class GameStates { Init, WaitingForNetwork, NoInternet, Connected, NoHeartbeat };

    Observable<bool> HasBeenServerKicked{false};
    std::optional<GameStates> GameState; // none until the network's first word

    bool HasInternetConnection() const { return Reachability::Current().Value() == Reachability::Status::NetVerified; }
    bool IsConnectionProblemOverlayVisible() const { return _warningOverlay->isVisible(); }
    void HideConnectionProblem() { _warningOverlay->setVisible(false); } // for who is told another reason

    // Once a second, from the end of loading until the next login.
    void StartHeartbeatCheck();
    void StopCheckServerHeartbeat();
    // Logs in again, now and every 20 seconds, until the servers are heard.
    void TryToReconnect();
    // Leaves it to the player, and does nothing by itself until then.
    void AskToReconnect();

  protected:
    void Awake() override;

  private:
    void OnNetworkStatusChange(Reachability::Status status);
    void ChangeState(GameStates state);
    void Reconnect(); // the one place where a session begins anew by itself, if nothing speaks against it
    void HandleServerDisconnect(bool isKicked);
    void ShowConnectionErrorPopup();

    Subscription network_;
    FrameLoop::Ticker heartbeatCheck_, reconnect_;
    bool isAsking_ = false;
};
