// The wheel of an event: what lies on its slots, and what turning it costs.
#pragma once
#include "platform/Json.h"

struct WheelOfFortuneItem {
    int Id = 0, Amount = 0;
    int SlotId = 0; // counted from 1
    void Read(Node json) {
        Fields{json}("slotId", SlotId);
        Fields{json["item"]}("id", Id)("amount", Amount);
    }
};

struct WheelOfFortuneSpins {
    static constexpr int mostADay = 60;

    int FreeSpins = 0, DiscountSpins = 0; // that are left
    float DiscountValue = 0;              // what the latter cost, as a part of the price
    int AmountOfSpinsForToday = 0;        // that are left, of any kind
    int SpinCost = 0, FiveSpinCost = 0;   // in gold

    void Read(Node json);
    int DiscountCost() const;
};

struct WheelOfFortuneData {
    std::vector<WheelOfFortuneItem> WheelOfFortuneItems;
    WheelOfFortuneSpins Spins;
    OrderedMap<int, int> WheelOfFortuneChances; // percent by slot
    int RefreshCost = 0;                        // in gold; free below 1

    void Read(Node json);
    void UpdateWheelOfFortuneSpins(Node json) { Fields{json}("spins", Spins); }
    void RefreshWheelOfFortuneWheel(Node json); // another wheel; what the answer leaves out stays as it is
};
