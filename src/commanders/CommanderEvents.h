// Change events of the hero, the commanders and their equipment. core/ChangeEvents.h explains how to use them.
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

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<> OnUpgradeCommanderSupply;
CHANGE_EVENT Event<int> OnUpdateCommanderItem, OnUpdateCommanderSetPresetItem, OnUpdateCommanderSetItem;
CHANGE_EVENT Event<const std::vector<CommanderSupplyItem> &> OnFilterSupplies;
CHANGE_EVENT Event<const std::vector<CommanderEquipmentItem> &> OnFilterEquipments;

} // namespace GameManager

#undef CHANGE_EVENT
