// What the player asks of the own alliance and of others. What comes of a command is told to the player; the changes
// themselves come by pushes.
#pragma once
#include "platform/Command.h"
#include "platform/Json.h"

namespace GameManager {

// The alliance's window, in front of the city or the map alone. A player without an alliance finds one there.
void LaunchJoinAllianceOrAllianceWindow();

// ---- Reading

Command GetAlliance(); // the player's; the reply raises UpdateAlliance
// UpdateJoinAlliances. Without a key those that the servers propose.
Command GetJoinAlliances(QString searchKey);
// UpdateAllianceMembers. 0 stands for the player's own alliance and for no event.
Command GetAllianceMembers(int allianceId, int eventId);
Command GetAllianceInvites(); // OnUpdateAllianceInvites

Command OpenAllianceProfile(int allianceId, bool openMembers = false);

// ---- Joining and leaving

// Whether another alliance has it already. What could not be checked counts as taken.
void CheckAllianceName(const QString &allianceName, std::function<void(bool isTaken)> answer);
void CheckAllianceAcronym(const QString &acronym, std::function<void(bool isTaken)> answer);
Command CreateAlliance(QString allianceName, QString allianceAcronym,
                       std::function<void(bool isFounded, bool isFirst)> answer);
Command JoinAlliance(int id);
Command JoinAlliance(QString acronym);
Command LeaveAlliance();
Command PlayerAllianceActions(QString action, int allianceId); // "apply", "accept", "reject"

// ---- Leading

Command KickAllianceUser(int userId); // raises OnKickAllianceMember
Command SetAllianceUserRank(int userId, int newRank,
                            std::function<void(bool isChanged)> answer); // 5 hands the lead over
Command UpdateAllianceDescription(QString text, std::function<void(bool isSaved)> answer);
Command AllianceMemberActions(QString action, int userId); // "invite", "accept", "reject", "cancel"

// All that belongs to an alliance goes with it.
void EndAllianceMembership();

} // namespace GameManager
