// Functions for other subsystems to open the map's windows.
#pragma once
#include "map/MapCacheResource.h"

class WorldTile;

namespace MapDoors {

// Shows the map if necessary. Preselects the type, by default that of the last search, and the level unless it is 0.
void OpenSearch(MapCacheResource::ResourceType type = MapCacheResource::ResourceType::Empty, int level = 0);
void OpenCoordinates();
void OpenBookmarks();
void OpenMiniMap(int displayKingdomId);
void OpenTile(const WorldTile &tile);
void OpenScouting(const WorldTile &tile);
void ShowSuperKingdomNeeds(GridPosition destination);

} // namespace MapDoors
