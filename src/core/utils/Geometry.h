// Directions, collisions with circles, and smooth paths through points.
#pragma once
#include <QVector2D>
#include <QVector3D>
#include <vector>

namespace Qorn_Utils {

// Directions in whole degrees, from 0 to 359.
int GetDirectionXZ(const QVector3D &start, const QVector3D &end); // on the ground: 0 toward +z, 90 toward +x
int GetDirectionXY(const QVector2D &start, const QVector2D &end); // on the screen: 0 toward +x, 90 toward +y

int ClampInt(int value, int max); // wraps around: -1 becomes max - 1

bool CircleCircleCollision(const QVector3D &centre1, float radius1, const QVector3D &centre2, float radius2);
// Intersects the line through a segment with a circle. Returns 2 if p2 is within the segment's bounds, 1 if only p1 is.
int CircleLineCollision(const QVector2D &from, const QVector2D &to, const QVector2D &centre, float radius,
                        QVector2D &p1, QVector2D &p2);
bool pointOnLine(const QVector2D &point, const QVector2D &start, const QVector2D &end); // in its bounding box

// A curve through all points, with 20 points for each; the first point itself is left out.
std::vector<QVector3D> GenerateSmoothPath(const std::vector<QVector3D> &points);
std::vector<QVector3D> PathControlPointGenerator(const std::vector<QVector3D> &points); // needs at least two points
QVector3D Interp(const std::vector<QVector3D> &controlPoints, float t);                 // t from 0 to 1

// The given points, with further ones in between on a smooth curve, about segmentSize apart.
std::vector<QVector3D> SmoothLine(const std::vector<QVector3D> &points, float segmentSize);

} // namespace Qorn_Utils
