// A path through positions that are reached at given times.
#pragma once
#include <QVector3D>
#include <vector>

namespace Qorn::Marches {

struct PathSegment {
    float startTime = 0, endTime = 0;
    QVector3D startPosition, endPosition;
    int Orientation = 0; // heading; a segment without movement keeps the previous one's

    float TotalTime() const { return endTime - startTime; }
    float TotalDistance() const { return startPosition.distanceToPoint(endPosition); }
    QVector3D PositionAt(float time) const;
};

class PathHelper {
  public:
    void Init(std::vector<PathSegment> segments);
    void Update(double time); // advances by that time

    const QVector3D &CurrentPosition() const { return position_; }
    const PathSegment *CurrentSegment() const; // the last one at the end; null without segments
    bool IsPathCompleted() const { return time_ >= EndTime(); }
    float EndTime() const { return segments_.empty() ? 0 : segments_.back().endTime; }
    QVector3D TargetPosition() const { return segments_.empty() ? QVector3D() : segments_.back().endPosition; }

  private:
    std::vector<PathSegment> segments_;
    float time_ = 0;
    QVector3D position_;
};

} // namespace Qorn::Marches
