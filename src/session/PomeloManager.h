// The login to the game servers: queries the gate for a connector server and the game's definitions, logs in at the
// connector and fetches the initial data. Publishes each result for the start scene and the game controller.
#pragma once
#include "core/LoginParams.h"
#include "core/Singleton.h"
#include "net/ProtocolClient.h"
#include "net/RequestManager.h"
#include "platform/Observable.h"
#include "platform/UnreadJson.h"
#include "session/LoginPauses.h"
#include "state/PlayerSide.h"

class PomeloManager : public Component, public Qorn::Singleton<PomeloManager> {
    Q_OBJECT
    QML_ELEMENT

  public:
    ~PomeloManager() override { Client = nullptr; }

    std::shared_ptr<ProtocolClient> &Client = ProtocolClient::Current; // null if there is no connection

    Observable<JsonPtr> GateData;      // the gate's reply
    Observable<UnreadJson> ConfigData; // the complete definitions of the game
    Observable<JsonPtr> UserData;      // the complete reply to the login; published even if it is the same
    Observable<JsonPtr> InitData;      // "msg" of the reply, as in PostInitData
    Observable<JsonPtr> PostInitData;
    LoginPauses pauses;
    QString UserId;
    PlayerSide UserPlayerSide = PlayerSide::None;

    // Starts a new login and cancels any login in progress. Retries automatically, and finally asks the player. Without
    // parameters, repeats the last sign-in if it hasn't been answered, or else uses the device's own account.
    void InitGame(std::optional<LoginParams> loginParams = {});
    void GetGateData(const QString &server, int port);
    void GetGameData();
    void Disconnect();
    void EndSession(); // also cancels a login in progress
    // From the start of a login until its initial data has arrived.
    bool IsLoggingIn() const { return watch_.IsRunning(); }
    // The next attempt to log in begins now: the player has returned to the game, or the network is back.
    void SkipPause();

    static QString GetActiveServer();
    static QString GetUID();
    static QString GetPlatformName();

  protected:
    void Awake() override;

  private:
    enum class Next { Nothing, Reconnect, WaitForServer, AskLater, AskPlayer }; // the next step after an attempt
    static Next TakeRefusal(const QString &step, RequestManager::ResponseCode code);

    Routine<> ILogIn(QString server, int port);
    void Continue(Next next);
    Routine<Next> IAttempt(QString server, int port, int hops = 0);
    Routine<Next> IEnter(JsonPtr gate);
    // Returns false if the connection fails. After each failure it waits longer for a silent server, up to `longest`.
    Routine<bool> IConnect(QString host, int port, double longest);
    Routine<JsonPtr> ISend(std::string route, json::object body);
    Routine<> IGetServerData(std::string route, Observable<JsonPtr> *result);
    json::object GateBody() const;
    json::object EntryBody();
    void OnSocketConnectionClosed(bool isKicked);
    void OnConnectionLost();
    void OfferReconnect();
    void AskAgainLater(double atLeast = 0);
    void EndLogin();

    routine::Owner login_, data_;
    FrameLoop::Ticker watch_;                // runs from the start of a login until the initial data is there
    FrameLoop::Pending askAgain_;            // the pause before the next attempt
    std::optional<LoginParams> _loginParams; // kept until the servers have answered
    RequestManager::LoginType loginType_{};  // of the login in progress
    int retries_ = 0;                        // since InitGame
    int busyRetries_ = 0;                    // since a server last had time
    int failures_ = 0;                       // to connect, since a server last let the player in
    double firstAttempt_ = 0;
};
