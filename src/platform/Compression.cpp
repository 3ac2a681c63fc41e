#include "platform/Compression.h"
#include <limits>
#include <new>
#include <zlib.h>

namespace Compression {

// Processes the stream to its end through a buffer. Returns false if the data is damaged or incomplete, or if there is
// more to come when the result has reached the given size.
template<class Step> static bool Finish(z_stream &stream, QByteArrayView data, QByteArray &result, Step step,
                                        qsizetype most = std::numeric_limits<qsizetype>::max()) {
    stream.next_in = reinterpret_cast<Bytef *>(const_cast<char *>(data.constData()));
    stream.avail_in = static_cast<uInt>(data.size());
    QByteArray buffer(64 * 1024, Qt::Uninitialized);
    int status = Z_OK;
    while (status == Z_OK && result.size() < most) {
        stream.next_out = reinterpret_cast<Bytef *>(buffer.data());
        stream.avail_out = static_cast<uInt>(buffer.size());
        status = step(&stream, Z_FINISH);
        if (status == Z_BUF_ERROR && stream.avail_out == 0) status = Z_OK; // the buffer is full; there is more output
        result.append(buffer.constData(), buffer.size() - stream.avail_out);
    }
    return status == Z_STREAM_END;
}

QByteArray Compress(const QByteArray &data) {
    z_stream stream = {};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_HUFFMAN_ONLY) != Z_OK)
        throw std::bad_alloc();
    QByteArray result;
    Finish(stream, data, result, deflate);
    deflateEnd(&stream);
    return result;
}

std::optional<QByteArray> Decompress(const QByteArray &data, Header header) {
    z_stream stream = {};
    if (inflateInit2(&stream, header == Header::Gzip ? 16 + MAX_WBITS : -MAX_WBITS) != Z_OK) throw std::bad_alloc();
    QByteArray result;
    constexpr qsizetype most = 256 * 1024 * 1024; // a small download could unpack to gigabytes
    bool isComplete = Finish(stream, data, result, inflate, most);
    // Some programs compress a file in parts: several gzip streams, one after the other.
    const auto rest = [&] { return QByteArrayView(data).last(stream.avail_in); };
    while (isComplete && header == Header::Gzip && rest().startsWith("\x1f\x8b")) {
        inflateReset(&stream);
        isComplete = Finish(stream, rest(), result, inflate, most);
    }
    inflateEnd(&stream);
    return isComplete ? std::optional(result) : std::nullopt;
}

} // namespace Compression
