#include "app/debug/DebugActions.h"
#include "account/AccountDefinitions.h"
#include "app/debug/RemoteInspector.h"
#include "core/DebugVariables.h"
#include "core/GameManager.h"
#include "core/GameSwitcher.h"
#include "core/device/ANRSupervisor.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/CrashLog.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/FrameLoop.h"
#include "platform/Log.h"
#include "platform/Preferences.h"
#include "platform/PurchasingService.h"
#include "platform/Scenes.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreRequests.h"
#include <QClipboard>
#include <QDir>
#include <QGuiApplication>
#include <QQmlEngine>
#include <QQuickWindow>
#include <QRandomGenerator>
#include <QThread>
#include <csignal>

namespace DebugActions {

namespace {

Routine<> ICopyWebshopAutoLoginLink() {
    const Response response = co_await RequestManager::GetWebShopToken();
    const QString token = ConvertJson::ToString(response.Message()["qornToken"]["token"]);
    QGuiApplication::clipboard()->setText(WebShopSignInText(Game::m_User->Name, token));
    NativeDialog::Show({ScriptLocalization::ConfirmationGetItemTitle(),
                        ScriptLocalization::CoordinatesCopiedConfirmationTitle(),
                        ScriptLocalization::Ok(),
                        {}});
}

const struct {
    const char *name;
    void (*crash)();
} crashes[] = {
    {"AccessViolation", [] { std::raise(SIGSEGV); }},
    {"Abort", [] { std::abort(); }},
    {"FatalError", [] { qFatal("Forced crash"); }},
    {"Termination", [] { std::terminate(); }},
};

Routine<> IForceCrash() {
    const auto &chosen = crashes[QRandomGenerator::global()->bounded(static_cast<int>(std::size(crashes)))];
    const QString name = chosen.name;
    NativeDialog::Show({"Force Crash: " + name, "The app will crash in 3 seconds.", ScriptLocalization::Ok(), {}});
    CrashLog::SetCustomKey("Force crash", name);
    CrashLog::Log(name);
    co_await Seconds(3);
    chosen.crash();
}

void SwitchServer(const QString &address, bool production) {
    GameSwitcherSettings::Instance().ProductionBuild = production;
    GameSwitcherSettings::Instance().ActiveServer = address;
    Preferences::Plain().Set("ActiveServer", address);
    Preferences::Plain().Save();
    GameManager::InitGame();
}

void UnloadUnusedAssets() {
    Scenes::Engine()->collectGarbage();
    Scenes::Engine()->trimComponentCache();
    Scenes::Stage()->window()->releaseResources();
}

void TestANR() {
    qorn::ANRSupervisor::StartANRSupervisor();
    QThread::sleep(12);
}

// Goes through all languages until it is chosen again. Reveals texts that don't fit or are not updated.
void ShowAllLanguages() {
    static FrameLoop::Ticker change;
    if (change.IsRunning()) return change.Stop();
    change = FrameLoop::Ticker(3, [] {
        const auto &all = Localization::Languages();
        const auto current = static_cast<std::size_t>(&Localization::CurrentLanguage() - all.data());
        Localization::SetLanguage(all[(current + 1) % all.size()].name);
        Log::Info("Language: " + Localization::CurrentLanguage().name);
    });
}

const GameSwitcherData &ActiveGame() { return GameSwitcherSettings::Instance().ActiveGameData(); }

} // namespace

std::span<const Action> Actions() {
    static constexpr Action actions[] = {
        {"Open remote inspector", RemoteInspector::Open},
        {"Copy webshop auto-login link", [] { StartRoutine(ICopyWebshopAutoLoginLink()); }},
        {"Crash Game", [] { StartRoutine(IForceCrash()); }, "Continuing will crash the app. Are you sure?"},
        {"Unload unused assets", UnloadUnusedAssets},
        {"Test ANR", TestANR},
        {"Switch to Production", [] { SwitchServer(ActiveGame().GameServerProductionURL, true); }},
        {"Switch to Staging", [] { SwitchServer(ActiveGame().GameServerStagingURL, false); }},
        {"Switch to Local", [] { SwitchServer(DebugVariables::LocalServerAddress, false); }},
        {"Link GPGS", [] { GameManager::SocialAuthenticate(PlayGamesConnectionType::ForceConnect, false, true); }},
        {"Restore transactions", [] { PurchasingService::PendingRequested(); }},
        {"Clear Caches", ClearCaches},
        {"Show all languages", ShowAllLanguages},
    };
    return actions;
}

std::span<const Variable> Variables() {
    static const Variable variables[] = {
        {"Overwrite Remote Config", &DebugVariables::OverwriteRemoteConfig},
        {"Verbose logs", &DebugVariables::VerboseLogs},
        {"Web Shop", &DebugVariables::WebShopEnabled},
        {"Frame Monitor", &DebugVariables::FrameMonitorEnabled},
        {"Local Server Address", &DebugVariables::LocalServerAddress},
        {"Redeem Coupon", &DebugVariables::RedeemCoupon},
        {"New Player Profile", &DebugVariables::NewPlayerProfile},
        {"Parallel Map Subscribe Requests", &DebugVariables::ParallelMapSubscribeRequests},
        {"Inspector Password", &RemoteInspector::password},
    };
    return variables;
}

QString WebShopSignInText(const QString &playerName, const QString &token) {
    return ("u=" + playerName + "&t=" + token)
        .toUtf8()
        .toBase64(QByteArray::Base64UrlEncoding | QByteArray::OmitTrailingEquals);
}

void ClearCaches() {
    // The folder itself may be a link; links inside it are removed and not followed.
    const QString folder = QFileInfo(Files::DataFolder()).canonicalFilePath();
    if (!QDir(folder).removeRecursively()) qCritical("DELETE PERSISTENT DATA ERROR: %s", qUtf8Printable(folder));
    Preferences::Plain().DeleteAll();
    Preferences::Secret().DeleteAll();
}

} // namespace DebugActions
