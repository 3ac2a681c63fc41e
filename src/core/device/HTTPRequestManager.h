// Requests to outside services, for callers that are told the outcome. Routines await Http::Send themselves.
#pragma once
#include "platform/Http.h"

namespace HTTPRequestManager {

using OnResponse = std::function<void(const QString &)>; // the body of the reply, or what went wrong

void GET(const QUrl &url, const Http::Headers &headers, OnResponse onSuccess, OnResponse onFail);
void POST(const QUrl &url, const Http::Headers &form, const Http::Headers &headers, OnResponse onSuccess,
          OnResponse onFail);

} // namespace HTTPRequestManager

// Where the game's web content lies. No address is built in.
namespace WebAssetManager {
inline QString StaticResourceBaseUrl, AppBaseUrl;
} // namespace WebAssetManager
