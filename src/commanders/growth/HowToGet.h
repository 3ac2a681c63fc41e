// The ways to get more of an item, each a row that leads there.
#pragma once
#include "items/BaseItem.h"
#include "ui/controls/ScrollList.h"

namespace HowToGet {

// Fills rows of the class UIComponentDynamicValuesRow. Without `convert`, the row for converting items is left out.
void Fill(FilledRows &rows, std::vector<ItemOrigin> origins, std::function<void()> convert = {});

extern const std::vector<ItemOrigin> experience, rankPoints;

} // namespace HowToGet
