// Pictures as they were drawn once, kept on disk for later starts: to read one costs nothing but its pixels, to draw it
// anew takes the start's largest share. One file holds them all, and begins anew when little of it is wanted.
#pragma once
#include <QByteArray>
#include <QImage>

namespace DrawnPictures {

// The key tells everything that the picture depends on.
QImage Find(const QByteArray &key); // null when there is none
void Keep(const QByteArray &key, const QImage &image);

} // namespace DrawnPictures
