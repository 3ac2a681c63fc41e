// Requests about timed events and rankings.
#pragma once
#include "events/GameEvent.h"
#include "net/RequestManager.h"

namespace RequestManager {

enum class PrizeId : std::int32_t {}; // a separate type, not to be confused with an event ID

// kvkScope is "user" or "alliance" in events with prizes for both, else empty.
inline constexpr Operation ClaimEventReward("city.eventHandler.claimEventPrize", Number<PrizeId>("prizeId"),
                                            Digits<int>("eventId"), Optional(Text("kvkScope")));
inline constexpr Operation ClaimEventLeaderboardReward("city.eventHandler.claimLeaderboardPrize",
                                                       Digits<int>("eventId"), Optional(Text("kvkScope")));
inline constexpr Operation ClaimEventLeaderboard("city.eventHandler.claimLeaderboardPrize", Number<int>("eventId"),
                                                 Optional(Text("kvkScope")));
inline constexpr Operation BuyEventSeasonPass("city.eventHandler.buyEventPass", Digits<int>("eventId"));
inline constexpr Operation ClaimTasksEventTaskReward("city.eventHandler.claimEventTaskRewards", Number<int>("eventId"),
                                                     Number<int>("taskId"));
inline constexpr Operation StartExternalQuestEvent("city.eventHandler.startQuest", Number<int>("eventId"),
                                                   Number<int>("taskId"));
inline constexpr Operation ClaimExternalQuestRewards("city.eventHandler.claimQuest", Number<int>("eventId"),
                                                     Number<int>("taskId"));
Routine<Response> ShopEventTrade(int eventId, int shopItemId, int amount);
inline constexpr Query GetEventCalendarEvents("city.eventHandler.getCalendar");

inline constexpr Operation IRefreshWheel("city.eventHandler.refreshWheel", Number<int>("eventId"));
enum class SpinType { Free, Discount, Normal, FiveSpin };
Routine<Response> ISpinWheel(int eventId, SpinType spinType);

inline constexpr Query RequestImmigrateEventInfo("city.eventHandler.immigrateToKingdomInfo", Number<int>("kingdomId"));
inline constexpr Operation ImmigrateToKingdom("city.eventHandler.immigrateToKingdom", Number<int>("kingdomId"),
                                              Number<int>("expectedCost"));

inline constexpr Operation SendVideoAdWatchedSuccessfulEvent("city.eventHandler.videoAdsReward",
                                                             Digits<int>("eventId"));
inline constexpr Operation ChainPromoVideoAdReward("city.eventHandler.chainPromoVideoAdReward");

inline constexpr Query GetUserEventHistory("city.cityHandler.getEventsHistory");
inline constexpr Query GetKvKEventHistory("city.cityHandler.getKingdomEventsHistory");
inline constexpr Query GetBattleRoyaleEventHistory("city.cityHandler.getRoyaleEventHistory");
inline constexpr Query GetSuperWonderEventHistory("city.cityHandler.getSuperWonderEventHistory");
inline constexpr Query GetAllianceEventHistory("city.allianceHandler.getEventsHistory");
inline constexpr Query GetAllianceEventMembers("city.allianceHandler.eventMembers", Number<int>("eventId"));
inline constexpr Query GetAllianceSuperWonderEventMembers("city.allianceHandler.superWonderEventMembers");

inline constexpr Query RequestLeaderboardsLeaders("city.leaderboardHandler.getLeaderboards");
inline constexpr Query RequestLeaderboard("city.leaderboardHandler.getLeaderboard", Text("type"));
inline constexpr Query RequestPlayersByPower("city.leaderboardHandler.getPlayersByPower");
inline constexpr Query RequestAlliancesByPower("city.leaderboardHandler.getAlliancesByPower");
inline constexpr Query RequestPlayersByResourcesGathered("city.leaderboardHandler.getPlayersByResourcesGathered");
inline constexpr Query RequestAlliancesByResourcesGathered("city.leaderboardHandler.getAlliancesByResourcesGathered");
inline constexpr Query RequestPlayersByTroopsKilled("city.leaderboardHandler.getPlayersByTroopsKilled");
inline constexpr Query RequestAlliancesByTroopsKilled("city.leaderboardHandler.getAlliancesByTroopsKilled");
// Throws std::out_of_range for scopes without rankings.
Routine<Response> GetUserEventRankings(GameEvent::EventScope eventType, int eventId);
Routine<Response> GetUserSuperWonderEventRankings();

} // namespace RequestManager
