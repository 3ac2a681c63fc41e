// The figures of the intro's battle: a soldier who walks to his place in a formation, turns and fights, and the group
// that moves as one. The ground is the x-z plane; headings are whole degrees from ahead (+z) to the right (+x).
#pragma once
#include "platform/Event.h"
#include <QVector3D>
#include <optional>

namespace Qorn::Map {

class MapObjectsGroupController;

class MapObject {
  public:
    enum class State { Idle, Moving, Battle };
    static constexpr int unturned = -1;

    int type = 0, tier = 1;                         // select its picture
    bool CanSpawnProjectile = false, IsFar = false; // IsFar: with the range of a siege engine
    float speed = 0.2f, scale = 1;
    QVector3D localPosition; // relative to the middle of the group

    Event<> OnEnterBattle, OnExitBattle;

    void RegisterPosition(); // makes the current position its place in the formation
    void Init(const MapObjectsGroupController &group);
    void DoUpdate(double seconds);
    void DoStateUpdate(); // every few frames
    void SetTargetPosition(int heading);

    State CurrentState() const { return state_; }
    int CurrentOrientation() const { return orientation_; }
    QVector3D GetPositionInMapSpace() const;
    int SortOrder() const; // the nearer, the higher

  private:
    struct ObjectPositionHelper {
        int angle = 0;
        float distance = 0;
    };
    QVector3D GetTargetLocalPosition(int heading);
    bool IsAt(const QVector3D &place) const;
    void SetState(State state);

    std::optional<ObjectPositionHelper> registeredPosition_;
    const MapObjectsGroupController *parent_ = nullptr;
    State state_ = State::Idle;
    int orientation_ = unturned;
    QVector3D target_, last_;
};

class MapObjectsGroupController {
  public:
    virtual ~MapObjectsGroupController() = default;

    int CurrentOrientation = 0;
    std::vector<std::unique_ptr<MapObject>> troops;

    virtual MapObject::State CurrentState() const { return MapObject::State::Idle; }
    virtual QVector3D CurrentPosition() const { return {}; }

    void Init(int heading);
    virtual void DoUpdate(double seconds);

    const QVector3D &Place() const { return place_; } // the group's position at the last update

  protected:
    QVector3D place_;

  private:
    int frame_ = 0;
};

} // namespace Qorn::Map
