// The servers' pushes about the commanders' equipment and supplies.
#include "alliances/AllianceHelp.h"
#include "city/CityDoors.h"
#include "commanders/CommanderEvents.h"
#include "commanders/PlayerItems.h"
#include "commanders/gear/UIModalCommanderItemUpgrade.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "net/PushHandlers.h"

using namespace GameManager;

namespace {

// Keeps the wearer of the piece as the client has it.
void OnRefreshEquipment(Node data) {
    CommanderEquipmentItem next;
    next.Read(data);
    if (!next.GetItemDefinition()) return;
    if (CommanderEquipmentItem *piece = Game::GetEquipmentItemState(next.ItemId)) {
        piece->CurrentLevel = next.CurrentLevel;
        piece->ItemsOwned = next.ItemsOwned;
    } else {
        Game::Commanders.CommanderEquipmentItems.push_back(next);
    }
    OnRefreshEquipmentOrSupply();
}

void OnRefreshEquipmentTimer(Node data) {
    if (!isEquipmentUpgradeInProgress()) return;
    UpgradeHeroEquipmentTimer &timer = *Game::Commanders.UpgradeEquipmentTimer;
    int timeLeft = 1, realTime = 1;
    Fields{data}("time_left", timeLeft)("real_time", realTime);
    timer.SetTimeLeft(timeLeft);
    timer.RealTime = realTime;
    UpdateUserHelp(timer, timer.EquipmentId, timer.Level, data);
    if (timeLeft <= 0) ScheduleTask(CityDoors::ShowCity);
    UpdateSpeedupWindow();
}

// The first push after a login can be the end of an upgrade that this session never saw begin.
void OnFinishEquipmentTimer(Node) {
    const auto timer = std::exchange(Game::Commanders.UpgradeEquipmentTimer, nullptr);
    if (!timer) return;
    timer->ExpireTimer();
    UIModalCommanderItemUpgrade::ShowUpgraded(timer->EquipmentId, timer->Level);
    UpdateSpeedupWindow();
    OnRefreshEquipmentOrSupply();
}

// The number of unused supplies of one level that are in no slot.
void OnRefreshSupply(Node data) {
    CommanderSupplyItem next;
    next.Read(data);
    if (next.ItemsOwned == 0 || !next.GetItemDefinition()) return;
    int known = 0;
    for (const CommanderSupplyItem &item : Game::Commanders.CommanderSupplyItems)
        if (item.ItemId == next.ItemId && item.CurrentLevel == next.CurrentLevel && item.CommanderId == 0
            && !item.IsRunning())
            known = item.ItemsOwned;
    Game::UpdateSupplyState(next.ItemId, next.ItemsOwned - known, next.CurrentLevel);
    OnRefreshEquipmentOrSupply();
}

const PushHandlers pushes{{"onRefreshEquipment", OnRefreshEquipment},
                          {"onRefreshEquipmentTimer", OnRefreshEquipmentTimer},
                          {"onFinishEquipmentTimer", OnFinishEquipmentTimer},
                          {"onRefreshSupply", OnRefreshSupply}};

} // namespace
