#include "platform/Http.h"
#include "platform/Compression.h"
#include <QCoreApplication>
#include <QNetworkAccessManager>
#include <QNetworkReply>

namespace Http {

const Headers::value_type formType{"Content-Type", "application/x-www-form-urlencoded"};

namespace {

constexpr int patience = 30'000; // ms without receiving data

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

// Returns false if the body is damaged or incomplete. Qt doesn't report every connection that ends within a reply: none
// if Qt decompresses the reply itself, and depending on when the data arrives, not all of the others either.
bool TakeBody(QNetworkReply &answer, QByteArray &body) {
    body = answer.readAll();
    if (answer.operation() == QNetworkAccessManager::HeadOperation) return true;
    const bool complete = answer.hasRawHeader("Transfer-Encoding") // with it, the length counts for nothing
                          || body.size() >= answer.header(QNetworkRequest::ContentLengthHeader).toLongLong();
    const bool isCompressed = answer.rawHeader("Content-Encoding").compare("gzip", Qt::CaseInsensitive) == 0;
    if (!isCompressed || body.isEmpty()) return complete;
    const auto plain = Compression::Decompress(body, Compression::Header::Gzip);
    body = plain.value_or(QByteArray());
    return complete && plain;
}

Reply Read(QNetworkReply &answer) {
    Reply reply;
    reply.status = answer.attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (answer.error() != QNetworkReply::NoError) {
        reply.error = answer.errorString();
        reply.failure = reply.status == 0     ? Failure::Connection
                        : reply.status >= 300 ? Failure::Protocol
                                              : Failure::Data;
    }
    if (!TakeBody(answer, reply.body) && reply.IsOk()) {
        reply.error = "The reply is damaged or incomplete.";
        reply.failure = Failure::Data;
    }
    for (const auto &[name, value] : answer.rawHeaderPairs()) reply.headers[name.toLower()] = value;
    return reply;
}

} // namespace

Routine<Reply> Send(Request request) {
    QNetworkRequest head(request.url);
    head.setTransferTimeout(patience);
    head.setRawHeader("Accept-Encoding", "gzip"); // with this, Qt leaves the decompression to TakeBody
    for (const auto &[name, value] : request.headers) head.setRawHeader(name, value);
    if (!request.headers.empty())
        head.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::SameOriginRedirectPolicy);
    const std::unique_ptr<QNetworkReply, End> answer(
        request.method == "HEAD"  ? Network().head(head) // a custom request would wait for a body that never comes
        : request.method == "GET" ? Network().get(head)  // the only one that also reads local files
                                  : Network().sendCustomRequest(head, request.method, request.body));

    Completion<bool> inTime;
    QObject::connect(answer.get(), &QNetworkReply::finished, answer.get(), [&inTime] { inTime.Complete(true); });
    if (request.onProgress)
        QObject::connect(answer.get(), &QNetworkReply::downloadProgress, answer.get(),
                         [&](qint64 received, qint64 total) {
                             if (total > 0)
                                 request.onProgress(static_cast<double>(received) / static_cast<double>(total));
                         });
    FrameLoop::Pending late;
    if (request.timeOut > 0) late = FrameLoop::After(request.timeOut, [&inTime] { inTime.Complete(false); });

    if (co_await inTime) co_return Read(*answer);
    Reply reply;
    reply.failure = Failure::TimedOut;
    reply.error = "The server did not answer in time.";
    co_return reply;
}

Routine<Reply> Head(QString address, Headers headers, double timeOut) {
    Request request(address, "HEAD");
    request.headers = std::move(headers);
    request.timeOut = timeOut;
    return Send(std::move(request));
}

Routine<Reply> Get(QString address, Headers headers, Progress onProgress) {
    Request request(address);
    request.headers = std::move(headers);
    request.onProgress = std::move(onProgress);
    return Send(std::move(request));
}

QByteArray EncodeForm(const Headers &fields) {
    QByteArrayList pairs;
    for (const auto &[name, value] : fields) pairs.append(name.toPercentEncoding() + "=" + value.toPercentEncoding());
    return pairs.join('&');
}

} // namespace Http
