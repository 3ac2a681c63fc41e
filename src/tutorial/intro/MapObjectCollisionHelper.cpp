#include "tutorial/intro/MapObjectCollisionHelper.h"
#include "core/utils/Geometry.h"
#include <algorithm>
#include <cmath>

namespace Qorn::Map {

constexpr int slotAngle = 360 / MapObjectCollisionHelper::slotsCount;
constexpr int searchOrder[] = {0, -1, 1, -2, 2, -3, 3}; // never the opposite slot

static std::size_t Slot(int index) {
    return static_cast<std::size_t>(Qorn_Utils::ClampInt(index, MapObjectCollisionHelper::slotsCount));
}

int MapObjectCollisionHelper::SlotOf(const MapObjectCollisionHelper &other) const {
    const auto found = std::find_if(battleSlots_.begin(), battleSlots_.end(), [&](const PositionSlot &slot) {
        return std::find(slot.begin(), slot.end(), &other) != slot.end();
    });
    return found == battleSlots_.end() ? none : static_cast<int>(found - battleSlots_.begin());
}

int MapObjectCollisionHelper::GetAvailableDirection(const MapObjectCollisionHelper &other) const {
    const int angle = Qorn_Utils::GetDirectionXZ(position, other.position);
    const int nearest = angle / slotAngle + (angle % slotAngle > slotAngle / 2);
    for (const int step : searchOrder) {
        const std::size_t slot = Slot(nearest + step);
        if (battleSlots_[slot].empty() || battleSlots_[slot].front() == &other) return static_cast<int>(slot);
    }
    return none;
}

int MapObjectCollisionHelper::GetClosestFreeDir(int direction) const {
    if (direction < 0 || direction >= slotsCount) return direction;
    for (const int step : searchOrder)
        if (const std::size_t slot = Slot(direction + step); battleSlots_[slot].empty()) return static_cast<int>(slot);
    return direction;
}

void MapObjectCollisionHelper::UnRegisterCollisionObject(MapObjectCollisionHelper &other, bool raiseEvents) {
    const int slot = SlotOf(other);
    if (slot == none) return;
    std::erase(battleSlots_[Slot(slot)], &other);
    if (!raiseEvents) return;
    onUnregister(other);
    other.UnRegisterCollisionObject(*this);
}

void MapObjectCollisionHelper::RegisterCollisionObject(MapObjectCollisionHelper &other) {
    const int slot = GetAvailableDirection(other);
    const bool wasHere = HasRegisteredObject(other);
    // If there is no slot for the other one, the registration ends on both sides.
    UnRegisterCollisionObject(other, slot == none);
    if (slot == none) return;
    battleSlots_[Slot(slot)].push_back(&other);
    if (wasHere) return;
    onRegister(other);
    other.RegisterCollisionObject(*this);
    if (!other.HasRegisteredObject(*this)) UnRegisterCollisionObject(other); // the other one had no free slot
}

void MapObjectCollisionHelper::CheckRegisteredObjectsDirection(MapObjectCollisionHelper &other) {
    if (HasRegisteredObject(other)) RegisterCollisionObject(other);
}

void MapObjectCollisionHelper::ClearListeners() {
    while (MapObjectCollisionHelper *other = GetTargetForBattle()) UnRegisterCollisionObject(*other);
}

static QVector3D Toward(int direction) {
    const double angle = direction * slotAngle * M_PI / 180;
    return {static_cast<float>(std::sin(angle)), 0, static_cast<float>(std::cos(angle))};
}

QVector3D MapObjectCollisionHelper::GetTargetSafePositon(int direction, float added) const {
    return position + Toward(direction) * (radius + added);
}

QVector3D MapObjectCollisionHelper::GetTargetSafePositon(const MapObjectCollisionHelper &other) const {
    const int slot = SlotOf(other);
    return slot == none ? QVector3D() : GetTargetSafePositon(slot, other.radius);
}

MapObjectCollisionHelper *MapObjectCollisionHelper::GetTargetForBattle() const {
    for (const PositionSlot &slot : battleSlots_)
        if (!slot.empty()) return slot.front();
    return nullptr;
}

QVector3D MapObjectCollisionHelper::GetPointInRangeFromPosition(const QVector3D &from, const QVector3D &toward,
                                                                float added) const {
    return from + (toward - from).normalized() * (radius + added);
}

} // namespace Qorn::Map
