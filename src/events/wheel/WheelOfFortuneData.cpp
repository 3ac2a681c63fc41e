#include "events/wheel/WheelOfFortuneData.h"
#include <cmath>

void WheelOfFortuneSpins::Read(Node json) {
    *this = {};
    Fields{json["cost"]["normal"]}("gold", SpinCost);
    Fields{json["cost"]["fiveSpin"]}("gold", FiveSpinCost);
    Fields{json}("free", FreeSpins)("discount", DiscountSpins)("discountValue", DiscountValue)("normal",
                                                                                               AmountOfSpinsForToday);
}

int WheelOfFortuneSpins::DiscountCost() const {
    return static_cast<int>(std::nearbyint(static_cast<float>(SpinCost) * DiscountValue));
}

void WheelOfFortuneData::Read(Node json) {
    Fields{json}("items", WheelOfFortuneItems)("spins", Spins)("chances", WheelOfFortuneChances);
    Fields{json["refreshCost"]}("gold", RefreshCost);
}

void WheelOfFortuneData::RefreshWheelOfFortuneWheel(Node json) {
    WheelOfFortuneItems.clear();
    WheelOfFortuneChances.clear();
    Read(json);
}
