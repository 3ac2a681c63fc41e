// Leads the player to a building: scrolls to its tile and highlights it, or else an empty tile where it can be built.
#pragma once
#include <QString>

namespace GameManager {

int GetMaxLevelBuilding(int buildingType); // 0 if there is none
bool BuildingsMaxLevelReached();           // nothing is left to upgrade

// maxLevel is the level that the building should reach. Of several, one that is close to it is chosen.
void HighlightBuilding(int buildingType, int maxLevel);
void GuideBuildingUpgrade(int buildingType, int maxLevel); // also points an arrow at it
void GuideConstruction(int buildingType);                  // the same for a new one, or for its running construction
// Opens the building's window. If the city has none, shows the given text or, without one, where it can be built.
void OpenBuilding(int buildingType, const QString &missingTitle = {}, const QString &missingText = {});
void ShowNextBuilding(); // something that can be upgraded or built now

} // namespace GameManager
