// What the player tells the commanders to do. The commands are for Ask (ui/notices/Ask.h): they change what the client
// knows once the servers have accepted, whoever still waits for it, and always for the commander that they began with.
#pragma once
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "items/ItemsHandler.h"
#include "net/Response.h"
#include "platform/Routine.h"

enum class CommanderRole : std::uint8_t { None, Mayor, Defender };

namespace GameManager {

Routine<Response> SetCommanderRole(CommanderRole role, std::uint32_t commanderId);
Routine<Response> RecruitCommander(std::uint32_t commanderId);
Routine<Response> UpgradeComanderTalent(std::uint32_t commanderId, int slotIndex); // from 0

// Levels by skill, all higher than now. They are spent at once; a refusal gives them back.
Routine<Response> AddCommanderSkillPoints(std::uint32_t commanderId, OrderedMap<int, int> levels);
// The same for the hero, with points by skill. It tells a refusal itself. Not in use.
Routine<> AddHeroSkillPoints(OrderedMap<int, int> points);
// An item of the player's or, for gold, of the store's.
Routine<Response> ResetSkillPoints(std::uint32_t commanderId, Item item);

// ---- Presets

Routine<Response> SaveCommanderPreset(std::uint32_t commanderId); // its draft
// One that is nobody's draft. Not in use.
Routine<Response> SaveHeroPreset(QString type, QString name, int slot, json::object skills, json::object equipment,
                                 std::uint32_t commanderId);
Routine<Response> EquipHeroPreset(std::uint32_t commanderId, int slot, Item item);
Routine<Response> ResetHeroPreset(std::uint32_t commanderId, int slot, Item item);

// ---- Equipment and supplies

// Tells the servers who has come to wear what since then. What they refuse goes back, and the player is told.
Routine<> CommitEquipment(Game::WornEquipment known);
// A change of that by the player, who tries things on and makes several. The servers hear of them soon.
void ChangeEquipment(const std::function<void()> &change);
// Slots by piece. All that the commander wears there comes off.
Routine<Response> AutoEquipEquipment(std::uint32_t commanderId, OrderedMap<int, int> equipment, bool fromOthers,
                                     QString purpose);
Routine<Response> ClearAllEquipment(std::uint32_t commanderId);
Routine<Response> UpgradeEquipment(int equipmentId, int level);
Routine<Response> InstantUpgradeEquipment(int equipmentId, int level, int goldCost);

Routine<Response> EquipSupply(CommanderSupplyItem supply, int slotId, std::uint32_t commanderId);
Routine<Response> UnEquipSupply(CommanderSupplyItem supply);
Routine<Response> UpgradeSupply(int supplyId, int level, int silver, OrderedMap<int, int> itemsConsumed);

} // namespace GameManager
