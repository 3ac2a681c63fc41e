// The part of the world that the player looks at. The servers tell of it cell by cell, 8 by 16 tiles each, for as long
// as the client is subscribed to them. Here is decided to which, and here is kept what they told.
//
//     WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) { DrawCell(cell); }));
//     CellSubscriptionManager::FollowView(centre, tiles); // when the map is shown, when it has moved, after a login
//     CellSubscriptionManager::LeaveView();               // when the city takes its place
#pragma once
#include "map/MapCacheResource.h"
#include "platform/Event.h"
#include <QRect>

namespace CellSubscriptionManager {

inline constexpr int CellWidth = 8, CellHeight = 16;

QPoint GridToCell(QPoint gridPosition);
int GetCellId(QPoint cell); // the servers' number of it
QPoint CellOfId(int id);

// The map shows so many tiles of the world's grid around this place. Subscribes to their cells and some around them,
// and forgets the others; cheap when little has moved. Nothing until a session has loaded.
void FollowView(QPointF gridPosition, QSizeF tiles);
void LeaveView();

// What stands there; none for bare land and for what is not known.
MapRecord GetMapCachedResourceForGridPosition(QPoint gridPosition);
bool IsLoaded(QPoint cell); // the servers have told what is in it

// Raised once for all that a push changes in the cell, and when the cell is forgotten.
extern Event<QPoint> CellChanged;

// For the search: the known objects of a kind, the nearest to the player's city first. Level and kingdom 0 are any.
std::vector<MapRecord> GetAllResourcesOfType(MapCacheResource::ResourceType type, int level, int realKingdomId);

// For the pushes, which end with TellChanges. What lies in a cell that was left behind is not kept.
void AddMapCacheResource(MapRecord record); // in place of what stood there
void RemoveMapCacheResourceFromGridPosition(QPoint gridPosition);
void SetLoaded(int cellId);
void TellChanges();

void Reset(); // the connection is gone, and the subscriptions with it

} // namespace CellSubscriptionManager
