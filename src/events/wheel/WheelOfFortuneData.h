// The wheel of fortune of an event: its prizes, and the price of a spin.
#pragma once
#include "platform/Json.h"

struct WheelOfFortuneItem {
    int Id = 0, Amount = 0;
    int SlotId = 0; // from 1
    void Read(Node json) {
        Fields{json}("slotId", SlotId);
        Fields{json["item"]}("id", Id)("amount", Amount);
    }
};

struct WheelOfFortuneSpins {
    static constexpr int mostADay = 60;

    int FreeSpins = 0, DiscountSpins = 0; // remaining
    float DiscountValue = 0;              // price of a discounted spin, as a fraction of SpinCost
    int AmountOfSpinsForToday = 0;        // remaining, of any type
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
    void RefreshWheelOfFortuneWheel(Node json); // replaces the prizes; costs and spins that the JSON lacks stay
};
