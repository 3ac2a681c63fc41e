// The windows of the map that other subsystems lead to.
#pragma once
#include "map/MapCacheResource.h"

class WorldTile;

namespace MapDoors {

// Over the map, wherever the player is. Proposes what to search for, or else the same as the last time; level 0
// proposes none.
void OpenSearch(MapCacheResource::ResourceType type = MapCacheResource::ResourceType::Empty, int level = 0);
void OpenCoordinates();
void OpenBookmarks();
void OpenMiniMap(int displayKingdomId);
void OpenTile(const WorldTile &tile);
void OpenScouting(const WorldTile &tile);
void TellSuperKingdomNeeds(QPoint destination);

} // namespace MapDoors
