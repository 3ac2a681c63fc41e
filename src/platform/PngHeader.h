// The size and the text entries in the header of a PNG file from the program's resources.
// QImageReader would load every image plugin first.
#pragma once
#include <QByteArray>
#include <QHash>
#include <QSize>

struct PngHeader {
    explicit PngHeader(const QString &file);
    QSize size; // empty when there is no such picture
    QHash<QByteArray, QByteArray> texts;
};
