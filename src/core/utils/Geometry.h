// Directions on the map, circles, and smooth paths through points.
#pragma once
#include <QVector2D>
#include <QVector3D>
#include <vector>

namespace Qorn_Utils {

// Whole degrees from 0 to 359.
int GetDirectionXZ(const QVector3D &start, const QVector3D &end); // on the ground: 0 toward +z, 90 toward +x
int GetDirectionXY(const QVector2D &start, const QVector2D &end); // on the screen: 0 toward +x, 90 toward +y

int ClampInt(int value, int max); // wraps around, so that -1 is the last index of max

bool CircleCircleCollision(const QVector3D &centre1, float radius1, const QVector3D &centre2, float radius2);
// Where the line through a segment meets a circle: 2 when p2 lies within the segment's bounds, else 1 when p1 does.
int CircleLineCollision(const QVector2D &from, const QVector2D &to, const QVector2D &centre, float radius,
                        QVector2D &p1, QVector2D &p2);
bool pointOnLine(const QVector2D &point, const QVector2D &start, const QVector2D &end); // within the segment's bounds

// A curve through all points: 20 places for each, without the first point itself.
std::vector<QVector3D> GenerateSmoothPath(const std::vector<QVector3D> &points);
std::vector<QVector3D> PathControlPointGenerator(const std::vector<QVector3D> &points); // of two points or more
QVector3D Interp(const std::vector<QVector3D> &controlPoints, float t);                 // t from 0 to 1

// The points themselves, with places of a smooth curve between them about so far apart.
std::vector<QVector3D> SmoothLine(const std::vector<QVector3D> &points, float segmentSize);

} // namespace Qorn_Utils
