// Commands for commanders, to be run by Ask (ui/notices/Ask.h). They update the client's state once the servers have
// accepted, even if the window is gone by then, and always for the commander that they were started with. Equipment
// changes immediately instead, and back if the servers refuse: several commands in a row can affect the same pieces.
#pragma once
#include "commanders/Commander.h"
#include "commanders/PlayerItems.h"
#include "items/ItemsHandler.h"
#include "net/Response.h"
#include "platform/Routine.h"

class Button;

enum class CommanderRole : std::uint8_t { None, Mayor, Defender };

namespace GameManager {

Routine<Response> SetCommanderRole(CommanderRole role, std::uint32_t commanderId);
Routine<Response> RecruitCommander(std::uint32_t commanderId);
Routine<Response> UpgradeComanderTalent(std::uint32_t commanderId, int slotIndex); // from 0

// Lets buttons that change a commander's skills or presets wait for each other. Skills are raised from the levels that
// the player sees, which a reset or a preset on its way is about to change.
void WaitForSkills(std::uint32_t commanderId, std::initializer_list<Button *> buttons);

// New levels by skill, all higher than now. The points are spent immediately, and returned if the servers refuse.
Routine<Response> AddCommanderSkillPoints(std::uint32_t commanderId, OrderedMap<int, int> levels);
// The same for the hero, with points by skill. Notifies the player of a failure itself. Unused.
Routine<> AddHeroSkillPoints(OrderedMap<int, int> points);
// Uses the item if the player owns it, or else buys it for gold.
Routine<Response> ResetSkillPoints(std::uint32_t commanderId, Item item);

// ---- Presets

// Whether the commander has exactly its equipment and skills, so that applying it would change nothing.
bool WearsPreset(const Commander &commander, const Commander::Preset &preset);
Routine<Response> SaveCommanderPreset(std::uint32_t commanderId); // its draft
// Saves a preset that is not a draft. Unused.
Routine<Response> SaveHeroPreset(QString type, QString name, int slot, json::object skills, json::object equipment,
                                 std::uint32_t commanderId);
Routine<Response> EquipHeroPreset(std::uint32_t commanderId, int slot, Item item);
Routine<Response> ResetHeroPreset(std::uint32_t commanderId, int slot, Item item);

// ---- Equipment and supplies

// Sends all changes of equipment since `known`. Refused ones are undone, and the player is notified.
Routine<> CommitEquipment(Game::WornEquipment known);
// Applies a change of equipment. Several in a row are sent together shortly after the last one.
void ChangeEquipment(const std::function<void()> &change);
void SendEquipment(); // those changes at once, before a command that depends on them
// Slots by piece. Replaces what the commander wears in these slots.
Routine<Response> AutoEquipEquipment(std::uint32_t commanderId, OrderedMap<int, int> equipment, bool fromOthers,
                                     QString purpose);
Routine<Response> ClearAllEquipment(std::uint32_t commanderId);
Routine<Response> UpgradeEquipment(int equipmentId, int level);
Routine<Response> InstantUpgradeEquipment(int equipmentId, int level, int goldCost);

Routine<Response> EquipSupply(CommanderSupplyItem supply, int slotId, std::uint32_t commanderId);
Routine<Response> UnEquipSupply(CommanderSupplyItem supply);
Routine<Response> UpgradeSupply(int supplyId, int level, std::int64_t silver, OrderedMap<int, int> itemsConsumed);

} // namespace GameManager
