#include "map/MapCacheResource.h"
#include "map/MapFields.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include <cmath>

void MapCacheResource::Read(Node json) {
    const MapFields fields(json);
    GridPosition = {fields.Coordinate("x"), fields.Coordinate("y")};
}

void MapCacheResource::ReadOutpostRuins(Node player) {
    ArenaOutpostRuinsDetails owner{{}, -1};
    MapFields{player}("name", owner.OwnerName)("avatarId", owner.OwnerAvatarId);
    if (!owner.OwnerName.isEmpty()) OutpostRuins = owner;
}

MapCacheResource::ResourceType MapCacheResource::MapResourceType() const {
    return static_cast<ResourceType>(ResourcesTypes::GetMapGatherResourceType(MapResourceId));
}

double MapCacheResource::DistanceToPlayer() const {
    return DistanceToPosition(Game::m_User ? QPointF(Game::m_User->GridPosition()) : QPointF());
}

double MapCacheResource::DistanceToPosition(QPointF place) const {
    const QPointF way = place - QPointF(GridPosition);
    return std::hypot(way.x(), way.y());
}
