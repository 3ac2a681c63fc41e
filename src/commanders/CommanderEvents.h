// Change events of the hero, the commanders and their equipment. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"

class CommanderEquipmentItem;
class CommanderSupplyItem;

namespace GameManager {

inline Event<> UpdateHeroSkillPoints, OnRefreshEquipmentOrSupply, CommandersRefreshed;
inline Event<std::uint32_t> CommanderRefreshed;
inline Event<int> OnUpdateCommanderPreset, OnUpdateCommanderPresetSlot;

// Unused: never raised, or without subscribers.
inline Event<> OnUpgradeCommanderSupply;
inline Event<int> OnUpdateCommanderItem, OnUpdateCommanderSetPresetItem, OnUpdateCommanderSetItem;
inline Event<const std::vector<CommanderSupplyItem> &> OnFilterSupplies;
inline Event<const std::vector<CommanderEquipmentItem> &> OnFilterEquipments;

} // namespace GameManager
