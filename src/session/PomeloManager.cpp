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

using RequestManager::LoginType, RequestManager::ResponseCode;

namespace {

constexpr int maxGateHops = 5;
constexpr double partLimit = 30; // seconds without any data until a reply counts as lost, once the patience is over

// Ends an attempt to log in, and tells why.
struct Failure : std::runtime_error {
    Fact fact;
    Failure(Fact f, const std::string &text) : std::runtime_error(text), fact(f) {}
};

// Error reports must not contain the player's data, so only development builds add the reply.
Failure BadReply(const QString &step, const JsonPtr &reply) {
    return Failure(Fact::LoginUseless, ("[POMELO] Error " + step).toStdString()
                                           + (isDevelopmentBuild && reply ? " - Message: " + ToText(*reply) : ""));
}

Failure BadCode(const QString &step, ResponseCode code) {
    const Fact fact = code == ResponseCode::NoServerAvailable ? Fact::ServersBusy
                      : code == ResponseCode::Maintenance     ? Fact::Maintenance
                      : code == ResponseCode::OutdatedClient  ? Fact::GameOutdated
                                                              : Fact::LoginUseless;
    return Failure(fact, ("[POMELO] Error " + step + ". Response code: " + RequestManager::NameOf(code)).toStdString());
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

void PomeloManager::LeaveTestServer() {
    GameSwitcherSettings &settings = GameSwitcherSettings::Instance();
    const GameSwitcherData &game = settings.ActiveGameData();
    Preferences &preferences = Preferences::Plain();
    if (!isDevelopmentBuild || !preferences.Has("ActiveServer") || GetActiveServer() == game.GameServerStagingURL
        || GetActiveServer() == game.GameServerProductionURL)
        return;
    preferences.Delete("ActiveServer");
    settings.ActiveServer = game.GameServerStagingURL;
}

void PomeloManager::InitGame(std::optional<LoginParams> loginParams) {
    if (loginParams) _loginParams = std::move(loginParams);
    if (auto *scene = StartSceneManager::IfAny()) // it may only be starting itself, with the same text
        scene->SetProgressBarText(ScriptLocalization::ConnectingToServer());
    NetworkConnectionManager::Instance()->Tell(Fact::LoginBegun);
}

void PomeloManager::GetGateData() {
    const QUrl gate("wss://" + GetActiveServer()); // test servers may specify their own port
    login_.Start(ITry(IAttempt(gate.host(), gate.port(3015))));
}

Routine<> PomeloManager::ITry(Routine<> step) {
    try {
        co_await step;
    } catch (const std::exception &error) {
        CrashLog::Record(error.what());
        const auto *failure = dynamic_cast<const Failure *>(&error);
        NetworkConnectionManager::Instance()->Tell(failure ? failure->fact : Fact::LoginUseless);
    }
}

Routine<> PomeloManager::IAttempt(QString server, int port, int hops) {
    co_await Seconds(moment);
    co_await IConnect(server, port, 60);
    JsonPtr gate = co_await ISend("gate.gateHandler.queryEntry", GateBody());

    StartSceneManager &startScene = *StartSceneManager::Instance();
    const ResponseCode code = CodeOf("QueryGate", gate);
    if (code == ResponseCode::NewGate) {
        const QString host = ConvertJson::ToString(Node(gate)["host"]);
        const int newPort = ConvertJson::ToInt32(Node(gate)["port"]);
        if (hops >= maxGateHops) throw Failure(Fact::LoginBroken, "[POMELO] The gates redirect in a circle");
        co_return co_await IAttempt(host, newPort, hops + 1);
    }
    if (code != ResponseCode::Success) throw BadCode("QueryGate", code);

    startScene.StartNextScene();
    const Node reply(gate);
    UnreadJson config;
    if (const Node file = reply["configS3"]) {
        Disconnect(); // the gate isn't needed any more, and its silence must not abort a long download
        try {
            config = co_await GameConfigManager::CheckGameConfigVersion(ConvertJson::ToString(file));
        } catch (const GameConfigManager::ConnectionLost &error) {
            throw Failure(Fact::LoginBroken, error.what());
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

Routine<> PomeloManager::IEnter(JsonPtr gate) {
    MetricsManager::StartTrackEvent("GetConnectorData");
    const QString host = ConvertJson::ToString(Node(gate)["host"]);
    const int port = ConvertJson::ToInt32(Node(gate)["port"]);
    if (host.isEmpty() || port == 0) throw BadReply("QueryGate", gate);
    co_await IConnect(host, port, 30);

    NetworkConnectionManager &network = *NetworkConnectionManager::Instance();
    network.pauses.OnLogin();
    const JsonPtr reply = co_await ISend("connector.entryHandler.entry", EntryBody());
    const ResponseCode code = CodeOf("ConnectorEntry", reply);
    const Failure refusal = BadCode("ConnectorEntry", code);
    if (refusal.fact != Fact::LoginUseless) { // nobody can log in; a sign-in is repeated afterwards
        network.pauses.OnEnd();               // a refusal shows no trouble
        throw refusal;
    }
    StartSceneManager::Instance()->HideMaintenanceScreen();
    failures_ = 0;
    // Only after a sign-in is a token error for the account screens. Otherwise it is a failed login.
    const bool isSignIn = std::exchange(_loginParams, {}).has_value();
    const bool isAboutAccount = code <= ResponseCode::UserBanned
                                && code >= (isSignIn ? ResponseCode::TokenInvalid : ResponseCode::UserNotFound);
    if (code != ResponseCode::Success && !isAboutAccount) throw refusal;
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
        network.Tell(Fact::LoginOver);
    }
    if (!UserId.isEmpty()) AccountManager::OnLogin(UserId);
    UserData.SetAndNotify(reply);
    MetricsManager::StopTrackEvent("GetConnectorData");
}

Routine<> PomeloManager::IConnect(QString host, int port, double longest) {
    Disconnect();
    // After a restart, servers need long to accept everybody. Players who leave early have to start all over again.
    constexpr double shortest = ProtocolClient::HeartbeatTimeout;
    const double left = std::max(NetworkConnectionManager::Instance()->Patience(), shortest);
    const double seconds = std::min({shortest * (1 << std::min(failures_, 2)), longest, left});
    Client =
        std::make_shared<ProtocolClient>(host, port, [this](bool isKicked) { OnSocketConnectionClosed(isKicked); });
    try {
        co_await Client->Connect(seconds);
    } catch (const std::exception &error) {
        ++failures_;
        Client = nullptr;
        throw Failure(Fact::LoginBroken, std::string("Exception in ConnectPomeloClient: ") + error.what());
    }
}

Routine<JsonPtr> PomeloManager::ISend(std::string route, json::object body) {
    if (!Client) throw std::runtime_error("No connection for " + route);
    Completion<JsonPtr> reply;
    Client->Request(route, body, [reply](const JsonPtr &json) mutable { reply.Complete(json); });
    // While heartbeats arrive, the servers are only slow, and another login would slow them down further. A connection
    // without heartbeats ends by itself.
    const FrameLoop::Ticker limit(1, [this, reply, start = FrameLoop::Now()]() mutable {
        const double last = Client ? std::max(start, Client->LastActivity()) : start; // a long reply may take minutes
        const bool isPatient = NetworkConnectionManager::Instance()->Patience() > 0;
        if (!isPatient && FrameLoop::Now() >= last + partLimit) reply.Complete(nullptr);
    });
    JsonPtr answer = co_await reply;
    if (!answer) throw Failure(Fact::LoginBroken, "[POMELO] No answer to " + route);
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
    NetworkConnectionManager::Instance()->Tell(Fact::DataRequested);
    data_.Start(ITry(IGetServerData("city.cityHandler.initGame", &InitData)));
    data_.Start(IGetServerData("city.cityHandler.postInitGame", &PostInitData)); // the game can do without it
}

Routine<> PomeloManager::IGetServerData(std::string route, Observable<JsonPtr> *result) {
    const JsonPtr reply = co_await ISend(route, {});
    const QString step = "GetServerData with route " + QString::fromStdString(route);
    if (const ResponseCode code = CodeOf(step, reply); code != ResponseCode::Success)
        throw BadCode("connecting to gate", code);
    const JsonPtr message = Part(reply, "msg");
    // Without the player's data, the city would look as if everything were lost.
    if (!message || (result == &InitData && !Node(message)["player"].IsObject())) throw BadReply(step, reply);
    co_await Seconds(moment);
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
    data_.StopAll();
    login_.StopAll();
    Disconnect();
    UserData.Set(nullptr); // a scene that is still loading must wait for the next session's
}

void PomeloManager::OnSocketConnectionClosed(bool isKicked) {
    Client = nullptr;
    CrashLog::Log(QString("Socket connection closed. Is kicked: ") + (isKicked ? "True" : "False"));
    LogMetric({{"state", "OnSocketConnectionClosed"}, {"kicked", isKicked}});
    NetworkConnectionManager::Instance()->Tell(isKicked ? Fact::Kicked : Fact::LoginBroken);
}
