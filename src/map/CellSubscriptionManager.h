// The part of the world in view. The servers report the map in cells of 8 by 16 tiles, as long as the client is
// subscribed to them. This manager chooses the cells and keeps their contents.
//
//     WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) { DrawCell(cell); }));
//     CellSubscriptionManager::FollowView(centre, tiles); // when the map is shown, when it has moved, after a login
//     CellSubscriptionManager::LeaveView();               // when the city replaces the map
#pragma once
#include "map/MapCacheResource.h"
#include "platform/Event.h"
#include <QRect>

namespace CellSubscriptionManager {

inline constexpr int CellWidth = 8, CellHeight = 16;

QPoint GridToCell(GridPosition position);
int GetCellId(QPoint cell); // the servers' number for the cell
QPoint CellOfId(int id);

// Subscribes to the cells that are at most `tiles` and one more cell away from a place, and drops all others.
// Cheap if the view has moved little. Does nothing without a session.
void FollowView(QPointF place, QSizeF tiles);
void LeaveView(); // keeps the cells for a minute, as players often look into the city only briefly

// The object there; null for bare land and for tiles that aren't loaded.
MapRecord GetMapCachedResourceForGridPosition(GridPosition position);
bool IsLoaded(QPoint cell);       // whether its contents have arrived
bool IsLoaded(int realKingdomId); // the same for all subscribed cells of a kingdom

// Raised once per push for each cell that it changes, and when a cell is dropped.
inline Event<QPoint> CellChanged;

// For the search: the loaded objects of a type, the nearest to the player's city first. Level and kingdom 0 match any.
std::vector<MapRecord> GetAllResourcesOfType(MapCacheResource::ResourceType type, int level, int realKingdomId);

// For push handlers, which must call NotifyChanges at the end. Objects outside the subscribed cells are ignored.
void AddMapCacheResource(MapRecord record); // replaces the object on that tile
void RemoveMapCacheResourceFromGridPosition(GridPosition position);
void SetLoaded(int cellId);
void NotifyChanges();

void Reset(); // after losing the connection, which ends the subscriptions

} // namespace CellSubscriptionManager
