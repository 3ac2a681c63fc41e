// Deflate streams in memory.
#pragma once
#include <QByteArray>
#include <optional>

namespace Compression {

enum class Header { None, Gzip };

// Returns a stream without a header. For data without repetitions, such as encrypted text: searching for them takes
// four times as long and saves nothing there.
QByteArray Compress(const QByteArray &data);
// Returns nothing if the stream is damaged, incomplete or longer than any file of the game.
std::optional<QByteArray> Decompress(const QByteArray &data, Header header);

} // namespace Compression
