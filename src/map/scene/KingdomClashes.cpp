#include "map/scene/KingdomClashes.h"
#include "core/device/PerformanceManager.h"
#include "core/device/SoundManager.h"
#include "map/KingdomTile.h"
#include "map/MapObjects.h"
#include "map/scene/KingdomGrid.h"
#include <cmath>

static bool Attacks(const MarchCacheResource &army) {
    using enum March::Type;
    return army.Type == Attack || army.Type == AttackMonster || army.Type == Rally;
}

static bool IsDefended(const WorldTile &tile, March::MarchOwner attacker) {
    using enum WorldTile::TileType;
    const auto *wonder = tile.As<WonderCacheResource>();
    const bool isHeld = wonder && wonder->KingId // an ally may have taken it meanwhile
                        && (attacker == March::MarchOwner::Enemy || !wonder->IsHeldByAllies());
    return !tile.HasShield
           && (tile.TileType == Castle || tile.TileType == Monster || isHeld
               || tile.Gatherer != WorldTile::GathererSide::None);
}

void KingdomClashes::Begin(const MarchCacheResource &army) {
    constexpr std::size_t mostAtOnce = 6;
    const GridPosition place = army.Way.To();
    const bool isOwn = army.Owner == March::MarchOwner::User;
    if (!Attacks(army) || !PerformanceManager::CanUseParticles()) return;
    if (std::ranges::find(clashes_, place, &Clash::place) == clashes_.end()) {
        if ((clashes_.size() >= mostAtOnce && !isOwn) || !IsDefended(WorldTile(place), army.Owner)) return;
        clashes_.push_back({place, FrameLoop::Now(), {}});
    }
    if (isOwn) SoundManager::PlayClashSound();
}

void KingdomClashes::OnChange(const WorldTile &before) {
    const GridPosition place = before.Coordinates;
    if (before.TileType != WorldTile::TileType::Monster || WorldTile(place).cacheResource) return;
    auto clash = std::ranges::find(clashes_, place, &Clash::place);
    if (clash == clashes_.end()) {
        constexpr double ahead = 2; // seconds: the servers' clock may be, and then the army hasn't arrived yet
        const auto army = std::ranges::find_if(MarchManager::Marches(), [place](const auto &march) {
            return Attacks(*march) && march->Way.To() == place && march->Timer->SecondsLeft() < ahead;
        });
        if (army == MarchManager::Marches().end() || !PerformanceManager::CanUseParticles()) return;
        clash = clashes_.insert(clash, {place, (*army)->Timer->End(), {}});
    }
    if (const auto *moving = KingdomPictures::FindMoving(before.SpriteName))
        clash->beaten = moving->Cell(0, 0, 1);
    else if (const auto *picture = KingdomPictures::Find(before.SpriteName))
        clash->beaten = *picture;
}

void KingdomClashes::Draw(GridPosition origin, const Paint &paint) {
    constexpr double fall = 0.7; // seconds
    using KingdomPictures::Find, KingdomPictures::Picture;
    static const Picture &dust = *Find("map_dust"), &smoke = *Find("map_smoke"), &flames = *Find("map_flames"),
                         &flash = *Find("map_blow");
    const double now = FrameLoop::Now();
    std::erase_if(clashes_, [now](const Clash &clash) { return now > clash.start + duration; });
    for (const Clash &clash : clashes_) {
        const double time = now - clash.start;
        const QPointF middle = GridHelperClass::GridToWorld(clash.place - origin);
        if (clash.beaten) { // trembles, then sinks into the ground
            const double sunk = std::pow(std::clamp((time - fall) / 0.4, 0., 1.), 2);
            Picture rest = *clash.beaten;
            rest.source.setHeight(rest.source.height() * (1 - sunk));
            rest.place.setTop(rest.place.top() + rest.place.height() * sunk);
            paint(rest, middle + QPointF(time > 0 ? 5 * std::sin(time * 60) : 0, 0), 1, 1 - sunk);
        }
        int count = 0;
        const auto chance = [&](double least, double most) { // the same in each frame
            return least + (most - least) * GridHelperClass::ChanceOf(clash.place + QPoint(++count, 5)) / 65536;
        };
        const auto fly = [&](const Picture &picture, QPointF from, QPointF way, double begin, double seconds,
                             double size, double growth, double height = 0) {
            const double age = (time - begin) / seconds;
            if (age <= 0 || age >= 1) return;
            paint(picture, from + way * std::sqrt(age) - QPointF(0, 4 * height * age * (1 - age)),
                  size + growth * std::sqrt(age), std::min({0.85, 8 * age, 1.5 - 1.5 * age}));
        };
        for (int blow = 0; blow < 5; ++blow) {
            const double begin = 0.16 * blow;
            const QPointF place = middle + QPointF(blow % 2 ? chance(10, 90) : chance(-90, -10), chance(-80, 40));
            if (blow % 2 == 0) fly(flames, middle + QPointF(45 * blow - 90, chance(20, 60)), {}, begin, 0.7, 0.2, 0.7);
            for (int puff = 0; puff < 2; ++puff)
                fly(dust, place, {chance(-90, 90), chance(-60, 20)}, begin, 0.65, 0.5, chance(0.8, 1.4));
            for (int stone = 0; stone < 3; ++stone)
                fly(dust, place, {chance(-170, 170), chance(10, 70)}, begin, 0.6, chance(0.2, 0.4), 0, chance(70, 170));
            fly(flash, place, {}, begin, 0.22, 0.4, chance(0.6, 1));
        }
        for (int puff = 0; puff < 3; ++puff)
            fly(smoke, middle + QPointF(60 * puff - 50, -50), {30, -130}, 0.5 + 0.1 * puff, 0.8, 1, 2);
        for (int puff = 0; puff < 11; ++puff) { // inside out
            const QPointF way(std::cos(puff * 2.4), 0.45 * std::sin(puff * 2.4));
            fly(dust, middle + way * 9 * puff, way * 8 * puff, fall + chance(-0.05, 0.1), chance(0.5, 0.7), 0.8,
                chance(1, 2));
        }
    }
}
