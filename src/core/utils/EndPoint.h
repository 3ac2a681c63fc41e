// Addresses of servers written as texts: 10.0.0.1:80, [::1]:443, game.example.com:3015.
// Whatever is wrong with one is reported as std::invalid_argument.
#pragma once
#include <QHostAddress>

namespace Utils {

struct IPEndPoint {
    QHostAddress address;
    quint16 port = 0;
};

// A text without a port takes the default one; -1 stands for none. A name is looked up at once, so not in a frame.
IPEndPoint ParseIPEndPoint(const QString &endpointstring, int defaultport);
inline IPEndPoint Parse(const QString &text) { return ParseIPEndPoint(text, -1); }

quint16 getPort(const QString &text);
QHostAddress getIPfromHost(const QString &host);

} // namespace Utils
