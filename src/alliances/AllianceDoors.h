// The windows of alliances that other subsystems lead to.
#pragma once

class WorldTile;
enum class AllianceWindowType;

namespace AllianceDoors {

void OpenAlliance(); // for players without one, the way into it
void OpenAlliance(AllianceWindowType type);
void OpenResearch();
void OpenExpertises();
void OpenResourceCenter(const WorldTile &centre);

} // namespace AllianceDoors
