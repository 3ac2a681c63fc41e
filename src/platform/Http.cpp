#include "platform/Http.h"
#include <QCoreApplication>
#include <QNetworkAccessManager>
#include <QNetworkReply>

namespace Http {

const Fields::value_type formType{"Content-Type", "application/x-www-form-urlencoded"};

namespace {

QNetworkAccessManager &Network() {
    static auto *network = new QNetworkAccessManager(QCoreApplication::instance());
    return *network;
}

struct End {
    void operator()(QNetworkReply *reply) const {
        reply->disconnect();
        reply->abort();
        reply->deleteLater();
    }
};

} // namespace

Routine<Reply> Send(Request request) {
    QNetworkRequest head(request.url);
    for (const auto &[name, value] : request.headers) head.setRawHeader(name, value);
    const std::unique_ptr<QNetworkReply, End> reply(Network().sendCustomRequest(head, request.method, request.body));

    Completion<bool> inTime;
    QObject::connect(reply.get(), &QNetworkReply::finished, reply.get(), [&inTime] { inTime.Complete(true); });
    if (request.onProgress)
        QObject::connect(reply.get(), &QNetworkReply::downloadProgress, reply.get(),
                         [&](qint64 received, qint64 total) {
                             if (total > 0)
                                 request.onProgress(static_cast<double>(received) / static_cast<double>(total));
                         });
    FrameLoop::Pending late;
    if (request.timeOut > 0) late = FrameLoop::After(request.timeOut, [&inTime] { inTime.Complete(false); });

    Reply result;
    if (!co_await inTime) {
        result.error = "The server did not answer in time.";
        result.isLate = true;
        co_return result;
    }
    result.body = reply->readAll();
    result.status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    for (const auto &[name, value] : reply->rawHeaderPairs()) result.headers[name.toLower()] = value;
    if (reply->error() != QNetworkReply::NoError) result.error = reply->errorString();
    co_return result;
}

QByteArray EncodeForm(const Fields &fields) {
    QByteArrayList pairs;
    for (const auto &[name, value] : fields) pairs.append(name.toPercentEncoding() + "=" + value.toPercentEncoding());
    return pairs.join('&');
}

} // namespace Http
