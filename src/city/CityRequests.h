// Requests for buildings, speed-ups of running jobs, and castle skins.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

inline constexpr Operation CreateBuilding("city.cityHandler.startUpgrade", Number<int>("tile_id"),
                                          Number<int>("type_id"), Number<int>("slot"));
inline constexpr Operation InstantBuild("city.cityHandler.instantBuild", Number<int>("tile_id"), Number<int>("type_id"),
                                        Number<int>("level"), Number<int>("realTime"), When("isFree", 1));
inline constexpr Operation InstantDemolish("city.cityHandler.instantDemolish", Digits<int>("tileId"));

inline constexpr Operation UseInstantSpeedup("city.cityHandler.instantSpeedup", Text("timerType"),
                                             Number<uint>("goldCost"));
inline constexpr Operation UseFreeSpeedUp("city.cityHandler.useFreeSpeedUp"); // for all jobs but constructions
inline constexpr Operation UseFreeSpeedUpUpgrade("city.cityHandler.useFreeSpeedUp", Number<int>("slot"));
Routine<Response> SendVideoAdWatchedSuccesseful(const QString &speedUpType = "");

Routine<Response> UseCastleSkin(const QString &itemId); // a null id selects the default look

} // namespace RequestManager
