// Opens alliance windows, for other subsystems.
#pragma once
#include "state/Unclaimed.h"

class Node;
class WorldTile;
enum class AllianceWindowType;

namespace AllianceDoors {

void OpenAlliance(); // players without an alliance can join or found one there
void OpenAlliance(AllianceWindowType type);
void OpenResearch();
void OpenExpertises();
void OpenResourceCenter(const WorldTile &centre);
// For players without an alliance: an invitation from the servers, once nothing else is open. Replaces one that still
// waits.
void ShowInvitation(Node invitation);

std::vector<Unclaimed> UnclaimedGifts(); // from other members' purchases

} // namespace AllianceDoors
