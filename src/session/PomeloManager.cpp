#include "session/PomeloManager.h"
#include "account/AccountManager.h"
#include "account/AttributionManager.h"
#include "account/services/PushServiceManager.h"
#include "core/GameSwitcher.h"
#include "core/MetricsManager.h"
#include "core/device/CountryDetectionHelper.h"
#include "core/device/PerformanceManager.h"
#include "core/utils/Cipher.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/ConfigCache.h"
#include "net/RequestManager.h"
#include "net/protocol/SecureChannel.h"
#include "platform/Attribution.h"
#include "platform/Build.h"
#include "platform/CrashLog.h"
#include "platform/Device.h"
#include "platform/GameService.h"
#include "platform/Preferences.h"
#include "platform/PurchasingService.h"
#include "platform/SignInService.h"
#include "session/GameConfigManager.h"
#include "session/NetworkConnectionManager.h"
#include "session/StartSceneManager.h"
#include <QGuiApplication>

using RequestManager::LoginType, RequestManager::ResponseCode;

namespace {

constexpr int gatePort = 3015;
constexpr int maxRetries = 20, maxBusyRetries = 10, maxGateHops = 5;
constexpr double patience = 120; // seconds without success until the player is asked, however slow each attempt is
constexpr double partLimit = 30; // seconds without any data until a reply counts as lost, once `patience` is over

struct NoAnswer : std::runtime_error {
    explicit NoAnswer(const std::string &route) : std::runtime_error("[POMELO] No answer to " + route) {}
};

// Error reports must not contain the player's data, so only development builds add the reply.
std::runtime_error BadReply(const QString &step, const JsonPtr &reply) {
    return std::runtime_error(("[POMELO] Error " + step).toStdString()
                              + (isDevelopmentBuild && reply ? " - Message: " + ToText(*reply) : ""));
}

std::runtime_error BadCode(const QString &step, ResponseCode code) {
    return std::runtime_error(
        ("[POMELO] Error " + step + ". Response code: " + RequestManager::NameOf(code)).toStdString());
}

// Nobody can log in, or not with this version.
bool IsClosed(ResponseCode code) {
    return code == ResponseCode::NoServerAvailable || code == ResponseCode::Maintenance
           || code == ResponseCode::OutdatedClient;
}

ResponseCode CodeOf(const QString &step, const JsonPtr &reply) {
    const Node code = Node(reply)["code"];
    if (!code) throw BadReply(step, reply);
    return static_cast<ResponseCode>(ConvertJson::ToInt32(code));
}

json::string Utf8(const QString &text) { return json::string(text.toStdString()); }

void LogMetric(json::object parameters) {
    if (auto *scene = StartSceneManager::IfAny()) scene->LogMetric("pomeloManager", std::move(parameters));
}

} // namespace

constexpr double moment = 1. / 60; // the length of a frame; awaiting NextFrame would redraw the window

void PomeloManager::Awake() {
    if (!BecomeInstance()) return;
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
        if (state == Qt::ApplicationActive) SkipPause();
    });
}

QString PomeloManager::GetActiveServer() {
    const Preferences &preferences = Preferences::Plain();
    if (isDevelopmentBuild && preferences.Has("ActiveServer")) return preferences.GetText("ActiveServer");
    return GameSwitcherSettings::Instance().ActiveServer;
}

QString PomeloManager::GetUID() {
    Preferences &preferences = Preferences::Secret();
    if (!preferences.Has("newUid")) {
        preferences.Set("newUid", Utils::GenerateUniqueCode());
        preferences.Save();
    }
    return preferences.GetText("newUid");
}

QString PomeloManager::GetPlatformName() { return GameService::isOnComputer ? "chromeos" : "android"; }

void PomeloManager::InitGame(std::optional<LoginParams> loginParams) {
    if (loginParams) _loginParams = std::move(loginParams);
    retries_ = 0;
    firstAttempt_ = FrameLoop::Now();
    if (auto *scene = StartSceneManager::IfAny()) // it may only be starting itself, with the same text
        scene->SetProgressBarText(ScriptLocalization::ConnectingToServer());
    GetGateData({}, gatePort);
}

void PomeloManager::SkipPause() {
    if (askAgain_.IsWaiting()) InitGame();
}

void PomeloManager::GetGateData(const QString &server, int port) {
    // Otherwise the old connection's silence would count as the new one's and restart the login after 3 seconds.
    EndSession();
    NetworkConnectionManager::Instance()->EndPause();
    watch_ = FrameLoop::Ticker(1, [this] {
        if (!Client) return;
        const bool isSilent = Client->IsConnected() && Client->HeartbeatAge() >= ProtocolClient::HeartbeatTimeout;
        const bool hasMoved = SecureChannel::HasLeftNetwork();
        if (hasMoved) pauses.OnEnd(); // no sign of trouble of the servers
        if (isSilent || hasMoved) OnConnectionLost();
    });
    login_.Start(ILogIn(server, port));
}

Routine<> PomeloManager::ILogIn(QString server, int port) {
    co_await Seconds(moment);
    Next next = Next::AskPlayer;
    try {
        next = co_await IAttempt(server, port);
        if (next == Next::WaitForServer || next == Next::AskLater) pauses.OnEnd();
    } catch (const NoAnswer &error) {
        CrashLog::Record(error.what());
        next = Next::Reconnect;
    } catch (const std::exception &error) {
        CrashLog::Record(error.what());
    }
    Continue(next);
}

void PomeloManager::Continue(Next next) {
    // Whatever follows needs a new connection. The end of this one during a pause would count as another failure.
    if (next != Next::Nothing) Disconnect();
    GameSwitcherSettings &settings = GameSwitcherSettings::Instance();
    const GameSwitcherData &game = settings.ActiveGameData();
    switch (next) {
    case Next::Nothing:
        break;

    case Next::Reconnect: {
        if (SecureChannel::isDateDoubtful) return OfferReconnect(); // advises the player to check it
        if (isDevelopmentBuild && retries_ > 3 && GetActiveServer() != game.GameServerStagingURL
            && GetActiveServer() != game.GameServerProductionURL && Preferences::Plain().Has("ActiveServer")) {
            Preferences::Plain().Delete("ActiveServer");
            settings.ActiveServer = game.GameServerStagingURL;
        }
        const double pause = pauses.Next(3, 6);
        if (retries_ >= maxRetries || FrameLoop::Now() + pause >= firstAttempt_ + patience) return OfferReconnect();
        StartSceneManager::Instance()->SetProgressBarText(ScriptLocalization::ConnectingToServer());
        NetworkConnectionManager::Instance()->ShowPause(pause);
        askAgain_ = FrameLoop::After(pause, [this] {
            ++retries_;
            GetGateData({}, gatePort);
        });
        break;
    }

    case Next::WaitForServer: {
        constexpr double tooLong = 15; // to look at a loading screen
        const double pause = pauses.Next(2, 4);
        if (busyRetries_ >= maxBusyRetries || pause >= tooLong) {
            StartSceneManager::Instance()->ShowMaintenanceScreen();
            return AskAgainLater(pause);
        }
        askAgain_ = FrameLoop::After(pause, [this] {
            ++busyRetries_;
            GetGateData({}, gatePort);
        });
        break;
    }

    case Next::AskLater:
        AskAgainLater();
        break;

    case Next::AskPlayer:
        OfferReconnect();
        break;
    }
}

// When it is no use to retry automatically, the player can still choose to reconnect.
void PomeloManager::OfferReconnect() {
    EndSession();
    NetworkConnectionManager::Instance()->AskToReconnect();
}

// The servers accept no logins, and the player has been told why.
void PomeloManager::AskAgainLater(double atLeast) {
    NetworkConnectionManager::Instance()->HideConnectionProblem();
    askAgain_ = FrameLoop::After(std::max(atLeast, pauses.Next(45, 90)), [this] { InitGame(); });
}

Routine<PomeloManager::Next> PomeloManager::IAttempt(QString server, int port, int hops) {
    if (server.isEmpty()) {
        const QUrl gate("wss://" + GetActiveServer()); // test servers may specify their own port
        server = gate.host();
        port = gate.port(port);
    }
    if (!co_await IConnect(server, port, 60)) co_return Next::Reconnect;
    JsonPtr gate = co_await ISend("gate.gateHandler.queryEntry", GateBody());

    StartSceneManager &startScene = *StartSceneManager::Instance();
    const ResponseCode code = CodeOf("QueryGate", gate);
    if (code == ResponseCode::NewGate) {
        const QString host = ConvertJson::ToString(Node(gate)["host"]);
        const int newPort = ConvertJson::ToInt32(Node(gate)["port"]);
        if (hops >= maxGateHops) co_return Next::Reconnect; // the gates redirect in a circle
        co_return co_await IAttempt(host, newPort, hops + 1);
    }
    if (code != ResponseCode::Success) co_return TakeRefusal("QueryGate", code);

    startScene.StartNextScene();
    const Node reply(gate);
    UnreadJson config;
    if (const Node file = reply["configS3"]) {
        Disconnect(); // the gate isn't needed any more, and its silence must not abort a long download
        try {
            config = co_await GameConfigManager::CheckGameConfigVersion(ConvertJson::ToString(file));
        } catch (const GameConfigManager::ConnectionLost &error) {
            CrashLog::Record(error.what());
            co_return Next::Reconnect;
        }
    } else if (const Node changed = reply["config"]) {
        config = ConfigCache::Update(changed, reply["configMd5Json"]);
    } else {
        config = ConfigCache::GetLocalConfigData();
    }
    // GateData is kept, so it leaves out the definitions, which are large. ConfigData passes them on to their tables.
    json::object rest;
    for (const auto &member : reply.Members())
        if (member.key() != "config") rest.insert(member);
    gate = MakeJson(std::move(rest));
    GateData.Set(gate);
    ConfigData.Set(std::exchange(config, {}));
    ConfigCache::Release();
    co_await Seconds(moment);
    co_return co_await IEnter(gate);
}

// Tells the player why the servers let nobody in.
PomeloManager::Next PomeloManager::TakeRefusal(const QString &step, ResponseCode code) {
    CrashLog::Record(BadCode(step, code).what());
    StartSceneManager &startScene = *StartSceneManager::Instance();
    switch (code) {
    case ResponseCode::NoServerAvailable:
        return Next::WaitForServer;
    case ResponseCode::Maintenance:
        startScene.ShowMaintenanceScreen();
        return Next::AskLater;
    case ResponseCode::OutdatedClient:
        startScene.GoUpdateAppNativePopup();
        return Next::AskLater;
    default:
        return Next::AskPlayer;
    }
}

Routine<PomeloManager::Next> PomeloManager::IEnter(JsonPtr gate) {
    MetricsManager::StartTrackEvent("GetConnectorData");
    const QString host = ConvertJson::ToString(Node(gate)["host"]);
    const int port = ConvertJson::ToInt32(Node(gate)["port"]);
    if (host.isEmpty() || port == 0) throw BadReply("QueryGate", gate);
    if (!co_await IConnect(host, port, 30)) co_return Next::Reconnect;

    pauses.OnLogin();
    const JsonPtr reply = co_await ISend("connector.entryHandler.entry", EntryBody());
    const ResponseCode code = CodeOf("ConnectorEntry", reply);
    if (IsClosed(code)) co_return TakeRefusal("ConnectorEntry", code); // a sign-in is repeated afterwards
    StartSceneManager::Instance()->HideMaintenanceScreen();
    busyRetries_ = failures_ = 0;
    // Only after a sign-in is a token error for the account screens. Otherwise it is a failed login.
    const bool isSignIn = std::exchange(_loginParams, {}).has_value();
    const bool isAboutAccount = code <= ResponseCode::UserBanned
                                && code >= (isSignIn ? ResponseCode::TokenInvalid : ResponseCode::UserNotFound);
    if (code != ResponseCode::Success && !isAboutAccount) co_return TakeRefusal("ConnectorEntry", code);
    PushServiceManager::ResetPushMessageData(); // the servers have received it
    const Node user = Node(reply)["msg"]["user"];
    if (code == ResponseCode::Success && !user.IsObject()) throw BadReply("ConnectorEntry", reply);
    UserId = ConvertJson::ToString(user["id"]);
    AttributionManager::Start(UserId);
    UserPlayerSide = static_cast<PlayerSide>(ConvertJson::ToInt32(user["side"]));
    if (code == ResponseCode::Success) {
        RequestManager::loginType = loginType_;
        RequestManager::isLoggedIn = loginType_ != RequestManager::LoginType::None;
    } else {
        watch_.Stop(); // the account overlays wait for the player
        NetworkConnectionManager::Instance()->HideConnectionProblem();
    }
    if (!UserId.isEmpty()) AccountManager::OnLogin(UserId);
    UserData.SetAndNotify(reply);
    MetricsManager::StopTrackEvent("GetConnectorData");
    co_return Next::Nothing;
}

Routine<bool> PomeloManager::IConnect(QString host, int port, double longest) {
    Disconnect();
    // After a restart, servers need long to accept everybody. Whoever leaves early has to start all over again.
    constexpr double shortest = ProtocolClient::HeartbeatTimeout;
    const double left = std::max(firstAttempt_ + patience - FrameLoop::Now(), shortest);
    const double seconds = std::min({shortest * (1 << std::min(failures_, 2)), longest, left});
    // A late event from a connection that has been replaced must not affect the new one.
    const auto current = std::make_shared<std::weak_ptr<ProtocolClient>>();
    const auto client = std::make_shared<ProtocolClient>(host, port, [this, current](bool isKicked) {
        if (Client && Client == current->lock()) OnSocketConnectionClosed(isKicked);
    });
    *current = client;
    Client = client;
    try {
        co_await client->Connect(seconds);
        co_return true;
    } catch (const std::exception &error) {
        CrashLog::Log(QString("Exception in ConnectPomeloClient: ") + error.what());
        ++failures_;
    }
    client->DetachClosed();
    if (Client == client) Client = nullptr;
    co_return false;
}

Routine<JsonPtr> PomeloManager::ISend(std::string route, json::object body) {
    if (!Client) throw std::runtime_error("No connection for " + route);
    Completion<JsonPtr> reply;
    Client->Request(route, body, [reply](const JsonPtr &json) mutable { reply.Complete(json); });
    // While heartbeats arrive, the servers are only slow, and another login would slow them down further. A connection
    // without heartbeats ends by itself.
    const FrameLoop::Ticker limit(1, [this, reply, start = FrameLoop::Now()]() mutable {
        const double last = Client ? std::max(start, Client->LastActivity()) : start; // a long reply may take minutes
        if (FrameLoop::Now() >= std::max(last + partLimit, firstAttempt_ + patience)) reply.Complete(nullptr);
    });
    JsonPtr answer = co_await reply;
    if (!answer) throw NoAnswer(route);
    co_return answer;
}

json::object PomeloManager::GateBody() const {
    return {{"clientVersion", Utf8(GameSwitcherSettings::Instance().ActiveGameData().Version)},
            {"uid", Utf8(Device::UniqueId())},
            {"newUid", Utf8(GetUID())},
            {"platformName", Utf8(GetPlatformName())},
            {"bundleID", Utf8(Device::PackageId())},
            {"configMd5Json", ConfigCache::GetConfigId()}};
}

json::object PomeloManager::EntryBody() {
    json::object body{{"newUid", Utf8(GetUID())},
                      {"deviceUniqueIdentifier", Utf8(Device::UniqueId())},
                      {"systemLanguage", Utf8(Device::SystemLanguage())},
                      {"gameLanguage", Utf8(Localization::CurrentLanguage().name)},
                      {"clientVersion", Utf8(GameSwitcherSettings::Instance().ActiveGameData().Version)},
                      {"deviceScore", std::to_string(PerformanceManager::CurrentQualityScore())},
                      {"detectedCountry", Utf8(CountryDetectionHelper::DetectedCountry())},
                      {"platformName", Utf8(GetPlatformName())}};
    const std::optional<LoginParams> login = _loginParams;
    if (login && login->startNewAccount) _loginParams.reset(); // never repeated: the city may exist without a reply
    const auto add = [&body](const char *key, const QString &text) { body[key] = Utf8(text); };
    loginType_ = LoginType::None;
    if (!Attribution::deviceId.isEmpty()) add("appsFlyerUid", Attribution::deviceId);
    if (PurchasingService::isDistributionStore) add("specialStore", "udp");
    if (const QString token = PushServiceManager::Token(); !token.isEmpty()) add("pushNotificationId", token);
    if (!PushServiceManager::PushMessage().isEmpty()) add("windowLocationHref", PushServiceManager::PushMessage());
    if (!login) return body;
    if (login->forceFbSignUp) {
        loginType_ = LoginType::Facebook;
        add("loginType", "facebook");
        const auto person = SignIn::Facebook.person.value_or(SignInService::Person());
        add("loginId", person.userId);
        add("accessToken", person.token);
        if (!body.contains("windowLocationHref")) add("windowLocationHref", "");
    } else if (login->forceGooglePlay) {
        loginType_ = LoginType::Googleplay;
        add("loginType", "googlePlay");
        add("loginId", login->googleId);
        add("accessToken", login->accesToken);
    } else if (login->forceAppleSignIn) {
        add("loginType", "appleSignIn");
        add("loginId", login->appleIdUserId);
        add("email", login->appleIdUserEmail);
        add("accessToken", login->appleIdAccessToken);
    } else if (login->emailSignIn) {
        loginType_ = LoginType::Email;
        add("loginType", "email");
        add("email", login->emailSignIn->em);
        add("password", login->emailSignIn->pas);
    } else if (login->startNewAccount) {
        body["startNewAccount"] = true;
    }
    return body;
}

void PomeloManager::GetGameData() {
    data_.Start(IGetServerData("city.cityHandler.initGame", &InitData));
    data_.Start(IGetServerData("city.cityHandler.postInitGame", &PostInitData));
}

Routine<> PomeloManager::IGetServerData(std::string route, Observable<JsonPtr> *result) {
    const bool decides = result == &InitData; // the game needs InitData, but can do without the rest
    JsonPtr message;
    Next next = Next::AskPlayer;
    try {
        const JsonPtr reply = co_await ISend(route, {});
        const QString step = "GetServerData with route " + QString::fromStdString(route);
        if (const ResponseCode code = CodeOf(step, reply); code != ResponseCode::Success) {
            if (!decides) throw BadCode("connecting to gate", code);
            next = TakeRefusal("connecting to gate", code);
        } else {
            message = Part(reply, "msg");
            // Without the player's data, the city would look as if everything were lost.
            if (!message || (decides && !Node(message)["player"].IsObject())) throw BadReply(step, reply);
            next = Next::Nothing;
        }
    } catch (const NoAnswer &error) {
        CrashLog::Record(error.what());
        next = Next::Reconnect;
    } catch (const std::exception &error) {
        CrashLog::Record(error.what());
    }
    if (next != Next::Nothing) {
        if (decides && ProtocolClient::HasConnection()) Continue(next); // a lost connection is already being restored
        co_return;
    }
    co_await Seconds(moment);
    if (decides) watch_.Stop();
    result->Set(message);
}

void PomeloManager::Disconnect() {
    if (!Client) return;
    CrashLog::Log("Disconnecting Pomelo client");
    LogMetric({{"state", "Disconnect"}});
    Client->DetachClosed();
    Client->Disconnect();
    Client = nullptr;
}

void PomeloManager::EndLogin() {
    watch_.Stop();
    askAgain_.Cancel();
    data_.StopAll();
    login_.StopAll();
}

void PomeloManager::EndSession() {
    pauses.OnEnd();
    EndLogin();
    Disconnect();
}

void PomeloManager::OnSocketConnectionClosed(bool isKicked) {
    Client = nullptr;
    CrashLog::Log(QString("Socket connection closed. Is kicked: ") + (isKicked ? "True" : "False"));
    LogMetric({{"state", "OnSocketConnectionClosed"}, {"kicked", isKicked}});
    if (isKicked) EndLogin(); // the player decides whether to reconnect
    const bool loggingIn = IsLoggingIn();
    NetworkConnectionManager::Instance()->HasBeenServerKicked.Set(isKicked);
    if (loggingIn) OnConnectionLost();
}

// During a login nothing else monitors the connection, and the replies that it waits for will never come.
void PomeloManager::OnConnectionLost() {
    Disconnect();
    data_.StopAll();
    login_.StopAll();
    Continue(Next::Reconnect);
}
