// The session with the game servers: asks the gate for a connector and for the game's definitions, logs in there and
// fetches the initial data. Each result is published; the start scene and the game controller follow from there.
#pragma once
#include "core/LoginParams.h"
#include "core/Singleton.h"
#include "net/ProtocolClient.h"
#include "net/RequestManager.h"
#include "platform/Observable.h"
#include "platform/UnreadJson.h"
#include "state/PlayerSide.h"

class PomeloManager : public Component, public Qorn::Singleton<PomeloManager> {
    Q_OBJECT
    QML_ELEMENT

  public:
    ~PomeloManager() override { Client = nullptr; }

    std::shared_ptr<ProtocolClient> &Client = ProtocolClient::Current; // none while no connection exists

    Observable<JsonPtr> GateData;      // the gate's reply
    Observable<UnreadJson> ConfigData; // the game's definitions, whole
    Observable<JsonPtr> UserData;      // the login's whole reply; published even when it is the same
    Observable<JsonPtr> InitData;      // "msg" of the initial and of the post-initial data
    Observable<JsonPtr> PostInitData;
    QString UserId;
    PlayerSide UserPlayerSide = PlayerSide::None;

    // Starts a new login, which ends one that is under way. It tries again by itself, and asks the player in the end.
    // Without parameters it is the last sign-in again if the servers haven't answered that, or else the device's own.
    void InitGame(std::optional<LoginParams> loginParams = {});
    void GetGateData(const QString &server, int port);
    void GetGameData();
    void Disconnect();
    void EndSession(); // with a login that is under way
    // From the start of a login until its initial data has arrived.
    bool IsLoggingIn() const { return watch_.IsRunning(); }

    static QString GetActiveServer();
    static QString GetUID();
    static QString GetPlatformName();

  protected:
    void Awake() override;

  private:
    enum class Next { Nothing, Reconnect, WaitForServer, AskLater, AskPlayer }; // what follows an attempt

    Routine<> ILogIn(QString server, int port);
    Routine<> IContinue(Next next);
    Routine<Next> IAttempt(QString server, int port, int hops = 0);
    Routine<Next> IEnter(JsonPtr gate);
    Routine<bool> IConnect(QString host, int port); // false when there is no connection to be had
    Routine<JsonPtr> ISend(std::string route, json::object body);
    Routine<> IGetServerData(std::string route, Observable<JsonPtr> *result);
    json::object GateBody() const;
    json::object EntryBody();
    void OnSocketConnectionClosed(bool isKicked);
    void OnConnectionLost();
    void OfferReconnect();
    void AskAgainLater();
    void EndLogin();

    routine::Owner login_, data_;
    FrameLoop::Ticker watch_;                // runs from the start of a login until the initial data is there
    FrameLoop::Pending askAgain_;            // while the servers let nobody in
    std::optional<LoginParams> _loginParams; // until the servers have answered them
    RequestManager::LoginType loginType_{};  // of the login under way
    int _retries = 0;                        // since InitGame
    int _busyRetries = 0;                    // since a gate last found a server
    double firstAttempt_ = 0;
};
