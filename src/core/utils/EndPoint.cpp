#include "core/utils/EndPoint.h"
#include <QHostInfo>
#include <QLocale>
#include <stdexcept>

namespace Utils {

[[noreturn]] static void Refuse(const QString &message) { throw std::invalid_argument(message.toStdString()); }

static QHostAddress ParseIPv6(QString text) {
    if (text.startsWith('[') && text.endsWith(']')) text = text.mid(1, text.size() - 2);
    const QHostAddress address(text);
    if (address.protocol() != QHostAddress::IPv6Protocol) Refuse("An invalid IP address was specified.");
    return address;
}

quint16 getPort(const QString &text) {
    bool isNumber = false;
    const int port = QLocale().toInt(text, &isNumber);
    if (!isNumber || port < 0 || port > 65535) Refuse(QString("Invalid end point port '%1'").arg(text));
    return static_cast<quint16>(port);
}

QHostAddress getIPfromHost(const QString &host) {
    const auto addresses = QHostInfo::fromName(host).addresses();
    if (addresses.isEmpty()) Refuse(QString("Host not found: %1").arg(host));
    return addresses.first();
}

IPEndPoint ParseIPEndPoint(const QString &endpointstring, int defaultport) {
    if (endpointstring.trimmed().isEmpty()) Refuse("Endpoint descriptor may not be empty.");
    if (defaultport < -1 || defaultport > 65535) Refuse(QString("Invalid default port '%1'").arg(defaultport));

    QStringList pieces = endpointstring.split(':');
    const bool isIPv6 = pieces.size() > 2;
    const bool hasPort =
        isIPv6 ? pieces.first().startsWith('[') && pieces[pieces.size() - 2].endsWith(']') : pieces.size() == 2;
    const int port = hasPort ? getPort(pieces.takeLast()) : defaultport;
    if (port == -1) Refuse(QString("No port specified: '%1'").arg(endpointstring));

    if (isIPv6) return {ParseIPv6(pieces.join(':')), static_cast<quint16>(port)};
    const QHostAddress address(pieces.first());
    return {address.isNull() ? getIPfromHost(pieces.first()) : address, static_cast<quint16>(port)};
}

} // namespace Utils
