#include "platform/Http.h"
#include <QNetworkAccessManager>
#include <QNetworkReply>

namespace Http {

static Completion<Reply> Send(const QByteArray &verb, const QString &address) {
    static QNetworkAccessManager manager;
    Completion<Reply> completion;
    QNetworkReply *const request = manager.sendCustomRequest(QNetworkRequest(QUrl(address)), verb);
    QObject::connect(request, &QNetworkReply::finished, request, [request, completion]() mutable {
        Reply reply;
        reply.status = request->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
        if (request->error() != QNetworkReply::NoError) reply.error = request->errorString();
        reply.body = request->readAll();
        for (const auto &[name, value] : request->rawHeaderPairs()) reply.headers[name.toLower()] = value;
        request->deleteLater();
        completion.Complete(std::move(reply));
    });
    return completion;
}

Completion<Reply> Head(const QString &address) { return Send("HEAD", address); }
Completion<Reply> Get(const QString &address) { return Send("GET", address); }

} // namespace Http
