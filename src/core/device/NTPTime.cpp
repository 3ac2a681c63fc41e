#include "core/device/NTPTime.h"
#include "core/ServerClock.h"
#include "core/device/Services.h"
#include "platform/CrashLog.h"
#include "platform/Log.h"
#include <QNetworkProxy>
#include <QUdpSocket>
#include <QUrl>
#include <QtEndian>
#include <algorithm>
#include <random>
#include <stdexcept>

namespace NTPTime {

namespace {

constexpr int packetSize = 48, transmitTime = 40;
constexpr quint16 ntpPort = 123;
constexpr double timeOut = 3;

using std::chrono::sys_days, std::chrono::year;
constexpr DateTime firstEra = sys_days(year(1900) / 1 / 1);
constexpr auto eraLength = std::chrono::seconds(1LL << 32); // the second one begins in 2036

std::optional<DateTime> TransmitTime(const QByteArray &reply) {
    const quint64 seconds = qFromBigEndian<quint32>(reply.constData() + transmitTime);
    const quint64 fraction = qFromBigEndian<quint32>(reply.constData() + transmitTime + 4);
    if (seconds == 0 && fraction == 0) return {}; // the server doesn't know the time
    const std::chrono::milliseconds passed(seconds * 1000 + ((fraction * 1000) >> 32));
    return firstEra + passed + (seconds < (1ULL << 31) ? eraLength : std::chrono::seconds(0));
}

} // namespace

QStringList &Servers() {
    static QStringList servers = [] {
        QStringList names;
        for (const json::value &name : ServiceSetting("TimeServers").Elements())
            names.append(ConvertJson::ToString(Node(name)));
        return names;
    }();
    return servers;
}

Routine<TimeSpan> TryGetOffset(QString server) {
    const QUrl address("//" + server);
    Completion<TimeSpan> offset;
    const auto fail = [&offset](const QString &reason) {
        offset.Fail(std::make_exception_ptr(std::runtime_error(reason.toStdString())));
    };

    QUdpSocket socket;
    socket.setProxy(QNetworkProxy::NoProxy); // proxies don't forward NTP, and looking for one would start a thread
    QObject::connect(&socket, &QUdpSocket::connected, &socket, [&socket] {
        QByteArray request(packetSize, '\0');
        request[0] = 0x1B; // version 3, client
        socket.write(request);
    });
    QObject::connect(&socket, &QUdpSocket::errorOccurred, &socket, [&] { fail(socket.errorString()); });
    QObject::connect(&socket, &QUdpSocket::readyRead, &socket, [&] {
        const QByteArray reply = socket.read(packetSize);
        const auto serverTime = reply.size() == packetSize ? TransmitTime(reply) : std::nullopt;
        if (serverTime)
            offset.Complete(*serverTime - FrameLoop::UtcNow());
        else
            fail("Invalid response from server.");
    });
    const FrameLoop::Pending late = FrameLoop::After(timeOut, [&] { fail("No answer in time."); });
    socket.connectToHost(address.host(), static_cast<quint16>(address.port(ntpPort)), QIODevice::ReadWrite,
                         QAbstractSocket::IPv4Protocol);
    co_return co_await offset;
}

Routine<> GetOffset() {
    QStringList servers = Servers();
    std::shuffle(servers.begin(), servers.end(), std::mt19937(std::random_device{}()));
    for (const QString &server : servers) {
        Log::Info("[NTP] Trying Server: " + server);
        try {
            Game::m_TimeOffset = co_await TryGetOffset(server);
            Log::InfoFormat("[NTP] Offset: {0} s", ToSeconds(Game::m_TimeOffset));
            Game::ClockSet();
            co_return;
        } catch (...) {
            CrashLog::Record(std::current_exception());
        }
    }
    throw std::runtime_error("All NTP servers failed.");
}

} // namespace NTPTime
