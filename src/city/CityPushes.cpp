// The servers' pushes about buildings and running constructions.
#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "city/CityCommands.h"
#include "city/CityDoors.h"
#include "city/scene/CityView.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "net/PushHandlers.h"
#include "state/Resource.h"
#include "ui/framework/ScreenManager.h"

using namespace GameManager;

void CityDoors::ShowCity() {
    ScreenManager &screens = *ScreenManager::Instance();
    const BaseScreen *current = screens.Current;
    if (!current || !current->IsShown() || !current->IsUninterrupted()) screens.HideAll();
}

namespace {

template<std::size_t slot> void OnRefreshUpgradeTimer(Node data) {
    const std::shared_ptr<UpgradeBuildingTimer> timer = Game::City.m_buildingTimers[slot];
    if (!timer) return;
    int timeLeft = 1, realTime = 1;
    Fields{data}("time_left", timeLeft)("real_time", realTime);
    UpdateUserHelp(*timer, timer->TypeId, timer->Level, data);
    timer->SetTimeLeft(timeLeft);
    timer->RealTime = realTime;
    if (timeLeft <= 0) ScheduleTask(CityDoors::ShowCity);
    UpdateSpeedupWindow();
}

void EndConstruction(int tile) {
    const auto job = std::find(currentlyBuildingTileId.begin(), currentlyBuildingTileId.end(), tile);
    if (job != currentlyBuildingTileId.end()) currentlyBuildingTileId.erase(job);
}

template<std::size_t slot> void OnUpgradeTimerFinished(Node data) {
    if (const auto timer = Game::City.m_buildingTimers[slot]) {
        const bool isEarly = timer->TimeLeft() > 2; // after a speed-up
        Game::FreeUpgradeTimer(slot);
        EndConstruction(timer->TileId);
        if (CityView *city = CityView::IfAny(); city && isEarly) city->GlideToFinished(timer->TileId);
        if (CanStandOn(timer->TypeId, timer->TileId) && buildingTiles[timer->TileId])
            FinishBuilding({timer->TypeId, timer->Level, timer->TileId});
    }
    if (const Node resource = data["resource"]) {
        Game::setResource(Resource(resource));
        UpdateResources(data);
    }
}

void OnRefreshBuildings(Node data) {
    ForEach(data, [](Node element) {
        UpgradeBuildingData finished;
        finished.Read(element);
        if (!CanStandOn(finished.TypeId, finished.TileId)) return;
        EndConstruction(finished.TileId);
        const auto job = Game::IsBuildingOnTile(finished.TileId);
        if (job && job->Level <= finished.Level) Game::FreeUpgradeTimer(job->Index);
        FinishBuilding({finished.TypeId, finished.Level, finished.TileId});
        if (finished.TileId == CityPlots::castle && finished.Level > marketLevel)
            OpenBlackMarket(); // it may have skipped marketLevel
    });
}

void OnRefreshBuildingsCapacities(Node data) {
    Fields::ReadInto(data, Game::City.m_BuildingCapacities.capacities);
    OnRefreshCity();
}

const PushHandlers pushes{{"onRefreshUpgradeTimer", OnRefreshUpgradeTimer<1>},
                          {"onUpgradeTimerFinished", OnUpgradeTimerFinished<1>},
                          {"onRefreshUpgrade2Timer", OnRefreshUpgradeTimer<2>},
                          {"onUpgrade2TimerFinished", OnUpgradeTimerFinished<2>},
                          {"onRefreshBuildings", OnRefreshBuildings},
                          {"onRefreshBuildingsCapacities", OnRefreshBuildingsCapacities}};

} // namespace
