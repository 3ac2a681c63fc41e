// Opens alliance windows, for other subsystems.
#pragma once

class WorldTile;
enum class AllianceWindowType;

namespace AllianceDoors {

void OpenAlliance(); // players without an alliance can join or found one there
void OpenAlliance(AllianceWindowType type);
void OpenResearch();
void OpenExpertises();
void OpenResourceCenter(const WorldTile &centre);

} // namespace AllianceDoors
