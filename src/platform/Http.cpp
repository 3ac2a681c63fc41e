#include "platform/Http.h"
#include <QNetworkAccessManager>
#include <QNetworkReply>

namespace Http {

namespace {

constexpr int patience = 30'000; // ms without a byte

Reply ReplyOf(QNetworkReply &request) {
    Reply reply;
    reply.status = request.attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (request.error() != QNetworkReply::NoError) {
        reply.error = request.errorString();
        reply.failure = reply.status == 0     ? Failure::Connection
                        : reply.status >= 300 ? Failure::Protocol
                                              : Failure::Data;
    }
    reply.body = request.readAll();
    for (const auto &[name, value] : request.rawHeaderPairs()) reply.headers[name.toLower()] = value;
    return reply;
}

using Method = QNetworkReply *(QNetworkAccessManager::*)(const QNetworkRequest &);

Completion<Reply> Send(Method method, const QString &address, const Headers &headers,
                       std::function<void(double)> onProgress) {
    static QNetworkAccessManager manager;
    QNetworkRequest parameters{QUrl(address)};
    parameters.setTransferTimeout(patience);
    for (const auto &[name, value] : headers) parameters.setRawHeader(name, value);
    if (!headers.empty())
        parameters.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::SameOriginRedirectPolicy);

    Completion<Reply> completion;
    QNetworkReply *const request = (manager.*method)(parameters);
    QObject::connect(request, &QNetworkReply::finished, request, [request, completion]() mutable {
        Reply reply = ReplyOf(*request);
        request->deleteLater();
        completion.Complete(std::move(reply));
    });
    if (onProgress)
        QObject::connect(request, &QNetworkReply::downloadProgress, request,
                         [onProgress = std::move(onProgress)](qint64 received, qint64 total) {
                             if (total > 0) onProgress(static_cast<double>(received) / static_cast<double>(total));
                         });
    return completion;
}

} // namespace

Completion<Reply> Head(const QString &address, const Headers &headers) {
    return Send(&QNetworkAccessManager::head, address, headers, {});
}

Completion<Reply> Get(const QString &address, const Headers &headers, std::function<void(double)> onProgress) {
    return Send(&QNetworkAccessManager::get, address, headers, std::move(onProgress));
}

} // namespace Http
