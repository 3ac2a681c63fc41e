#include "session/AWS4Signer.h"
#include <QCryptographicHash>
#include <QMessageAuthenticationCode>
#include <QUrl>
#include <QUrlQuery>
#include <algorithm>

namespace {

QByteArray Hash(const QByteArray &text) { return QCryptographicHash::hash(text, QCryptographicHash::Sha256).toHex(); }

QByteArray ComputeKeyedHash(const QByteArray &key, const QByteArray &text) {
    return QMessageAuthenticationCode::hash(text, key, QCryptographicHash::Sha256);
}

QByteArray CanonicalizeQuery(const QUrl &url) {
    auto pairs = QUrlQuery(url).queryItems(QUrl::FullyEncoded);
    std::sort(pairs.begin(), pairs.end());
    QStringList texts;
    for (const auto &[name, value] : pairs) texts.append(name + "=" + value);
    return texts.join("&").toUtf8();
}

QByteArray Timestamp(DateTime time) {
    const auto day = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss clock(std::chrono::floor<std::chrono::seconds>(time - day));
    return QString::asprintf("%04d%02u%02uT%02d%02d%02dZ", int(date.year()), unsigned(date.month()),
                             unsigned(date.day()), int(clock.hours().count()), int(clock.minutes().count()),
                             int(clock.seconds().count()))
        .toLatin1();
}

} // namespace

const QByteArray AWS4SignerForAuthorizationHeader::EmptyBodyHash = Hash({});

QByteArray AWS4SignerForAuthorizationHeader::ComputeSignature(Http::Headers &headers, const QByteArray &accessKey,
                                                              const QByteArray &secretKey, DateTime now) const {
    const QUrl url(EndpointUri);
    const QByteArray time = Timestamp(now);
    headers.emplace_back("X-Amz-Date", time);
    headers.emplace_back("Host", url.host().toUtf8() + (url.port() < 0 ? "" : ":" + QByteArray::number(url.port())));

    Http::Headers canonical;
    for (const auto &[name, value] : headers) canonical.emplace_back(name.toLower(), value.simplified());
    std::sort(canonical.begin(), canonical.end());
    QByteArray lines;
    QByteArrayList names;
    for (const auto &[name, value] : canonical) {
        lines += name + ":" + value + "\n";
        names.append(name);
    }
    const QByteArray signedHeaders = names.join(';');

    const QByteArray path = QUrl::toPercentEncoding(url.path().isEmpty() ? "/" : url.path(), "/:");
    const QByteArray request =
        QByteArrayList{HttpMethod, path, CanonicalizeQuery(url), lines, signedHeaders, EmptyBodyHash}.join('\n');

    const QByteArray date = time.left(8);
    const QByteArray scope = QByteArrayList{date, Region, Service, "aws4_request"}.join('/');
    const QByteArray text = QByteArrayList{"AWS4-HMAC-SHA256", time, scope, Hash(request)}.join('\n');
    QByteArray key = "AWS4" + secretKey;
    for (const QByteArray &part : {date, Region, Service, QByteArray("aws4_request")})
        key = ComputeKeyedHash(key, part);

    return "AWS4-HMAC-SHA256 Credential=" + accessKey + "/" + scope + ", SignedHeaders=" + signedHeaders
           + ", Signature=" + ComputeKeyedHash(key, text).toHex();
}
