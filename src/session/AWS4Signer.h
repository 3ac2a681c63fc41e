// Signs web requests to a cloud storage service, so that it knows who asks: Signature Version 4 in the Authorization
// header, for requests without a body.
#pragma once
#include "platform/Http.h"
#include "platform/Time.h"

struct AWS4SignerForAuthorizationHeader {
    QString EndpointUri;
    QByteArray HttpMethod, Service, Region;

    // The value of the Authorization header. Adds the headers that the signature needs beside those given; of them the
    // web request sets "Host" by itself.
    QByteArray ComputeSignature(Http::Headers &headers, const QByteArray &accessKey, const QByteArray &secretKey,
                                DateTime now) const;

    static const QByteArray EmptyBodyHash;
};
