// Requests of the kingdom map: subscriptions to its cells, monsters, monuments, wonders and bookmarks.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

// Subscribes to cells; their contents arrive as pushes. Sends one request per cell and limits how many run at once,
// across all callers. Never fails.
Routine<> SubscribeOnMapZones(std::vector<int> zones, bool isFirstSubscribe);

// These time out after six seconds; the response then has no code.
Routine<Response> SubscribeOnMapZone(std::vector<int> zones, bool isFirstSubscribe);    // all at once
Routine<Response> UnsubscribeOnMapZone(std::vector<int> zones, bool isLastUnsubscribe); // does nothing while offline

inline constexpr Query GetMonster("map.mapHandler.getMonster", Digits<int>("level")); // the position of the nearest one
inline constexpr Query RequestMonumentStatus("map.mapHandler.isMonumentGathered", Number<std::uint64_t>("monumentId"));

inline constexpr Query GetMinimapWonders("city.wonderHandler.getWonders", Number<int>("kingdomId"));
inline constexpr Query RequestGetWonderTitles("city.wonderHandler.getTitles", Text("kingdomId"));
inline constexpr Query RequestGetAssignableWonderTitles("city.wonderHandler.getAssignableTitles",
                                                        Number<int>("kingdomId"));
inline constexpr Operation AssignWonderTitle("city.wonderHandler.assignTitle", Number<int>("kingdomId"),
                                             Number<int>("userId"), Number<int>("titleId"));

// Slot 0 adds a bookmark.
inline constexpr Operation SaveBookmark("city.bookmarkHandler.save", Number<int>("coordinate"), Number<int>("avatar"),
                                        Text("name"), Optional(Number<int>("slot")));
inline constexpr Operation DeleteBookmark("city.bookmarkHandler.delete", Number<int>("slot"));

} // namespace RequestManager
