// Plans how to make a supply of one level from the player's supplies of lower levels.
#pragma once
#include "platform/OrderedMap.h"

struct SupplyItem;

struct SupplyCraft {
    OrderedMap<int, int> owned, consumed, missing; // copies by level
    std::int64_t silver = 0;                       // for all steps
    bool IsPossible() const { return missing.empty(); }

    static SupplyCraft Plan(const SupplyItem &supply, int level);
};
