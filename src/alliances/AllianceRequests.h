// Requests about alliances: members and applicants, help, gifts, research, buildings and gatherings.
#pragma once
#include "net/RequestManager.h"

enum class AllianceResearchType : std::int32_t;

namespace RequestManager {

inline constexpr Operation CreateAlliance("city.allianceHandler.createAlliance", Text("name"), Text("acronym"));
inline constexpr Query CheckAllianceName("city.allianceHandler.checkName", Text("name"));
inline constexpr Query CheckAllianceAcronym("city.allianceHandler.checkAcronym", Text("acronym"));
inline constexpr Query RequestGetAlliance("city.cityHandler.getAlliance");
inline constexpr Query RequestGetJoinAlliances("city.cityHandler.getAlliances");
inline constexpr Query RequestGetJoinAlliancesByName("city.allianceHandler.getByName", Text("name"));
inline constexpr Overloads RequestJoinAlliance(Operation("city.allianceHandler.join", Number<int>("id")),
                                               Operation("city.allianceHandler.join", Text("allianceAcronym")));
inline constexpr Operation LeaveAlliance("city.allianceHandler.leave");

inline constexpr Query RequestAllianceMembers("city.cityHandler.getAllianceMembers",
                                              Optional(Number<int>("allianceId")),
                                              Optional(Number<int>("eventId"))); // 0: own alliance, no event
inline constexpr Operation KickAllianceMember("city.allianceHandler.kick", Number<int>("memberId"));
inline constexpr Operation SetAllianceUserRank("city.allianceHandler.setUserRank", Number<int>("memberId"),
                                               Number<int>("newRank"));
inline constexpr Operation SetAllianceStatus("city.allianceHandler.setStatus",
                                             Text("status")); // "open", "join" or "closed"
inline constexpr Operation UpdateAllianceDescription("city.allianceHandler.updateDescription", Text("description"));
Routine<Response> SetCountryCode(const QString &countryCode, bool isAlliance); // of the alliance or of the player
inline constexpr Query GetAllianceProfileDetails("city.allianceHandler.getAllianceDetails", Number<int>("id"));

inline constexpr Query GetAllianceInvites("city.allianceHandler.invites");
inline constexpr Query GetAllianceApplications("city.allianceHandler.applications");
// The player's "apply" to an alliance, "accept" or "reject" for invitations.
inline constexpr Operation AlliancePlayerManagement("city.allianceHandler.playerManagement", Text("action"),
                                                    Number<int>("allianceId"));
// The alliance's "invite" or "cancel" for invitations, "accept" or "reject" for applications.
inline constexpr Operation AllianceMemberManagement("city.allianceHandler.allianceManagement", Text("action"),
                                                    Number<int>("userId"));

inline constexpr Operation RequestHelp("city.cityHandler.requestHelp", Text("type"));
inline constexpr Operation HelpUsers("city.cityHandler.helpAll", Array("helpRequests")); // as the servers sent them
Routine<Response> HelpAll();

inline constexpr Operation CollectAllianceGift("city.allianceHandler.collectGift", Number<uint>("id"));
inline constexpr Operation CollectAllAllianceGifts("city.allianceHandler.collectAllGifts");
inline constexpr Operation ClearAllianceGift("city.allianceHandler.clearGift", Number<uint>("id"));
inline constexpr Operation ClearOpenAndExpiredGifts("city.allianceHandler.clearExpiredGifts");

inline constexpr Operation StartResearch("city.allianceHandler.startResearch", Digits<int>("type"),
                                         Digits<int>("level"));
inline constexpr Operation AllianceResearchStartResearch = StartResearch;
inline constexpr Operation DonateToAlliance("city.allianceHandler.donateToResearch", Digits<int>("type"),
                                            Digits<int>("level"), TrueWhen("spendGold"),
                                            TrueWhen("allChancesAvailable"));
inline constexpr Operation DonateToExpertise("city.allianceHandler.donateToExpertise", Digits<int>("type"),
                                             TrueWhen("spendGold"), TrueWhen("allChancesAvailable"));
enum class DonationType { Resources, Currency };
Routine<Response> AllianceResearchDonate(int researchId, int researchLevel, uint allianceResearchPoints,
                                         bool spendGold);
Routine<Response> AllianceResearchDonate(int researchId, int researchLevel, uint allianceResearchPoints,
                                         int resourcesDonationCount, int currencyDonationCount);
Routine<Response> AllianceResearchDonate(int researchId, int researchLevel, uint allianceResearchPoints,
                                         int donationAmount, DonationType donationType);
inline constexpr Operation RecommendAllianceResearch("city.allianceHandler.setAsRecommended", Digits<int>("type"),
                                                     TrueWhen("isExpertise"));
inline constexpr Operation AllianceResearchSetRecommended("city.allianceHandler.setAsRecommended",
                                                          Digits<AllianceResearchType>("type"),
                                                          TrueWhen("isExpertise"));
inline constexpr Operation ActivateExpertise("city.allianceHandler.activateExpertise", Number<int>("type"),
                                             Optional(Number<int>("resourceId")));

inline constexpr Query GetAllianceBuildings("city.allianceHandler.getAllianceBuildings");
inline constexpr Query GetAllianceGatherings("city.allianceHandler.getAllianceGatherings");
inline constexpr Operation StartAllianceGatheringRecall("city.allianceHandler.stopAllianceGathering");

} // namespace RequestManager
