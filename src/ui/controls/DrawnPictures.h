// Pictures as they were drawn once, kept on disk for later starts: reading one costs nothing but its pixels, where drawing
// it anew takes the start's largest share. All stand in one file, which begins anew when it has grown too large.
#pragma once
#include <QByteArray>
#include <QImage>

namespace DrawnPictures {

// The key tells everything that the picture depends on, its source's age too.
QImage Find(const QByteArray &key); // null when there is none
void Keep(const QByteArray &key, const QImage &image);

} // namespace DrawnPictures
