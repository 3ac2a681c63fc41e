#include "core/utils/Geometry.h"
#include <algorithm>
#include <cmath>

namespace Qorn_Utils {

static int Heading(float across, float ahead) {
    const float degrees = std::atan2(across, ahead) * 57.29578f;
    return static_cast<int>(degrees < 0 ? degrees + 360 : degrees) % 360;
}

int GetDirectionXZ(const QVector3D &start, const QVector3D &end) {
    return Heading(end.x() - start.x(), end.z() - start.z());
}
int GetDirectionXY(const QVector2D &start, const QVector2D &end) {
    return Heading(end.y() - start.y(), end.x() - start.x());
}

int ClampInt(int value, int max) { return (value % max + max) % max; }

bool CircleCircleCollision(const QVector3D &centre1, float radius1, const QVector3D &centre2, float radius2) {
    return centre1.distanceToPoint(centre2) < radius1 + radius2;
}

int CircleLineCollision(const QVector2D &from, const QVector2D &to, const QVector2D &centre, float radius,
                        QVector2D &p1, QVector2D &p2) {
    p1 = p2 = {};
    const QVector2D d = from - to, f = from - centre;
    const float a = QVector2D::dotProduct(d, d), b = 2 * QVector2D::dotProduct(f, d);
    const float discriminant = b * b - 4 * a * (f.lengthSquared() - radius * radius);
    if (discriminant < 0) return 0;
    const float root = std::sqrt(discriminant);
    p1 = from + d * ((root - b) / (2 * a));
    if (discriminant > 0) {
        p2 = from + d * ((-b - root) / (2 * a));
        if (pointOnLine(p2, from, to)) return 2;
    }
    return pointOnLine(p1, from, to) ? 1 : 0;
}

bool pointOnLine(const QVector2D &point, const QVector2D &start, const QVector2D &end) {
    const auto between = [](float value, float a, float b) {
        return value >= std::min(a, b) && value <= std::max(a, b);
    };
    return between(point.x(), start.x(), end.x()) && between(point.y(), start.y(), end.y());
}

std::vector<QVector3D> PathControlPointGenerator(const std::vector<QVector3D> &points) {
    const std::size_t n = points.size();
    const bool closed = (points.front() - points.back()).lengthSquared() < 1e-10f;
    std::vector<QVector3D> path;
    path.reserve(n + 2);
    path.push_back(closed ? points[n - 2] : 2 * points[0] - points[1]);
    path.insert(path.end(), points.begin(), points.end());
    path.push_back(closed ? points[1] : 2 * points[n - 1] - points[n - 2]);
    return path;
}

QVector3D Interp(const std::vector<QVector3D> &controlPoints, float t) {
    const int sections = static_cast<int>(controlPoints.size()) - 3;
    const int i = std::min(static_cast<int>(t * sections), sections - 1);
    const float u = t * sections - i;
    const QVector3D &a = controlPoints[i], &b = controlPoints[i + 1], &c = controlPoints[i + 2],
                    &d = controlPoints[i + 3];
    return 0.5f * ((3 * b - a - 3 * c + d) * (u * u * u) + (2 * a - 5 * b + 4 * c - d) * (u * u) + (c - a) * u + 2 * b);
}

std::vector<QVector3D> GenerateSmoothPath(const std::vector<QVector3D> &points) {
    if (points.size() < 2) return points;
    const std::vector<QVector3D> controlPoints = PathControlPointGenerator(points);
    std::vector<QVector3D> path(points.size() * 20);
    for (std::size_t k = 0; k < path.size(); ++k)
        path[k] = Interp(controlPoints, static_cast<float>(k + 1) / static_cast<float>(path.size()));
    return path;
}

std::vector<QVector3D> SmoothLine(const std::vector<QVector3D> &points, float segmentSize) {
    if (points.size() < 2 || !(segmentSize > 0)) return points;
    const std::size_t last = points.size() - 1;
    const auto slope = [&](std::size_t k) {
        const std::size_t before = k > 0 ? k - 1 : 0, after = std::min(k + 1, last);
        return (points[after] - points[before]) / static_cast<float>(after - before);
    };
    std::vector<QVector3D> line;
    for (std::size_t k = 0; k < last; ++k) {
        const QVector3D &a = points[k], &b = points[k + 1], slopeA = slope(k), slopeB = slope(k + 1);
        line.push_back(a);
        const int steps = static_cast<int>(a.distanceToPoint(b) / segmentSize);
        for (int j = 1; j < steps; ++j) {
            const float u = static_cast<float>(j) / static_cast<float>(steps), v = 1 - u;
            line.push_back(v * v * (1 + 2 * u) * a + u * u * (3 - 2 * u) * b + u * v * (v * slopeA - u * slopeB));
        }
    }
    line.push_back(points[last]);
    return line;
}

} // namespace Qorn_Utils
