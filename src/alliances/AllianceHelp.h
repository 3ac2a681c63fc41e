// Help requests: alliance members shorten each other's jobs.
#pragma once
#include "net/Response.h"
#include "platform/Observable.h"
#include "platform/Routine.h"

class HealTroopsTimer;
class HelpableTimer;

struct HelpRequest {
    explicit HelpRequest(const json::value &request);
    bool IsOwn() const;
    bool IsSameJob(const HelpRequest &other) const { return UserId == other.UserId && Type == other.Type; }

    json::value Sent; // the servers' JSON, sent back to them with the help
    int UserId = 0, What = 0, Level = 0, Requested = 5, Received = 0;
    QString Type, PlayerName;
};

namespace Game {

extern std::vector<HelpRequest> m_UserHelpRequests;   // the player's own
extern std::vector<HelpRequest> AllianceHelpRequests; // those of other members that the player can help
extern Observable<int> HelpRequests;                  // number of AllianceHelpRequests

void SetAllianceHelpsRequested(std::vector<HelpRequest> helpsRequested);
void AddAllianceHelpRequest(HelpRequest request);
void RemoveAllianceHelpRequest(const HelpRequest &request); // the one for the same job
inline bool CanHelpAlliance() { return !AllianceHelpRequests.empty(); }

void AddUserHelpRequest(HelpRequest request);
void RemoveUserHelpRequest(const HelpRequest &request);

void ResetAllianceHelp();

} // namespace Game

namespace GameManager {

extern bool onHelpRequest; // another member has asked for help

void SetHelpRequests(Node helpRequests);                        // of the whole alliance; throws unless it is an array
json::array ToJson(const std::vector<HelpRequest> &others);     // the Sent of each, without the player's own requests
Routine<Response> HelpUsers(std::vector<HelpRequest> requests); // also removes them from AllianceHelpRequests

// Updates the player's own help request for a job from the counts in the job's data; without counts, one help is
// requested and none received. Adds the request if it is new, unless both counts are 0.
void UpdateUserHelp(const HelpableTimer &job, int what, int level, Node data);
void UpdateUserHelp(const HealTroopsTimer &job, Node data);

} // namespace GameManager
