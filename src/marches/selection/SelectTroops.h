// Opens the window in which the player gathers an army, "Window - Select Troops".
#pragma once
#include "map/KingdomTile.h"
#include "marches/MarchType.h"

namespace March {

// What the army is for.
struct Order {
    March::Type Type = March::Type::None; // none: what fits the target
    std::optional<WorldTile> Target = {}; // as the player has seen it; none for who joins a rally
    std::uint64_t Rally = 0;              // that the army joins
    std::uint32_t MaxTroops = 0;          // that find room there; 0 for any number
    bool IsRallyFort = false;
    bool IsResourceCenterGather = false;
    // Of a monument: what has to be carried away, and until when, in Unix seconds; 0 for one that stays.
    bool IsMonumentGather = false;
    int MonumentLoadNeeded = 0;
    std::int64_t MonumentEnd = 0;
};

} // namespace March

namespace GameManager {

void OpenWindowSelectTroops(const March::Order &order);
void OpenPresetEditor(int slot);

} // namespace GameManager
