// The player's commands and queries about alliances. Commands notify the player of their result; the changed state
// arrives by pushes.
#pragma once
#include "net/Response.h"

class AllianceMember;
struct PlayerProfile;

namespace GameManager {

// Opens the alliance window. Players without an alliance can find one there.
void LaunchJoinAllianceOrAllianceWindow();

// ---- Queries. Each raises the event named beside it on success; the caller reports failures.

Routine<Response> GetAlliance(); // the player's own; raises UpdateAlliance
// Raises UpdateJoinAlliances. Without a key the servers suggest alliances.
Routine<Response> GetJoinAlliances(QString searchKey);
// Raises UpdateAllianceMembers. 0 means the player's own alliance and no event.
Routine<Response> GetAllianceMembers(int allianceId = 0, int eventId = 0);
// Lets subscribers of UpdateAllianceMembers skip lists requested by other windows.
bool AreMembersOf(int allianceId, const std::vector<AllianceMember> &members);
Routine<Response> GetAllianceInvites();      // raises OnUpdateAllianceInvites, even on failure
Routine<Response> GetAllianceApplications(); // raises UpdateAllianceApplications

void OpenAllianceProfile(int allianceId, bool openMembers = false);

// ---- Joining and leaving

using TakenAnswer = std::function<void(std::optional<bool> isTaken)>; // none if the servers can't be reached
// Checks whether the name or acronym is taken, which is assumed if the servers refuse to check.
void CheckAllianceName(const QString &allianceName, TakenAnswer answer);
void CheckAllianceAcronym(const QString &acronym, TakenAnswer answer);
void CreateAlliance(const QString &allianceName, const QString &allianceAcronym);
void JoinAlliance(int id);
void JoinAlliance(const QString &acronym);
void ExplainMembership(); // that only players without an alliance can join one
void LeaveAlliance();
void PlayerAllianceActions(const QString &action, int allianceId); // "apply", "accept", "reject"

// ---- Managing the alliance

void KickAllianceUser(int userId); // raises OnKickAllianceMember
void SetAllianceUserRank(int userId, int newRank,
                         std::function<void(bool isChanged)> answer); // 5 transfers the leadership
void UpdateAllianceDescription(const QString &text, std::function<void(bool isSaved)> answer);
bool CanInvite(const PlayerProfile &player); // only officers can, and only others who aren't in any alliance
void AllianceMemberActions(const QString &action, int userId, // "invite", "accept", "reject", "cancel"
                           std::function<void()> onDone = {});

void BeginAllianceMembership(); // welcomes the player to the new alliance
void ShowPromotion();           // to the player's present rank
// Clears the alliance's state, events and rallies, but not the player's points.
void EndAllianceMembership();
// For players who return: officers may have accepted, promoted or removed them meanwhile.
json::value KnownMembership();
void TellOfMembership(Node known);

} // namespace GameManager
