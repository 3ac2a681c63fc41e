// Plain web requests. Replies arrive on the main thread.
//
//     const Http::Reply reply = co_await Http::Get(address);
//     if (!reply.IsOk()) … reply.error …
#pragma once
#include "platform/Routine.h"
#include <QByteArray>
#include <QMap>
#include <QString>

namespace Http {

using Headers = std::vector<std::pair<QByteArray, QByteArray>>;

enum class Failure {
    None,
    Connection, // no server answered
    Protocol,   // it answered with an error status
    Data        // its reply broke off or could not be unpacked
};

struct Reply {
    int status = 0; // 0 when no server answered
    Failure failure = Failure::None;
    QString error; // what went wrong, for the log
    QByteArray body;
    QMap<QByteArray, QByteArray> headers; // by their lower-case names

    bool IsOk() const { return failure == Failure::None; }
};

// Headers of one's own go to no other server, whatever the first one says. A server that falls silent is a failure.
Completion<Reply> Head(const QString &address, const Headers &headers = {});
// The progress runs from 0 to 1, and not at all when the server does not tell the length.
Completion<Reply> Get(const QString &address, const Headers &headers = {}, std::function<void(double)> onProgress = {});

} // namespace Http
