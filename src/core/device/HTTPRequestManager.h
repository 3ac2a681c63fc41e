// Requests to external services, for callers that use callbacks. Routines await Http::Send instead.
#pragma once
#include "platform/Http.h"

namespace HTTPRequestManager {

using OnResponse = std::function<void(const QString &)>; // receives the body of the reply, or the error message

void GET(const QUrl &url, const Http::Headers &headers, OnResponse onSuccess, OnResponse onFail);
void POST(const QUrl &url, const Http::Headers &form, const Http::Headers &headers, OnResponse onSuccess,
          OnResponse onFail);

} // namespace HTTPRequestManager

// Addresses of the game's web content. None is built in.
namespace WebAssetManager {
inline QString StaticResourceBaseUrl, AppBaseUrl;
} // namespace WebAssetManager
