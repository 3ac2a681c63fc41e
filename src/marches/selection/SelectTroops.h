// Opens "Window - Select Troops", in which the player selects the troops of an army.
#pragma once
#include "map/KingdomTile.h"
#include "marches/MarchType.h"

namespace March {

// What the army is for.
struct Order {
    March::Type Type = March::Type::None; // None: derived from the target
    std::optional<WorldTile> Target = {}; // as the player has seen it; empty when joining a rally
    std::uint64_t Rally = 0;              // id of the rally to join
    std::uint32_t MaxTroops = 0;          // room at the destination; 0 for no limit
    bool IsRallyFort = false;
    bool IsResourceCenterGather = false;
    // For monuments: the load to carry, and when the monument disappears, in Unix seconds; 0 for never.
    bool IsMonumentGather = false;
    int MonumentLoadNeeded = 0;
    std::int64_t MonumentEnd = 0;
};

} // namespace March

namespace GameManager {

void OpenWindowSelectTroops(const March::Order &order);
void OpenPresetEditor(int slot);

} // namespace GameManager
