#include "platform/Http.h"
#include <QNetworkAccessManager>
#include <QNetworkReply>

namespace Http {

static QNetworkAccessManager &Manager() {
    static QNetworkAccessManager manager;
    return manager;
}

static Completion<Reply> ReplyTo(QNetworkReply *request) {
    Completion<Reply> completion;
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

Completion<Reply> Head(const QString &address) { return ReplyTo(Manager().head(QNetworkRequest(address))); }
Completion<Reply> Get(const QString &address) { return ReplyTo(Manager().get(QNetworkRequest(address))); }

} // namespace Http
