// Leads the player to a building: its tile comes into sight and is marked, or else an empty one where it could stand.
#pragma once
#include <QString>

namespace GameManager {

int GetMaxLevelBuilding(int buildingType); // 0 without one
bool BuildingsMaxLevelReached();           // there is nothing left to upgrade

// The level is what the building is to have: one that has almost got there is the one to go on with.
void HighlightBuilding(int buildingType, int maxLevel);
void GuideBuildingUpgrade(int buildingType, int maxLevel); // points at it, too
void GuideConstruction(int buildingType);                  // the same for another one, or for the work on it
// Opens the building's window. When there is none of its kind the player is told so, or is shown where it could stand.
void OpenBuilding(int buildingType, const QString &missingTitle = {}, const QString &missingText = {});
void ShowNextBuilding(); // whatever the free builder could do

} // namespace GameManager
