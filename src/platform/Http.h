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

struct Reply {
    int status = 0; // 0 when no server answered
    QString error;  // what went wrong: no connection, an error status, a reply that broke off
    QByteArray body;
    QMap<QByteArray, QByteArray> headers; // by their lower-case names

    bool IsOk() const { return error.isEmpty(); }
};

Completion<Reply> Head(const QString &address);
Completion<Reply> Get(const QString &address);

} // namespace Http
