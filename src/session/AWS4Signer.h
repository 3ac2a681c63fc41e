// Signs web requests without a body for a cloud storage service: Signature Version 4 in the Authorization header.
#pragma once
#include "platform/Http.h"
#include "platform/Time.h"

struct AWS4SignerForAuthorizationHeader {
    QString EndpointUri;
    QByteArray HttpMethod, Service, Region;

    // Returns the value of the Authorization header and adds the others that the signature needs. Remove "Host" before
    // sending, because the web request sets it itself.
    QByteArray ComputeSignature(Http::Headers &headers, const QByteArray &accessKey, const QByteArray &secretKey,
                                DateTime now) const;

    static const QByteArray EmptyBodyHash;
};
