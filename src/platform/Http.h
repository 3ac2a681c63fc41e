// Web requests to everything but the game servers. Replies arrive on the main thread.
//
//     const Http::Reply reply = co_await Http::Get(address);
//     if (!reply.IsOk()) … reply.error …
#pragma once
#include "platform/Routine.h"
#include <QMap>
#include <QUrl>

namespace Http {

using Headers = std::vector<std::pair<QByteArray, QByteArray>>;
using Progress = std::function<void(double)>; // from 0 to 1; never called if the server doesn't send the length

struct Request {
    explicit Request(QUrl address, QByteArray verb = "GET") : url(std::move(address)), method(std::move(verb)) {}
    QUrl url;
    QByteArray method;
    Headers headers; // if there are any, redirects to other servers are not followed
    QByteArray body;
    double timeOut = 0; // seconds for the whole reply; 0: unlimited, but 30 s without data always end it
    Progress onProgress;
};

enum class Failure {
    None,
    Connection, // no server answered
    Protocol,   // it answered with an error status
    Data,       // its reply was cut off or could not be decompressed
    TimedOut
};

struct Reply {
    int status = 0; // 0 when no server answered
    Failure failure = Failure::None;
    QString error; // what went wrong, for the log
    QByteArray body;
    QMap<QByteArray, QByteArray> headers; // keys in lower case

    bool IsOk() const { return failure == Failure::None; }
};

// Never throws. Destroying the routine aborts the request.
Routine<Reply> Send(Request request);
Routine<Reply> Head(QString address, Headers headers = {}, double timeOut = 0);
Routine<Reply> Get(QString address, Headers headers = {}, Progress onProgress = {});

// The body for posting a form; send it with the header formType.
QByteArray EncodeForm(const Headers &fields);
extern const Headers::value_type formType;

} // namespace Http
