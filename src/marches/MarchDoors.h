// Functions for other subsystems to open the windows of marches, rallies and reinforcements. SelectTroops.h opens the
// one to select the troops of an army.
#pragma once
#include "state/Positions.h"
#include <memory>

class AllianceMember;
class Rally;
class WorldTile;
struct IncomingMarch;
struct MarchCacheResource;

namespace MarchDoors {

void OpenMarches();                                              // the player's own
void OpenMarch(std::shared_ptr<const MarchCacheResource> march); // any player's army on the map
void OpenPresets();
void OpenRally(std::uint64_t id);
void OpenIncoming(const IncomingMarch &march);
void OpenIncoming(const Rally &rally);
void OpenWonderReinforcements(const WorldTile &wonder);
void Reinforce(GridPosition city, const QString &ally);
void SendResources(const AllianceMember &member);

} // namespace MarchDoors
