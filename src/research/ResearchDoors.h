// Opens the windows of the university, barracks, hospital and tavern for other subsystems.
#pragma once
#include <cstdint>
#include <vector>

struct ItemModel;

namespace ResearchDoors {

void OpenUniversity(int research = 0); // points at this research; without a university, guides the player to build one
// Points at the troops of this type and tier. 0 means any type, or the best tier that can be trained.
void OpenBarracks(int tile, std::uint32_t type, std::uint32_t tier);
void OpenHospital(bool isInField = false); // or the field hospital, which is reached through the city's
void OpenTavern();
void ShowTavernGifts(const std::vector<ItemModel> &rewards);

} // namespace ResearchDoors
