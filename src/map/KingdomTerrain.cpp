#include "map/KingdomTerrain.h"
#include "ava/AvAGameEvent.h"
#include "core/GameSwitcher.h"
#include "map/PlayerMap.h"
#include "state/Kingdoms.h"
#include <cmath>

KingdomType GetKingdomType(GridPosition position) {
    const int kingdom = Game::m_Kingdoms.GetRealKingdomId(position);
    if (kingdom == Game::SuperKingdom.RealKingdomID) return KingdomType::Super;
    return IsBattlefieldKingdom(kingdom) ? KingdomType::AvA : KingdomType::Normal;
}

static DisplayPosition InKingdom(GridPosition position) {
    return Game::m_Kingdoms.GetKingdomDisplayGridPosition(position);
}

namespace WarZone {

GridPosition GetCenterGridCoordinates(int realKingdom) {
    return Game::m_Kingdoms.GetGridPositionFromRealKingdom(wonderCenter, realKingdom);
}

static const Wonder *DefinitionOf(const WonderTile &tile) {
    const auto wonder = std::ranges::find(Game::Wonders, tile.TypeId, &Wonder::TypeId);
    return wonder == Game::Wonders.end() ? nullptr : &*wonder;
}

static bool IsWithin(QPoint way, int radius) { return QPoint::dotProduct(way, way) <= radius * radius; }

bool IsNearMiniWonder(GridPosition position) {
    const DisplayPosition place = InKingdom(position);
    return std::ranges::any_of(Game::WonderTiles, [place](const WonderTile &tile) {
        const Wonder *wonder =
            tile.KingdomType == KingdomType::Normal && !tile.IsMainWonder() ? DefinitionOf(tile) : nullptr;
        return wonder && IsWithin(place - tile.Position(), wonder->ForestRadius);
    });
}

WonderWay WayFromWonder(GridPosition position) {
    const KingdomType type = GetKingdomType(position);
    const DisplayPosition place = InKingdom(position);
    WonderWay nearest;
    for (const WonderTile &tile : Game::WonderTiles) {
        const QPoint way = place - tile.Position();
        const Wonder *wonder = tile.KingdomType == type ? DefinitionOf(tile) : nullptr;
        if (!wonder || !IsWithin(way, wonder->ForestRadius)) continue;
        if (nearest.way.isNull() || way.manhattanLength() < nearest.way.manhattanLength())
            nearest = {way, way.manhattanLength() <= wonder->Size};
    }
    return nearest;
}

WarZoneArea AreaOf(GridPosition position) {
    const KingdomType type = GetKingdomType(position);
    if (type == KingdomType::AvA) {
        const AvAGameEvent *battle = Game::AvAEventAt(position);
        return battle && battle->IsBuildingMargin(position) ? WarZoneArea::WonderMargin : WarZoneArea::None;
    }
    const DisplayPosition place = InKingdom(position);
    WarZoneArea area = WarZoneArea::None;
    for (const WonderTile &tile : Game::WonderTiles) {
        const QPoint way = place - tile.Position();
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

bool SuperKingdomHelper::TileInsideArena(GridPosition position) {
    const QPoint way = InKingdom(position) - WarZone::wonderCenter;
    return QPoint::dotProduct(way, way) <= ArenaRadius * ArenaRadius;
}

// A pseudo-random landscape. Every client must compute the same one, so don't tidy up anything here, neither the
// numbers nor the single precision.
static TileSpriteType Landscape(DisplayPosition place) {
    const auto x = static_cast<float>(place.x), y = static_cast<float>(place.y);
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

TileSpriteType MapTerrainTile::GetSpriteTileType(GridPosition position) {
    const auto &landmarks = Game::Places.KingdomLandmarks;
    for (std::size_t i = 0; GameSwitcherSettings::IsOrlu() && i < landmarks.size(); ++i)
        if (landmarks[i].Id && landmarks[i].Coordinates == position)
            return static_cast<TileSpriteType>(static_cast<std::size_t>(TileSpriteType::Landmark1) + i);
    switch (WarZone::AreaOf(position)) {
    case WarZoneArea::Forest:
        return (position.x / 2 + position.y) % 3 ? TileSpriteType::WarZoneForest1 : TileSpriteType::WarZoneForest2;
    case WarZoneArea::WonderMargin:
        return TileSpriteType::WonderMargin;
    case WarZoneArea::Wonder:
        return TileSpriteType::Wonder;
    case WarZoneArea::None:
        break;
    }
    return Landscape(InKingdom(position));
}
