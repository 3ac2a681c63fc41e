#include "core/device/HTTPRequestManager.h"

namespace HTTPRequestManager {

static Routine<> DoRequest(Http::Request request, OnResponse onSuccess, OnResponse onFail) {
    const Http::Reply reply = co_await Http::Send(std::move(request));
    if (reply.error.isEmpty())
        onSuccess(QString::fromUtf8(reply.body));
    else
        onFail(reply.error);
}

void GET(const QUrl &url, const Http::Headers &headers, OnResponse onSuccess, OnResponse onFail) {
    Http::Request request(url);
    request.headers = headers;
    StartRoutine(DoRequest(std::move(request), std::move(onSuccess), std::move(onFail)));
}

void POST(const QUrl &url, const Http::Headers &form, const Http::Headers &headers, OnResponse onSuccess,
          OnResponse onFail) {
    Http::Request request(url, "POST");
    request.headers = headers;
    request.headers.push_back(Http::formType);
    request.body = Http::EncodeForm(form);
    StartRoutine(DoRequest(std::move(request), std::move(onSuccess), std::move(onFail)));
}

} // namespace HTTPRequestManager
