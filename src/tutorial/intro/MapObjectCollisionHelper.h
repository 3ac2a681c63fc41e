// The eight slots around a fighter, one for every 45 degrees, in which others stand, so that attackers spread around
// their target. Registration is mutual.
#pragma once
#include "platform/Event.h"
#include <QVector3D>
#include <array>

namespace Qorn::Map {

class MapObjectCollisionHelper {
  public:
    static constexpr int slotsCount = 8, none = -1;

    QVector3D position;
    float radius = 0.5f;
    Event<MapObjectCollisionHelper &> onRegister, onUnregister;

    MapObjectCollisionHelper() = default;
    MapObjectCollisionHelper(const MapObjectCollisionHelper &) = delete;
    ~MapObjectCollisionHelper() { ClearListeners(); }

    void RegisterCollisionObject(MapObjectCollisionHelper &other); // or moves it to a better slot
    void UnRegisterCollisionObject(MapObjectCollisionHelper &other, bool raiseEvents = true);
    void CheckRegisteredObjectsDirection(MapObjectCollisionHelper &other); // after it has moved
    void ClearListeners();

    // Returns `none` if all slots are taken except, perhaps, the opposite one.
    int GetAvailableDirection(const MapObjectCollisionHelper &other) const;
    int GetClosestFreeDir(int direction) const;
    QVector3D GetTargetSafePositon(int direction, float added) const;
    QVector3D GetTargetSafePositon(const MapObjectCollisionHelper &other) const; // the origin if not registered
    MapObjectCollisionHelper *GetTargetForBattle() const;
    QVector3D GetPointInRangeFromPosition(const QVector3D &from, const QVector3D &toward, float added) const;
    QVector3D GetPointInRange(const QVector3D &toward, float added) const {
        return GetPointInRangeFromPosition(position, toward, added);
    }
    bool HasAnyRegisteredObject() const { return GetTargetForBattle(); }
    bool HasRegisteredObject(const MapObjectCollisionHelper &other) const { return SlotOf(other) != none; }

  private:
    using PositionSlot = std::vector<MapObjectCollisionHelper *>;
    int SlotOf(const MapObjectCollisionHelper &other) const;

    std::array<PositionSlot, slotsCount> battleSlots_;
};

} // namespace Qorn::Map
