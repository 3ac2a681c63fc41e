#include "platform/Device.h"
#include "platform/CrashLog.h"
#include "platform/FrameLoop.h"
#include "platform/Preferences.h"
#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDir>
#include <QFile>
#include <QGuiApplication>
#include <QLocale>
#include <QNetworkInformation>
#include <QQuickWindow>
#include <QScreen>
#include <QSurfaceFormat>
#include <QSysInfo>
#include <QThread>
#include <QTimeZone>
#include <QUuid>
#include <QWindow>
#include <cmath>
#include <malloc.h>

namespace Device {

Observable<QMargins> CoveredEdges;
Observable<int> KeyboardHeight;

// Devices without an identifier of their own get a random one, which is kept.
static QByteArray MachineId() {
    if (const QByteArray id = SystemId(); !id.isEmpty()) return id;
    static constexpr char key[] = "machineId";
    Preferences &preferences = Preferences::Secret();
    if (!preferences.Has(key)) preferences.Set(key, QUuid::createUuid().toString());
    return preferences.GetText(key).toUtf8();
}

QString UniqueId() {
    // Hashed, because the machine's own identifier must not leave the device.
    static const QString id =
        QString::fromLatin1(QCryptographicHash::hash("client" + MachineId(), QCryptographicHash::Md5).toHex());
    return id;
}

QString PackageId() { return QCoreApplication::organizationDomain(); }
QString SystemLanguage() { return QLocale::languageToString(QLocale::system().language()); }

QString Country() {
    const QString code = QLocale::territoryToCode(QTimeZone::systemTimeZone().territory());
    return code.size() == 2 ? code : QString();
}

namespace {

// The first number after the given word in one of the kernel's files. The kernel generates them while they are read,
// some of them slowly, so only the first lines are read.
float KernelNumber(const QString &path, const QByteArray &word = {}) {
    QFile file(path);
    const QByteArray text = file.open(QIODevice::ReadOnly | QIODevice::Unbuffered) ? file.read(1024) : QByteArray();
    const qsizetype at = text.indexOf(word);
    if (at < 0) return 0;
    const QByteArray rest = text.mid(at + word.size()).trimmed();
    return static_cast<float>(strtod(rest.constData(), nullptr));
}

// In MB. Graphics chips without memory of their own, such as every phone's, share the system's.
float GraphicsMemory(float systemMemory) {
    const QString cards = "/sys/class/drm";
    for (const QString &card : QDir(cards).entryList({"card?"}))
        if (const float bytes = KernelNumber(cards + "/" + card + "/device/mem_info_vram_total"); bytes > 0)
            return bytes / 1048576;
    return std::min(systemMemory / 4, 2048.0f);
}

} // namespace

const Hardware &GetHardware() {
    static const Hardware hardware = [] {
        Hardware h;
        h.systemMemory = KernelNumber("/proc/meminfo", "MemTotal:") / 1024;
        const bool drawsItself = QQuickWindow::sceneGraphBackend() == "software";
        h.graphicsMemory = drawsItself ? 0 : GraphicsMemory(h.systemMemory);
        h.shaderLevel = drawsItself ? 0 : 50;
        h.processorCount = static_cast<float>(QThread::idealThreadCount());
        h.processorFrequency = KernelNumber("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq") / 1000;
        if (h.processorFrequency == 0) h.processorFrequency = KernelNumber("/proc/cpuinfo", "cpu MHz\t\t:");
        h.name = Model();
        h.system = QSysInfo::prettyProductName();
        return h;
    }();
    return hardware;
}

#ifndef Q_OS_ANDROID // android/Device.cpp has these functions, too
QByteArray SystemId() { return QSysInfo::machineUniqueId(); }
QString Model() { return QSysInfo::currentCpuArchitecture(); }
void KeepScreenOn() {} // on a desktop, the screen saver is the player's choice
void TakeSideSwipes(bool) {}

void MoveToBackground() {
    for (QWindow *window : QGuiApplication::topLevelWindows()) window->showMinimized();
}

Memory GetMemory() {
    constexpr std::int64_t mega = 1048576;
    const struct mallinfo2 own = mallinfo2();
    return {static_cast<std::int64_t>(own.arena + own.hblkhd) / mega,
            static_cast<std::int64_t>(own.uordblks + own.hblkhd) / mega,
            static_cast<std::int64_t>(GetHardware().systemMemory),
            static_cast<std::int64_t>(KernelNumber("/proc/meminfo", "MemAvailable:")) / 1024};
}

void SetFrameRate(int framesPerSecond) {
    const QScreen *screen = QGuiApplication::primaryScreen();
    const double shown = screen ? screen->refreshRate() : 60;
    QSurfaceFormat format = QSurfaceFormat::defaultFormat();
    format.setSwapInterval(std::max(1, static_cast<int>(std::lround(shown / framesPerSecond))));
    QSurfaceFormat::setDefaultFormat(format);
}
#endif

} // namespace Device

namespace NativeDialog {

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

// Devices that don't report their state count as online: a connection attempt times out soon enough.
void Verify() {
    const auto *network = QNetworkInformation::instance();
    const bool offline = network && network->reachability() == QNetworkInformation::Reachability::Disconnected;
    Current().Set(offline ? Status::Offline : Status::NetVerified);
}

// Runs after the start, which loading the back end would delay. Until then, failed connections reveal the state.
void Watch() {
    if (!isNeeded || !QNetworkInformation::loadBackendByFeatures(QNetworkInformation::Feature::Reachability)) return;
    const auto *network = QNetworkInformation::instance();
    QObject::connect(network, &QNetworkInformation::reachabilityChanged, [] { Verify(); });
    if (network->reachability() == QNetworkInformation::Reachability::Disconnected) Verify();
}

} // namespace

void VerifyAgain() {
    static const FrameLoop::Pending watching = FrameLoop::After(2, Watch);
    Current().Set(Status::PendingVerification);
    FrameLoop::Post(Verify);
}

} // namespace Reachability
