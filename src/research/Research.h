// The player's level in each research.
#pragma once
#include "research/ResearchTypes.h"
#include <array>

struct Research {
    std::uint8_t CurrentLevel = 0; // completed; 0 is not researched
    std::uint8_t MaxLevel = 0;     // the highest there is
};

namespace Game {
extern std::array<Research, 128> m_Researches; // by ResearchTypes::Type

// Also 0 for an invalid type.
inline int GetResearchLevel(int type) {
    return type >= 0 && type < static_cast<int>(m_Researches.size()) ? m_Researches[type].CurrentLevel : 0;
}
} // namespace Game
