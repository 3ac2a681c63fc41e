#include "platform/PngHeader.h"
#include <QResource>
#include <QtEndian>

PngHeader::PngHeader(const QString &file) {
    const QByteArray content = QResource(file).uncompressedData(); // not copied
    constexpr qsizetype signature = 8, frame = 12; // around each chunk: length and type before it, checksum after it
    for (QByteArrayView rest = QByteArrayView(content).sliced(std::min(signature, content.size()));
         rest.size() > frame;) {
        const auto length = std::min<qsizetype>(qFromBigEndian<quint32>(rest.data()), rest.size() - frame);
        const QByteArrayView kind = rest.sliced(4, 4), part = rest.sliced(8, length);
        if (kind == "IDAT") break;
        if (kind == "IHDR" && length >= 8)
            size = {qFromBigEndian<qint32>(part.data()), qFromBigEndian<qint32>(part.data() + 4)};
        else if (const qsizetype end = part.indexOf('\0'); kind == "tEXt" && end >= 0)
            texts[part.first(end).toByteArray()] = part.sliced(end + 1).toByteArray();
        rest = rest.sliced(frame + length);
    }
}
