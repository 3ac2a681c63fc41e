// The windows of marches, rallies and reinforcements that other subsystems lead to. SelectTroops.h opens the one in
// which an army is gathered.
#pragma once
#include <QPoint>
#include <cstdint>

class AllianceMember;
class Rally;
struct IncomingMarch;

namespace MarchDoors {

void OpenMarches();     // the player's own
void OpenChosenMarch(); // the one that was tapped on the map
void OpenPresets();
void OpenRally(std::uint64_t id);
void OpenIncoming(const IncomingMarch &march);
void OpenIncoming(const Rally &rally);
void OpenWonderReinforcements();
void Reinforce(QPoint city); // an ally's, in the world's grid
void SendResources(const AllianceMember &member);

} // namespace MarchDoors
