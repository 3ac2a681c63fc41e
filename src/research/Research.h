// How far the player has come with one research.
#pragma once
#include <cstdint>

struct Research {
    std::uint8_t CurrentLevel = 0; // completed; 0 is not researched
    std::uint8_t MaxLevel = 0;     // the highest there is
};
