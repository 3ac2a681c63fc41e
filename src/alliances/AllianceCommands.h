// What the player asks of the own alliance and of others. What comes of a command is told to the player; the changes
// themselves come by pushes.
#pragma once
#include "net/Response.h"

class AllianceMember;

namespace GameManager {

// The alliance's window. A player without an alliance finds one there.
void LaunchJoinAllianceOrAllianceWindow();

// ---- Reading. An answer is told by an event; whoever asks tells that there was none.

Routine<Response> GetAlliance(); // the player's: UpdateAlliance
// UpdateJoinAlliances. Without a key those that the servers propose.
Routine<Response> GetJoinAlliances(QString searchKey);
// UpdateAllianceMembers. 0 stands for the player's own alliance and for no event.
Routine<Response> GetAllianceMembers(int allianceId = 0, int eventId = 0);
// A list also hears of the members that another one in front of it has asked for.
bool AreMembersOf(int allianceId, const std::vector<AllianceMember> &members);
Routine<Response> GetAllianceInvites();      // OnUpdateAllianceInvites, also when there was none
Routine<Response> GetAllianceApplications(); // UpdateAllianceApplications

void OpenAllianceProfile(int allianceId, bool openMembers = false);

// ---- Joining and leaving

// Whether another alliance has it already. What could not be checked counts as taken.
void CheckAllianceName(const QString &allianceName, std::function<void(bool isTaken)> answer);
void CheckAllianceAcronym(const QString &acronym, std::function<void(bool isTaken)> answer);
void CreateAlliance(const QString &allianceName, const QString &allianceAcronym);
void JoinAlliance(int id);
void JoinAlliance(const QString &acronym);
void LeaveAlliance();
void PlayerAllianceActions(const QString &action, int allianceId); // "apply", "accept", "reject"

// ---- Leading

void KickAllianceUser(int userId); // raises OnKickAllianceMember
void SetAllianceUserRank(int userId, int newRank,
                         std::function<void(bool isChanged)> answer); // 5 hands the lead over
void UpdateAllianceDescription(const QString &text, std::function<void(bool isSaved)> answer);
void AllianceMemberActions(const QString &action, int userId); // "invite", "accept", "reject", "cancel"

// All that belongs to an alliance goes with it.
void EndAllianceMembership();

} // namespace GameManager
