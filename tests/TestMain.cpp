#include "TestMain.h"
#include "core/device/NTPTime.h"
#include "platform/CrashLog.h"
#include "platform/Device.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "session/LoginPauses.h"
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
    QDir(Files::DataFolder()).removeRecursively();
    Preferences::Plain().Reload();
    Preferences::Secret().Reload();
    LoginPauses::random.seed(1);
    Taps::OnTouch({-1000, 0}); // the last one was in another test, and at another time
    Taps::OnScreen();
}

GameTest::~GameTest() { QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete); }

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
