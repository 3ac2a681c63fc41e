// Parses server addresses: 10.0.0.1:80, [::1]:443, game.example.com:3015.
// All errors are reported as std::invalid_argument.
#pragma once
#include <QHostAddress>

namespace Utils {

struct IPEndPoint {
    QHostAddress address;
    quint16 port = 0;
};

// Uses the default port if the text has none; -1 makes the port mandatory. Blocks while it looks up a host name.
IPEndPoint ParseIPEndPoint(const QString &endpointstring, int defaultport);
inline IPEndPoint Parse(const QString &text) { return ParseIPEndPoint(text, -1); }

quint16 getPort(const QString &text);
QHostAddress getIPfromHost(const QString &host);

} // namespace Utils
