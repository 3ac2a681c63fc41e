// Disk cache of drawn pictures. Drawing them would take the largest share of the game's start; a cached one only costs
// reading its pixels. One file holds them all, and is started over when little of it is still used.
#pragma once
#include <QByteArray>
#include <QImage>

namespace PictureCache {

// The key must contain everything that the picture depends on.
QImage Find(const QByteArray &key); // null if not cached
void Add(const QByteArray &key, const QImage &image);

} // namespace PictureCache
