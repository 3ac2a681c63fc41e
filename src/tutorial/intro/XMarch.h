// Columns that march to the castle of the intro, halt, continue and fight.
#pragma once
#include "platform/Routine.h"
#include "state/PlayerSide.h"
#include "tutorial/intro/MapObjectCollisionHelper.h"
#include "tutorial/intro/MapObjectProjectileHelper.h"
#include "tutorial/intro/MapObjectsGroupCreator.h"
#include "tutorial/intro/PathHelper.h"

namespace Qorn::Marches {

struct MarchData {
    QVector3D start, end;
    std::vector<TroopsData::TroopData> troops;
    int Rows = 0, ArmySize = 0; // ArmySize: figures per row
    float speed = 0.3f;         // tenths of the way per second
    bool IsLongRanger = false;  // halts last
};

class XMarch : public Map::MapObjectsGroupController {
  public:
    using State = Map::MapObject::State;
    static constexpr float pathTime = 10;

    XMarch(const MarchData &data, PlayerSide side, const Map::MapObjectsData &graphics);

    void UpdateMarch(double seconds);
    void OnEnterBattle() {
        if (!BattleTarget) MarchState = State::Battle;
    }
    void DestroyMarch(); // ends its own fight; unused, like the next one
    static bool IsPointOnSegment(const QVector3D &from, const QVector3D &to, const QVector3D &point);
    Routine<> IChangeSpeed(float multiplier, double delay);

    State CurrentState() const override { return MarchState; }
    QVector3D CurrentPosition() const override { return Helper.CurrentPosition(); }

    MarchData marchData;
    PathHelper Helper;
    State MarchState = State::Idle;
    Map::MapObjectCollisionHelper *BattleTarget = nullptr; // its own opponent; null in the common attack
    float SpeedMultiplier = 0;
    routine::Owner change; // of the speed; a new one replaces it
    std::vector<std::unique_ptr<Map::MapObjectProjectileHelper>> weapons;
};

class XMarchManager {
  public:
    std::vector<MarchData> marchesData;
    Map::MapObjectsData graphics;
    Event<> AllStand; // the last ones have halted
    Event<const Map::MapObjectProjectileHelper &> ProjectileStarted;
    std::vector<std::unique_ptr<XMarch>> m_Marches;

    void GenerateMarches(PlayerSide side);
    void Update(double seconds);
    void PauseTroops();
    void UnPauseTroops();
    void StartAttack();
};

} // namespace Qorn::Marches
