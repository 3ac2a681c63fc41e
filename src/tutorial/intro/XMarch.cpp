#include "tutorial/intro/XMarch.h"
#include "platform/Tween.h"
#include "tutorial/intro/Random.h"

namespace Qorn::Marches {

using Map::MapObject, Map::MapObjectProjectileHelper;

namespace {

// Shifts figures slightly out of line, which looks more natural.
class MarchCreator : public Map::MapObjectsGroupCreator {
  public:
    using MapObjectsGroupCreator::MapObjectsGroupCreator;

  protected:
    void SetupTroopsPositions() override {
        constexpr double most = 0.07;
        MapObjectsGroupCreator::SetupTroopsPositions();
        for (const auto &[row, figures] : troopsGrid)
            for (MapObject *figure : figures) {
                figure->localPosition += QVector3D(static_cast<float>(RandomBetween(-most, most)), 0,
                                                   static_cast<float>(RandomBetween(-most, most)));
                figure->RegisterPosition();
            }
    }
};

} // namespace

XMarch::XMarch(const MarchData &data, PlayerSide side, const Map::MapObjectsData &graphics)
    : marchData(data)
    , SpeedMultiplier(data.speed) {
    TroopsData composition;
    for (TroopsData::TroopData &troop : marchData.troops) {
        troop.tier = side == PlayerSide::North ? 1 : 2; // selects the look of the side
        composition.AddTroop(troop.tier, troop.type, troop.count);
    }
    Helper.Init({{0, pathTime, marchData.start, marchData.end}});
    MarchCreator creator(graphics);
    creator.Seed = 0;
    creator.Construct(*this, {composition, marchData.Rows, marchData.ArmySize});
    place_ = CurrentPosition();
    Init(Helper.CurrentSegment()->Orientation); // start in formation, facing the destination
}

void XMarch::UpdateMarch(double seconds) {
    Helper.Update(SpeedMultiplier * marchData.speed * seconds);
    DoUpdate(seconds);
    constexpr float nearTheCastle = 0.4f; // the castle is the origin
    if (MarchState == State::Idle && CurrentPosition().length() > nearTheCastle) MarchState = State::Moving;
}

void XMarch::DestroyMarch() {
    BattleTarget = nullptr;
    MarchState = State::Idle;
}

bool XMarch::IsPointOnSegment(const QVector3D &from, const QVector3D &to, const QVector3D &point) {
    constexpr float inaccuracy = 0.001f;
    return from.distanceToPoint(point) + point.distanceToPoint(to) - from.distanceToPoint(to) <= inaccuracy;
}

Routine<> XMarch::IChangeSpeed(float multiplier, double delay) {
    co_await Seconds(delay);
    const float before = SpeedMultiplier;
    co_await Tween(0.3, QEasingCurve::Linear, [this, before, multiplier](double t) {
        SpeedMultiplier = before + (multiplier - before) * static_cast<float>(t);
    });
}

void XMarchManager::GenerateMarches(PlayerSide side) {
    for (const MarchData &data : marchesData) {
        XMarch &march = *m_Marches.emplace_back(std::make_unique<XMarch>(data, side, graphics));
        for (const auto &figure : march.troops)
            march.weapons.push_back(std::make_unique<MapObjectProjectileHelper>(
                *figure, [this](const MapObjectProjectileHelper &weapon) { ProjectileStarted(weapon); }));
    }
}

void XMarchManager::Update(double seconds) {
    for (const auto &march : m_Marches) march->UpdateMarch(seconds);
}

static Routine<> IPause(XMarch &march, const Event<> &stands) {
    co_await march.IChangeSpeed(0, march.marchData.IsLongRanger ? 8.7 : RandomBetween(0, 2));
    if (march.marchData.IsLongRanger) stands();
}

// A new order replaces the last one: a column must not halt after it was told to continue.
void XMarchManager::PauseTroops() {
    for (const auto &march : m_Marches) {
        march->change.StopAll();
        march->change.Start(IPause(*march, AllStand));
    }
}

void XMarchManager::UnPauseTroops() {
    for (const auto &march : m_Marches) {
        march->change.StopAll();
        march->change.Start(march->IChangeSpeed(1, RandomBetween(0, 2)));
    }
}

void XMarchManager::StartAttack() {
    for (const auto &march : m_Marches) march->OnEnterBattle();
}

} // namespace Qorn::Marches
