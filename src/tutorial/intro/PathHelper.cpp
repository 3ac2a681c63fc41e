#include "tutorial/intro/PathHelper.h"
#include "core/utils/Geometry.h"
#include <algorithm>

namespace Qorn::Marches {

QVector3D PathSegment::PositionAt(float time) const {
    if (time <= 0) return startPosition;
    if (time >= endTime) return endPosition;
    return startPosition + (endPosition - startPosition) * std::clamp((time - startTime) / TotalTime(), 0.f, 1.f);
}

void PathHelper::Init(std::vector<PathSegment> segments) {
    segments_ = std::move(segments);
    const PathSegment *before = nullptr;
    for (PathSegment &segment : segments_) {
        if (segment.startPosition != segment.endPosition)
            segment.Orientation = Qorn_Utils::GetDirectionXZ(segment.startPosition, segment.endPosition);
        else if (before)
            segment.Orientation = before->Orientation;
        before = &segment;
    }
    Update(0);
}

void PathHelper::Update(double time) {
    time_ += static_cast<float>(time);
    if (const PathSegment *segment = CurrentSegment()) position_ = segment->PositionAt(time_);
}

const PathSegment *PathHelper::CurrentSegment() const {
    if (segments_.empty()) return nullptr;
    const auto found = std::find_if(segments_.begin(), segments_.end(),
                                    [this](const PathSegment &segment) { return segment.endTime > time_; });
    return found == segments_.end() ? &segments_.back() : &*found;
}

} // namespace Qorn::Marches
