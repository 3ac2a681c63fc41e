// How a supply of one level is made of the player's supplies of the levels below.
#pragma once
#include "platform/OrderedMap.h"

struct SupplyItem;

struct SupplyCraft {
    OrderedMap<int, int> consumed, missing; // copies by their level
    int silver = 0;                         // for all steps on the way
    bool IsPossible() const { return missing.empty(); }

    static SupplyCraft Plan(const SupplyItem &supply, int level);
};
