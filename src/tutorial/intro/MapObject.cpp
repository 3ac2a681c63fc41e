#include "tutorial/intro/MapObject.h"
#include "core/utils/Geometry.h"
#include "platform/Log.h"
#include <cmath>

using Qorn_Utils::GetDirectionXZ;

namespace Qorn::Map {

constexpr float samePlace = 1e-10f, stillness = 1e-5f; // squared distances
constexpr int smallTurn = 20;                          // degrees; made in place, without steps

bool MapObject::IsAt(const QVector3D &place) const { return (place - localPosition).lengthSquared() < samePlace; }

void MapObject::RegisterPosition() {
    registeredPosition_ = {GetDirectionXZ({}, localPosition), localPosition.length()};
}

QVector3D MapObject::GetTargetLocalPosition(int heading) {
    if (!registeredPosition_) {
        Log::Error("A figure has no place in its formation and stands in the middle.");
        registeredPosition_ = {0, 0};
    }
    const auto [angle, distance] = *registeredPosition_;
    const double turn = (heading + angle) % 360 * M_PI / 180;
    return {distance * static_cast<float>(std::sin(turn)), 0, distance * static_cast<float>(std::cos(turn))};
}

void MapObject::SetTargetPosition(int heading) { target_ = GetTargetLocalPosition(heading); }

void MapObject::Init(const MapObjectsGroupController &group) {
    parent_ = &group;
    orientation_ = unturned;
    SetTargetPosition(group.CurrentOrientation);
    localPosition = target_;
    last_ = GetPositionInMapSpace();
    state_ = State::Moving;
}

void MapObject::DoUpdate(double seconds) {
    if (!IsAt(target_)) {
        const QVector3D way = target_ - localPosition;
        const float left = way.length(), step = speed * static_cast<float>(seconds);
        localPosition = left < 2 * step ? target_ : localPosition + way * (step / left);
    }
    const int heading = parent_->CurrentOrientation;
    if ((!IsAt(target_) && orientation_ != unturned) || orientation_ == heading) return;
    SetTargetPosition(heading);
    // A figure that has to walk faces its destination.
    const bool turnsInPlace = std::abs(orientation_ - heading) < smallTurn || IsAt(target_);
    orientation_ = turnsInPlace ? heading : GetDirectionXZ(localPosition, target_);
}

void MapObject::DoStateUpdate() {
    if (!parent_) return;
    const QVector3D place = GetPositionInMapSpace();
    const bool isStill = (place - last_).lengthSquared() <= stillness;
    SetState(!isStill ? State::Moving : parent_->CurrentState() == State::Battle ? State::Battle : State::Idle);
    last_ = place;
}

void MapObject::SetState(State state) {
    if (state == state_) return;
    state_ = state;
    (state == State::Battle ? OnEnterBattle : OnExitBattle)();
}

QVector3D MapObject::GetPositionInMapSpace() const {
    return parent_ ? parent_->Place() + localPosition : localPosition;
}

int MapObject::SortOrder() const {
    constexpr float granularity = 100;
    return static_cast<int>(-GetPositionInMapSpace().z() * granularity);
}

void MapObjectsGroupController::Init(int heading) {
    CurrentOrientation = heading;
    for (const auto &figure : troops) figure->Init(*this);
}

void MapObjectsGroupController::DoUpdate(double seconds) {
    constexpr int stateUpdateFrames = 3;
    place_ = CurrentPosition();
    for (const auto &figure : troops) figure->DoUpdate(seconds);
    if (++frame_ % stateUpdateFrames) return;
    for (const auto &figure : troops) figure->DoStateUpdate();
}

} // namespace Qorn::Map
