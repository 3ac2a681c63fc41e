// What stands at the head of a PNG file that is part of the program: its size, and the texts that it brings along.
// An image reader would load every decoder first.
#pragma once
#include <QByteArray>
#include <QHash>
#include <QSize>

struct PictureHead {
    explicit PictureHead(const QString &file);
    QSize size; // empty when there is no such picture
    QHash<QByteArray, QByteArray> texts;
};
