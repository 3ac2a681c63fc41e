// The windows of the city that other subsystems lead to.
#pragma once
#include "platform/Component.h"
#include <functional>

class AllianceResearch;

namespace CityDoors {

// The building on that tile. Its panel takes what it is to show before it is seen.
void OpenBuilding(int tile, std::function<void(Component &panel)> prepare = {});
template<class Panel> void OpenPanel(int tile, std::function<void(Panel &)> prepare) {
    OpenBuilding(tile, [prepare = std::move(prepare)](Component &panel) {
        if (auto *own = dynamic_cast<Panel *>(&panel)) prepare(*own);
    });
}

void OpenCastleLooks();       // where the player chooses one
void OpenBuildMenu(int tile); // what could stand there

// What the next level costs, takes and brings.
void OpenConstruction(int tile, int newBuilding = 0); // of what stands there, or of a new one
void OpenResearch(int research);

// What each level gives, as a table.
void OpenBuildingStats(int buildingType, int tile); // and the way to tear down what stands there
void OpenResearchStats(int research);
void OpenAllianceResearchStats(const AllianceResearch &research);
void OpenExpertiseStats(const AllianceResearch &research);
void OpenCommanderStats(std::uint32_t commanderId, std::optional<int> presetSlot = {}); // or what that preset would add

} // namespace CityDoors
