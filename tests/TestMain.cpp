#include "TestMain.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "core/ServiceLocator.h"
#include "core/device/NTPTime.h"
#include "core/device/SoundManager.h"
#include "localization/Localization.h"
#include "platform/CrashLog.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "platform/Routine.h"
#include "session/LoginPauses.h"
#include "session/Session.h"
#include "state/Game.h"
#include "state/User.h"
#include "tutorial/intro/GameIntroManager.h"
#include "ui/controls/Taps.h"
#include <QDir>
#include <QGuiApplication>
#include <QTemporaryDir>

static QStringList errors, warnings;
static QtMessageHandler print;

const QStringList &ReportedErrors() { return errors; }

const QStringList &Warnings() { return warnings; }
void ClearWarnings() { warnings.clear(); }

void PrintTo(const QString &text, std::ostream *out) { *out << '"' << text.toStdString() << '"'; }

GameTest::GameTest() {
    errors.clear();
    NTPTime::Servers().clear();     // tests don't use the Internet,
    Reachability::isNeeded = false; // or check whether it is there
    LoginPauses::random.seed(1);
}

// The next test finds everything as it is when the game starts for the first time.
GameTest::~GameTest() {
    routine::Unowned().StopAll();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    GameManager::ResetData();
    Game::m_User = nullptr;
    GameManager::PlayerChanged();
    GameManager::IntroPlayerSide = PlayerSide::None;
    Game::m_TimeOffset = {};
    ServiceLocator::Instance().Clear();
    SoundManager::SetGameMusicOn(false);
    SoundManager::SetGameSFXOn(false);
    Reachability::Current().Set(Reachability::Status::Offline);
    Taps::Forget();
    QDir(Files::DataFolder()).removeRecursively();
    Preferences::Plain().Reload();
    Preferences::Secret().Reload();
    Localization::Restore();
}

int main(int argc, char **argv) {
    const QTemporaryDir folder;
    qputenv("CLIENT_DATA", (folder.path() + "/data").toUtf8());
    QGuiApplication application(argc, argv);
    testing::InitGoogleMock(&argc, argv);
    print = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &context, const QString &text) {
        if (type == QtWarningMsg || type == QtCriticalMsg) warnings.append(text);
        print(type, context, text);
    });
    CrashLog::SetService([](CrashLog::Entry entry, const QString &text) {
        if (entry == CrashLog::Entry::Error) errors.append(text);
    });
    return RUN_ALL_TESTS();
}
