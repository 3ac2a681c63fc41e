// The entry point of the game.
#include "app/GameWindow.h"
#include "app/debug/DebugConsole.h"
#include "app/debug/Tour.h"
#include "core/ChangeEvents.h"
#include "core/DebugVariables.h"
#include "core/GameSwitcher.h"
#include "core/device/NTPTime.h"
#include "core/device/PerformanceManager.h"
#include "localization/TermTranslator.h"
#include "net/protocol/SecureChannel.h"
#include "platform/Build.h"
#include "platform/CrashLog.h"
#include "platform/Device.h"
#include "platform/Preferences.h"
#include "platform/Scenes.h"
#include "practice/Host.h"
#include "ui/theme/Theme.h"
#include <QCommandLineParser>
#include <QGuiApplication>
#include <QHostAddress>
#include <QUrl>

// Qt terminates the game if an event handler throws. This records the exception instead, and the game goes on.
struct Application : QGuiApplication {
    using QGuiApplication::QGuiApplication;
    bool notify(QObject *receiver, QEvent *event) override {
        bool taken = true;
        CrashLog::Guarded([&] { taken = QGuiApplication::notify(receiver, event); });
        return taken;
    }
};

// Exits because of wrong options or settings, which is no crash.
[[noreturn]] static void Refuse(const QString &reason) {
    qCritical().noquote() << reason;
    std::exit(1);
}

int main(int argc, char **argv) {
#ifdef Q_OS_ANDROID
    // There, any app or web page can start the game with arguments, such as a server that steals accounts.
    if (!isDevelopmentBuild) argc = 1;
#endif
    Application application(argc, argv);
    QCoreApplication::setApplicationName(GameSwitcherSettings::Instance().ActiveGameData().ShortName);
    QCoreApplication::setOrganizationDomain(GameSwitcherSettings::Instance().ActiveGameData().BundleId);

    QCommandLineParser options;
    options.addHelpOption();
    options.addOptions(
        {{"server", "Play on this host's servers; without a port the gate's is 3015.", "host[:port]"},
         {"trust", "Trust the server whose certificate is in this file, beside the known authorities.", "file"},
         {"until-shown", "End as soon as the main scene is shown, for measuring."}});
    if constexpr (isDevelopmentBuild) {
        options.addOptions(
            {{"pictures", "Play the start, write a picture of each stage into the folder, and end.", "folder"},
             {"step", "With --pictures: play these steps instead (src/app/debug/Tour.h lists them).", "step"},
             {"messages", "Log what the game and the servers send to each other, without passwords."}});
        options.addOptions(practice::HostOptions());
    }
    options.process(application);
    const bool isTour = isDevelopmentBuild && options.isSet("pictures");
    if (isTour) // uses separate preferences, so that the player's stay unchanged
        QCoreApplication::setApplicationName(QCoreApplication::applicationName() + " Tour");
    if (isDevelopmentBuild && options.isSet("new")) { // starts as a new player each time
        QCoreApplication::setApplicationName(QCoreApplication::applicationName() + " New");
        Preferences::Plain().DeleteAll();
    }

    if (options.isSet("trust") && !SecureChannel::Trust(options.value("trust")))
        Refuse("There is no certificate in " + options.value("trust"));
    if (!isDevelopmentBuild && GameSwitcherSettings::Instance().SecretKey.startsWith("Placeholder"))
        Refuse("This build needs a SecretKey of its own in assets/settings/game.json.");
    QString &server = GameSwitcherSettings::Instance().ActiveServer;
    if (options.isSet("server")) server = options.value("server");
    DebugVariables::VerboseLogs = isDevelopmentBuild && options.isSet("messages");
    Tour::Push push = [](const QString &, const QString &) {};
    if constexpr (isDevelopmentBuild) {
        try {
            if (!options.isSet("server")) push = practice::Host(options);
        } catch (const std::exception &error) {
            Refuse(error.what());
        }
    }
    if (server.isEmpty())
        Refuse("This build names no game server. Give it one as GameServerProductionURL in assets/settings/game.json, "
               "or start it with --server HOST.");
    const QString host = QUrl("wss://" + server).host();
    Reachability::isNeeded = host != "localhost" && !QHostAddress(host).isLoopback();
    if (!Reachability::isNeeded) NTPTime::Servers().clear(); // the server runs on this device, so their clocks agree

    PerformanceManager::LimitFrameRate();
    TermTranslator::Install();
    Theme::LoadFonts();
    GameWindow window;
    const auto start = Scenes::LoadAsync("Start");
    start->AllowActivation(true);
    if (!isTour) window.FitScreen(); // pictures always have the same size
    window.show();
    FrameLoop::Pending console;
    if constexpr (isDevelopmentBuild)
        console = FrameLoop::After(2, DebugConsole::Attach); // delayed, so that it doesn't slow down the start
    Subscription shown;
    if (options.isSet("until-shown"))
        shown = GameManager::GameLoadingHasFinished.Subscribe([&window] {
            QObject::connect(&window, &QQuickWindow::frameSwapped, qApp, &QCoreApplication::quit, Qt::QueuedConnection);
            window.update();
        });
    std::unique_ptr<Tour> tour;
    if constexpr (isDevelopmentBuild)
        if (isTour) tour = std::make_unique<Tour>(window, options.value("pictures"), options.values("step"), push);
    const int result = application.exec();
    if (options.isSet("until-shown")) std::_Exit(result); // the shutdown is not to be measured
    return result;
}
