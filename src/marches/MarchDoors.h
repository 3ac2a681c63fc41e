// The windows of marches, rallies and reinforcements that other subsystems lead to. SelectTroops.h opens the one in
// which an army is gathered.
#pragma once
#include <QPoint>
#include <cstdint>
#include <memory>

class AllianceMember;
class Rally;
class WorldTile;
struct IncomingMarch;
struct MarchCacheResource;

namespace MarchDoors {

void OpenMarches();                                              // the player's own
void OpenMarch(std::shared_ptr<const MarchCacheResource> march); // one on the map, whoever's it is
void OpenPresets();
void OpenRally(std::uint64_t id);
void OpenIncoming(const IncomingMarch &march);
void OpenIncoming(const Rally &rally);
void OpenWonderReinforcements(const WorldTile &wonder);
void Reinforce(QPoint city); // an ally's, in the world's grid
void SendResources(const AllianceMember &member);

} // namespace MarchDoors
