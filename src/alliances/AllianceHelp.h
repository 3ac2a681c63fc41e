// Members of an alliance shorten one another's jobs.
#pragma once
#include "net/Response.h"
#include "platform/Observable.h"
#include "platform/Routine.h"

class HealTroopsTimer;
class HelpableTimer;

struct HelpRequest {
    explicit HelpRequest(json::value request);
    bool IsOwn() const;
    bool IsSameJob(const HelpRequest &other) const { return UserId == other.UserId && Type == other.Type; }

    json::value Sent; // by the servers, to whom it goes back with the help
    int UserId = 0, What = 0, Level = 0, Requested = 5, Received = 0;
    QString Type, PlayerName;
};

namespace Game {

extern std::vector<HelpRequest> m_UserHelpRequests;   // the player's own
extern std::vector<HelpRequest> AllianceHelpRequests; // those of other members that the player can help
extern Observable<int> HelpRequests;                  // their number

void SetAllianceHelpsRequested(std::vector<HelpRequest> helpsRequested);
void AddAllianceHelpRequest(HelpRequest request);
void RemoveAllianceHelpRequest(const HelpRequest &request); // for the same job
inline bool CanHelpAlliance() { return !AllianceHelpRequests.empty(); }

void AddUserHelpRequest(HelpRequest request);
void RemoveUserHelpRequest(const HelpRequest &request);

void ResetAllianceHelp();

} // namespace Game

namespace GameManager {

extern bool onHelpRequest; // another member has asked for help

void SetHelpRequests(Node helpRequests);                    // of the whole alliance; an error unless it is an array
json::array SentBy(const std::vector<HelpRequest> &others); // as the help for them is sent; the player's own left out
Routine<Response> HelpUsers(std::vector<HelpRequest> requests); // who has been helped leaves the list

// Keeps the player's own request for a job as the servers tell of it in the job's data: no counts mean one help
// requested. Adds the request when there is none yet; when nobody was asked there is none to add.
void UpdateUserHelp(const HelpableTimer &job, int what, int level, Node data);
void UpdateUserHelp(const HealTroopsTimer &job, Node data);

} // namespace GameManager
