// Requests for marches, rallies and reinforcements.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

inline constexpr Operation StartMarch("city.cityHandler.startMarch", WholeBody());
inline constexpr Operation StartRally("city.cityHandler.startRally", WholeBody());
inline constexpr Operation CancelStartRally("city.cityHandler.cancelRally");
inline constexpr Operation StartGatheringRecall("city.cityHandler.goHome", Number<std::uint64_t>("gatheringId"));
inline constexpr Operation ReleaseRallyMember("city.cityHandler.releaseRallyMember", Number<int>("fromUserId"));

// Wonder 0 means the player's own city.
inline constexpr Operation SendReinforcementsHome("city.cityHandler.releaseReinforcements",
                                                  Optional(Number<int>("wonderId")));
inline constexpr Operation ReleaseReinforcingMember("city.cityHandler.releaseReinforcingMember",
                                                    Number<int>("fromUserId"), Optional(Number<int>("wonderId")));
Routine<Response> RecallReinforcements(int playerID, bool isWonder, int wonderId = 0);

inline constexpr Query CheckTargetEmbassy("city.cityHandler.getTargetEmbassy", Digits<uint>("x"), Digits<uint>("y"));
inline constexpr Query CheckAllianceMemberInfo("city.cityHandler.getAllianceMemberInfo", Digits<uint>("x"),
                                               Digits<uint>("y"));

} // namespace RequestManager
