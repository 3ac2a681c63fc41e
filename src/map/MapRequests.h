// The commands of the kingdom map: which of its cells the servers are to tell of, monsters, monuments, wonders and
// bookmarks.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

// Tells the servers which cells the player looks at; what is there comes as pushes. One request for each cell, a
// limited number at once, whoever asks. Never fails.
Routine<> SubscribeOnMapZones(std::vector<int> zones, bool isFirstSubscribe);

// These wait six seconds at most; without an answer until then the response has no code.
Routine<Response> SubscribeOnMapZone(std::vector<int> zones, bool isFirstSubscribe);    // all at once
Routine<Response> UnsubscribeOnMapZone(std::vector<int> zones, bool isLastUnsubscribe); // nothing without a connection
Routine<Response> GetMonster(int level); // the position of the nearest one

inline constexpr Question RequestMonumentStatus("map.mapHandler.isMonumentGathered",
                                                Number<std::uint64_t>("monumentId"));

inline constexpr Question GetMinimapWonders("city.wonderHandler.getWonders", Number<int>("kingdomId"));
inline constexpr Question RequestGetWonderTitles("city.wonderHandler.getTitles", Text("kingdomId"));
inline constexpr Question RequestGetAssignableWonderTitles("city.wonderHandler.getAssignableTitles",
                                                           Number<int>("kingdomId"));
inline constexpr Operation AssignWonderTitle("city.wonderHandler.assignTitle", Number<int>("kingdomId"),
                                             Number<int>("userId"), Number<int>("titleId"));

// Slot 0 is a new one.
inline constexpr Operation SaveBookmark("city.bookmarkHandler.save", Number<int>("coordinate"), Number<int>("avatar"),
                                        Text("name"), Optional(Number<int>("slot")));
inline constexpr Operation DeleteBookmark("city.bookmarkHandler.delete", Number<int>("slot"));

} // namespace RequestManager
