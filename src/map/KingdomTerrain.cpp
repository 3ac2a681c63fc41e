#include "map/KingdomTerrain.h"
#include "ava/AvAGameEvent.h"
#include "core/GameSwitcher.h"
#include "map/PlayerMap.h"
#include "state/Kingdoms.h"
#include <cmath>

KingdomType GetKingdomType(QPoint gridPosition) {
    const int kingdom = Game::m_Kingdoms.GetRealKingdomId(gridPosition);
    if (kingdom == Game::SuperKingdom.RealKingdomID) return KingdomType::Super;
    return IsBattlefieldKingdom(kingdom) ? KingdomType::AvA : KingdomType::Normal;
}

static QPoint InKingdom(QPoint gridPosition) {
    return Game::m_Kingdoms.GetKingdomDisplayGridPosition(gridPosition).toPoint();
}

namespace WarZone {

QPointF GetCenterGridCoordinates(int realKingdom) {
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom(wonderCenter.x(), wonderCenter.y(), realKingdom);
}

static const Wonder *DefinitionOf(const WonderTile &tile) {
    const auto wonder = std::ranges::find(Game::Wonders, tile.TypeId, &Wonder::TypeId);
    return wonder == Game::Wonders.end() ? nullptr : &*wonder;
}

static bool IsWithin(QPoint way, int radius) { return QPoint::dotProduct(way, way) <= radius * radius; }

bool IsNearMiniWonder(QPoint gridPosition) {
    const QPoint place = InKingdom(gridPosition);
    return std::ranges::any_of(Game::WonderTiles, [place](const WonderTile &tile) {
        const Wonder *wonder =
            tile.KingdomType == KingdomType::Normal && !tile.IsMainWonder() ? DefinitionOf(tile) : nullptr;
        return wonder && IsWithin(place - QPoint(tile.X, tile.Y), wonder->ForestRadius);
    });
}

WonderWay WayFromWonder(QPoint gridPosition) {
    const KingdomType type = GetKingdomType(gridPosition);
    const QPoint place = InKingdom(gridPosition);
    WonderWay nearest;
    for (const WonderTile &tile : Game::WonderTiles) {
        const QPoint way = place - QPoint(tile.X, tile.Y);
        const Wonder *wonder = tile.KingdomType == type ? DefinitionOf(tile) : nullptr;
        if (!wonder || !IsWithin(way, wonder->ForestRadius)) continue;
        if (nearest.way.isNull() || way.manhattanLength() < nearest.way.manhattanLength())
            nearest = {way, way.manhattanLength() <= wonder->Size};
    }
    return nearest;
}

WarZoneArea AreaOf(QPoint gridPosition) {
    const KingdomType type = GetKingdomType(gridPosition);
    if (type == KingdomType::AvA)
        return Game::AvAEvent && Game::AvAEvent->IsBuildingMargin(gridPosition) ? WarZoneArea::WonderMargin
                                                                                : WarZoneArea::None;
    const QPoint place = InKingdom(gridPosition);
    WarZoneArea area = WarZoneArea::None;
    for (const WonderTile &tile : Game::WonderTiles) {
        const QPoint way = place - QPoint(tile.X, tile.Y);
        if (tile.KingdomType != type) continue;
        if (way.isNull()) return WarZoneArea::Wonder;
        const Wonder *wonder = DefinitionOf(tile);
        if (!wonder || !IsWithin(way, wonder->ForestRadius)) continue;
        // Where the surroundings of two wonders overlap, the forest prevails.
        if (way.manhattanLength() > wonder->Size - 1)
            area = WarZoneArea::Forest;
        else if (area == WarZoneArea::None)
            area = WarZoneArea::WonderMargin;
    }
    return area;
}

} // namespace WarZone

bool SuperKingdomHelper::TileInsideArena(QPoint gridPosition) {
    const QPoint way = InKingdom(gridPosition) - WarZone::wonderCenter;
    return QPoint::dotProduct(way, way) <= ArenaRadius * ArenaRadius;
}

// A pseudo-random landscape. Every client must compute the same one, so don't tidy up anything here, neither the
// numbers nor the single precision.
static TileSpriteType Landscape(QPoint place) {
    const auto x = static_cast<float>(place.x()), y = static_cast<float>(place.y());
    float q = y * std::sin(y);
    if (q == 0) q = 1;
    const float value = std::abs(std::fmod(x * std::cos(x) / q * 91843.68f, 40.f) * 234.34f);
    const int chance = std::isfinite(value) ? static_cast<int>(value) % 100 + 1 : 0;
    constexpr std::pair<int, TileSpriteType> kinds[] = {
        {20, TileSpriteType::Grass1},    {40, TileSpriteType::Grass2},    {60, TileSpriteType::Grass3},
        {65, TileSpriteType::Forest1},   {70, TileSpriteType::Forest2},   {75, TileSpriteType::Swamp1},
        {80, TileSpriteType::Mountain1}, {85, TileSpriteType::Mountain2}, {93, TileSpriteType::Hills1}};
    for (const auto &[below, kind] : kinds)
        if (chance < below) return kind;
    return TileSpriteType::Hills2;
}

TileSpriteType MapTerrainTile::GetSpriteTileType(QPoint gridPosition) {
    const auto &landmarks = Game::Places.KingdomLandmarks;
    for (std::size_t i = 0; GameSwitcherSettings::IsOrlu() && i < landmarks.size(); ++i)
        if (landmarks[i].Id && landmarks[i].Coordinates == gridPosition)
            return static_cast<TileSpriteType>(static_cast<std::size_t>(TileSpriteType::Landmark1) + i);
    switch (WarZone::AreaOf(gridPosition)) {
    case WarZoneArea::Forest:
        return (gridPosition.x() / 2 + gridPosition.y()) % 3 ? TileSpriteType::WarZoneForest1
                                                             : TileSpriteType::WarZoneForest2;
    case WarZoneArea::WonderMargin:
        return TileSpriteType::WonderMargin;
    case WarZoneArea::Wonder:
        return TileSpriteType::Wonder;
    case WarZoneArea::None:
        break;
    }
    return Landscape(InKingdom(gridPosition));
}
