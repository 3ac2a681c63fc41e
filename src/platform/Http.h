// Plain web requests. Replies arrive on the main thread.
//
//     const Http::Reply reply = co_await Http::Get(address);
//     if (!reply.IsOk()) … reply.error …
#pragma once
#include "platform/Routine.h"
#include <QMap>
#include <QUrl>

namespace Http {

using Fields = std::vector<std::pair<QByteArray, QByteArray>>;

struct Request {
    explicit Request(const QString &address, QByteArray verb = "GET") : url(address), method(std::move(verb)) {}
    QUrl url;
    QByteArray method;
    Fields headers;
    QByteArray body;
    double timeOut = 0;                     // seconds for the whole reply; 0 leaves it to the network
    std::function<void(double)> onProgress; // the part of the body that has arrived, 0 to 1
};

struct Reply {
    int status = 0; // 0 when no server answered
    QString error;  // what went wrong: no connection, an error status, a reply that broke off or came too late
    bool isLate = false;
    QByteArray body;
    QMap<QByteArray, QByteArray> headers; // by their lower-case names

    bool IsOk() const { return error.isEmpty(); }
};

// Never throws. Destroying the routine ends the request.
Routine<Reply> Send(Request request);
inline Routine<Reply> Get(const QString &address) { return Send(Request(address)); }
inline Routine<Reply> Head(const QString &address) { return Send(Request(address, "HEAD")); }

// The body of a posted form; send it with formType.
QByteArray EncodeForm(const Fields &fields);
extern const Fields::value_type formType;

} // namespace Http
