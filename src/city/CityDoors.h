// Opens the windows of the city, for other subsystems.
#pragma once
#include "platform/Component.h"
#include <functional>

class AllianceResearch;

namespace CityDoors {

// Opens the window of the building on that tile. prepare sets up its panel before it is shown.
void OpenBuilding(int tile, std::function<void(Component &panel)> prepare = {});
template<class Panel> void OpenPanel(int tile, std::function<void(Panel &)> prepare) {
    OpenBuilding(tile, [prepare = std::move(prepare)](Component &panel) {
        if (auto *own = dynamic_cast<Panel *>(&panel)) prepare(*own);
    });
}

// Closes all screens to show what has been finished, unless the player is, for example, writing a letter.
void ShowCity();
void OpenCastleSkins();       // where the player chooses a skin
void OpenBuildMenu(int tile); // what can be built there

// Cost, duration and benefits of the next level.
void OpenConstruction(int tile, int newBuilding = 0); // of the building there, or of a new one
void OpenResearch(int research);

// Tables of what each level gives.
void OpenBuildingStats(int buildingType, int tile); // with a button to demolish the building there
void OpenResearchStats(int research);
void OpenAllianceResearchStats(const AllianceResearch &research);
void OpenExpertiseStats(const AllianceResearch &research);
void OpenCommanderStats(std::uint32_t commanderId, std::optional<int> presetSlot = {}); // with that preset's skills

} // namespace CityDoors
