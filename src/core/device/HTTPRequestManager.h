// Requests to outside services, for callers that are told the outcome. Routines await Http::Send themselves.
#pragma once
#include "platform/Http.h"

namespace HTTPRequestManager {

using OnResponse = std::function<void(const QString &)>; // the body of the reply, or what went wrong

void GET(const QString &url, const Http::Fields &headers, OnResponse onSuccess, OnResponse onFail);
void POST(const QString &url, const Http::Fields &form, const Http::Fields &headers, OnResponse onSuccess,
          OnResponse onFail);

} // namespace HTTPRequestManager
