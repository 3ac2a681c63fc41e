// Plain HTTP for everything but the game servers. The reply arrives on the main thread:
//
//     const Http::Reply reply = co_await Http::Send(Http::Request(address));
//     if (reply.error.isEmpty()) Show(reply.body);
#pragma once
#include "platform/Routine.h"
#include <QUrl>

namespace Http {

using Fields = std::vector<std::pair<QByteArray, QByteArray>>;

struct Request {
    explicit Request(QUrl address, QByteArray verb = "GET") : url(std::move(address)), method(std::move(verb)) {}
    QUrl url;
    QByteArray method;
    Fields headers;
    QByteArray body;
    double timeOut = 0;                     // seconds for the whole reply; 0 leaves it to the network
    std::function<void(double)> onProgress; // the part of the body that has arrived, 0 to 1
};

struct Reply {
    QString error; // empty when the server answered with success
    bool isLate = false;
    QByteArray body;
    Fields headers;
    QByteArray Header(QByteArrayView name) const; // whatever its case
};

// Never throws. Destroying the routine ends the request.
Routine<Reply> Send(Request request);

// The body of a posted form; send it with formType.
QByteArray EncodeForm(const Fields &fields);
extern const Fields::value_type formType;

} // namespace Http
