// Opens the window in which the player gathers an army, "Window - Select Troops".
#pragma once
#include "marches/MarchType.h"
#include <QPoint>
#include <functional>

namespace March {

// What the army is for.
struct Order {
    March::Type Type = March::Type::None; // none: what fits the chosen tile
    QPoint Target{};                      // of reinforcements; the others go to the chosen tile or the chosen rally
    std::uint32_t MaxTroops = 0;          // that find room there; 0 for any number
    bool IsRallyFort = false;
    bool CloseAllOnDisable = false; // once it is sent
    bool IsResourceCenterGather = false;
    // Of a monument: what has to be carried away, and until when, in Unix seconds; 0 for one that stays.
    bool IsMonumentGather = false;
    int MonumentLoadNeeded = 0;
    std::int64_t MonumentEnd = 0;
};

} // namespace March

namespace GameManager {

// Runs the action once the window is there.
void OpenWindowSelectTroops(const March::Order &order);
void OpenPresetEditor(int slot);

} // namespace GameManager
