#include "platform/Device.h"
#include "platform/CrashLog.h"
#include "platform/FrameLoop.h"
#include <QCoreApplication>
#include <QCryptographicHash>
#include <QGuiApplication>
#include <QLocale>
#include <QNetworkInformation>
#include <QSysInfo>
#include <QWindow>

namespace Device {

QString UniqueId() {
    // Hashed, because the machine's own identifier must not leave it.
    static const QString id = QString::fromLatin1(
        QCryptographicHash::hash("client" + QSysInfo::machineUniqueId(), QCryptographicHash::Md5).toHex());
    return id;
}

QString PackageId() { return QCoreApplication::organizationDomain(); }
QString SystemLanguage() { return QLocale::languageToString(QLocale::system().language()); }

void KeepScreenOn() {} // a desktop's screen saver is the player's business

void MoveToBackground() {
    for (QWindow *window : QGuiApplication::topLevelWindows()) window->showMinimized();
}

} // namespace Device

namespace NativeDialog {

Event<const Message &> Requested;

void Show(Message message) {
    CrashLog::Log("Dialog: " + message.title);
    Requested(message);
}

} // namespace NativeDialog

namespace Reachability {

const char *NameOf(Status status) {
    constexpr const char *names[] = {"Offline", "PendingVerification", "Error", "Mismatch", "NetVerified"};
    return names[static_cast<int>(status)];
}

Observable<Status> &Current() {
    static Observable<Status> status(Status::Offline);
    return status;
}

namespace {

// Devices that don't say count as online: the connection's own time-outs tell soon enough.
void Verify() {
    const auto *network = QNetworkInformation::instance();
    const bool offline = network && network->reachability() == QNetworkInformation::Reachability::Disconnected;
    Current().Set(offline ? Status::Offline : Status::NetVerified);
}

} // namespace

void VerifyAgain() {
    static const bool watching = QNetworkInformation::loadBackendByFeatures(QNetworkInformation::Feature::Reachability)
                                 && QObject::connect(QNetworkInformation::instance(),
                                                     &QNetworkInformation::reachabilityChanged, [] { Verify(); });
    Q_UNUSED(watching);
    Current().Set(Status::PendingVerification);
    FrameLoop::Post(Verify);
}

} // namespace Reachability
