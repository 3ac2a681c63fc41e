// What the watchtower's guards know about an approaching army. They always see that one comes.
#pragma once
#include "marches/IncomingMarch.h"

namespace Watchtower {
enum Knowledge { // and from which level on
    Purpose = 3,
    Sender = 5,
    Arrival = 7,
    Allegiance = 9,
    Estimate = 11,
    Kinds = 13,
    Count = 15,
    CommanderLevel = 17,
    Researches = 19,
    Origin = 21
};
bool Knows(Knowledge what);
QString SenderOf(const IncomingMarch &march); // with the alliance, if they know it
} // namespace Watchtower
