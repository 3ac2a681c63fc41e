// Opens the windows of the university, barracks and tavern for other subsystems.
#pragma once
#include <cstdint>
#include <vector>

struct ItemModel;

namespace ResearchDoors {

void OpenUniversity(int research = 0); // points at this research; without a university, tells the player so
// Points at the best troops of this type and tier that can be trained; 0 for any.
void OpenBarracks(int tile, std::uint32_t type, std::uint32_t tier);
void OpenTavern();
void ShowTavernGifts(const std::vector<ItemModel> &rewards);

} // namespace ResearchDoors
