// The windows of university, barracks and tavern that other subsystems lead to.
#pragma once
#include <cstdint>
#include <vector>

struct ItemModel;

namespace ResearchDoors {

void OpenUniversity(int research = 0); // where that research is pointed at; without a university, tells so
// Points at the best troops of that type and tier which can be trained; 0 for any.
void OpenBarracks(int tile, std::uint32_t type, std::uint32_t tier);
void OpenTavern();
void ShowTavernGifts(const std::vector<ItemModel> &rewards);

} // namespace ResearchDoors
