// The events by which the hero, the commanders and what they wear tell of changes.
// core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"

class CommanderEquipmentItem;
class CommanderSupplyItem;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateHeroSkillPoints, OnRefreshEquipmentOrSupply, CommandersRefreshed;
CHANGE_EVENT Event<std::uint32_t> CommanderRefreshed;
CHANGE_EVENT Event<int> OnUpdateCommanderPreset, OnUpdateCommanderPresetSlot;

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<> OnUpgradeCommanderSupply;
CHANGE_EVENT Event<int> OnUpdateCommanderItem, OnUpdateCommanderSetPresetItem, OnUpdateCommanderSetItem;
CHANGE_EVENT Event<const std::vector<CommanderSupplyItem> &> OnFilterSupplies;
CHANGE_EVENT Event<const std::vector<CommanderEquipmentItem> &> OnFilterEquipments;

} // namespace GameManager

#undef CHANGE_EVENT
