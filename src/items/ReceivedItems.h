// A notice of items that the player has just got; none for nothing.
#pragma once
#include "items/ItemModel.h"

void TellReceived(const std::vector<ItemModel> &items);
