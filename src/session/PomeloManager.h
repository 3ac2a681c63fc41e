// The login to the game servers: queries the gate for a connector server and the game's definitions, logs in at the
// connector and fetches the initial data. Publishes each result for the start scene and the game controller.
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

    std::shared_ptr<ProtocolClient> &Client = ProtocolClient::Current; // null if there is no connection

    Observable<JsonPtr> GateData;      // the gate's reply
    Observable<UnreadJson> ConfigData; // the complete definitions of the game
    Observable<JsonPtr> UserData;      // the complete reply to the login; published even if it is the same
    Observable<JsonPtr> InitData;      // "msg" of the reply, as in PostInitData
    Observable<JsonPtr> PostInitData;
    QString UserId;
    PlayerSide UserPlayerSide = PlayerSide::None;

    // Starts a new login and cancels any login in progress. NetworkConnectionManager repeats it if it fails. Without
    // parameters, repeats the last sign-in if it hasn't been answered, or else uses the device's own account.
    void InitGame(std::optional<LoginParams> loginParams = {});
    void GetGateData(); // one attempt
    void GetGameData();
    void EndLogin(); // also closes the connection
    void Disconnect();

    static QString GetActiveServer();
    static QString GetUID();
    static QString GetPlatformName();
    static void LeaveTestServer(); // if a developer has chosen one that can't be reached

  protected:
    void Awake() override { BecomeInstance(); }

  private:
    Routine<> ITry(Routine<> step); // tells NetworkConnectionManager if the step fails, and why
    Routine<> IAttempt(QString server, int port, int hops = 0);
    Routine<> IEnter(JsonPtr gate);
    // After each failure, it waits longer for a silent server, up to `longest`.
    Routine<> IConnect(QString host, int port, double longest);
    Routine<JsonPtr> ISend(std::string route, json::object body);
    Routine<> IGetServerData(std::string route, Observable<JsonPtr> *result);
    json::object GateBody() const;
    json::object EntryBody();
    void OnSocketConnectionClosed(bool isKicked);

    routine::Owner login_, data_;
    std::optional<LoginParams> _loginParams; // kept until the servers have answered
    RequestManager::LoginType loginType_{};  // of the login in progress
    int failures_ = 0;                       // to connect, since a server last let the player in
};
