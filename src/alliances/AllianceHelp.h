// Members of an alliance shorten one another's jobs. A request for help is kept as the servers send it, because it goes
// back to them with the help: {"userId", "type", "playerName", "what", "level", "helps_requested", "helps_received"}.
#pragma once
#include "platform/Json.h"
#include "platform/Observable.h"

class HealTroopsTimer;
class HelpableTimer;
class UpgradeBuildingTimer;

namespace Game {

extern json::array m_UserHelpRequests;   // the player's own
extern json::array AllianceHelpRequests; // those of other members that the player can help
extern Observable<int> HelpRequests;     // their number

void SetAllianceHelpsRequested(json::array helpsRequested);
void AddAllianceHelpRequest(const json::value &request);
void RemoveAllianceHelpRequest(const json::value &request);
inline bool CanHelpAlliance() { return !AllianceHelpRequests.empty(); }

void AddUserHelpRequest(const json::value &request);
void RemoveUserHelpRequest(const json::value &request);

void ResetAllianceHelp();

} // namespace Game

namespace GameManager {

void SetHelpRequests(Node helpRequests); // of the whole alliance; an error unless it is an array

// Keeps the player's own request for a job as the servers tell of it in the job's data: no counts mean one help
// requested. Adds the request when there is none yet; when nobody was asked there is none to add.
void UpdateUserHelp(const HelpableTimer &job, int what, int level, Node data);
void UpdateUserHelp(const HealTroopsTimer &job, Node data);
void UpdateUserHelp(const UpgradeBuildingTimer &builder, Node data);

} // namespace GameManager
