// The equipment and the supplies that the player owns, worn or not.
#pragma once
#include "commanders/CommanderItem.h"
#include "state/QueueTimer.h"

class CommanderOwnedItem {
  public:
    int ItemId = 0;
    int CurrentLevel = 0;
    int ItemsOwned = 0; // additional copies
    int SlotId = 0;     // among the commander's slots of this kind; 0 for none
    std::uint32_t CommanderId = 0;

    void Read(Node json);
    bool IsEquippedOnCommander(std::uint32_t commanderId) const { return CommanderId == commanderId; }
    bool operator==(const CommanderOwnedItem &) const = default;
};

class CommanderEquipmentItem : public CommanderOwnedItem {
  public:
    bool IsEquipped = false;

    void Read(Node json);
    const EquipmentItem *GetItemDefinition() const; // null if the document doesn't define it
    int CopiesForNextLevel() const;                 // 0 at the highest
    bool IsUpgradeAvailable() const;                // the player has enough copies
};

class CommanderSupplyItem : public CommanderOwnedItem {
  public:
    std::int64_t FinishAt = -1; // Unix seconds on the servers' clock; -1 before it is used

    void Read(Node json);
    const SupplyItem *GetItemDefinition() const;
    bool IsRunning() const { return FinishAt > 0; }
    bool HasEnded() const;
    bool operator==(const CommanderSupplyItem &) const = default;
};

class UpgradeHeroEquipmentTimer : public HelpableTimer {
  public:
    explicit UpgradeHeroEquipmentTimer(Node json);

    int EquipmentId = 0, Level = 0; // the level after the upgrade

    QString GetStringType() const override { return "upgradeEquipment"; }
    QString GetVideoAdStringType() const override { return "equipment"; }
};

// The state that the player's commanders share. Changes raise OnRefreshEquipmentOrSupply, or UpdateBonuses for the
// mayor and the defender. Each session starts with a new record.
struct PlayerCommanders {
    std::uint32_t MayorCommaderId = 0, DefenderCommanderId = 0;
    std::vector<CommanderEquipmentItem> CommanderEquipmentItems;
    std::vector<CommanderSupplyItem> CommanderSupplyItems;
    std::shared_ptr<UpgradeHeroEquipmentTimer> UpgradeEquipmentTimer;
    bool IsSupplyUpgradeInProgress = false; // unused
};

namespace Game {

extern PlayerCommanders Commanders;

const EquipmentItem *GetEquipmentItemDefinition(int itemId);
const SupplyItem *GetSupplyItemDefinition(int itemId);
CommanderEquipmentItem *GetEquipmentItemState(int itemId); // null if the player doesn't own it

// ---- Equipment, in the client's state only. GameManager::CommitEquipment sends changes to the servers.

// The commander and the slot of each piece.
using WornEquipment = OrderedMap<int, std::pair<std::uint32_t, int>>;
WornEquipment GetWornEquipment();
void SetWornEquipment(const WornEquipment &worn); // nobody wears the other pieces
// Takes the piece from another commander who wears it, and replaces what was in the slot.
void EquipEquipmentItem(int itemId, int slotId, std::uint32_t commanderId);
void UnEquipEquipmentItem(int itemId);

// ---- Supplies: stacks of unused ones, and single running ones, in a commander's slot or in none

// Adds to the stack of unused ones.
void UpdateSupplyState(int supplyId, int amount, int level = 1);
// A running one that is in no slot. There is at most one of each type and level, and it is used before an unused one.
CommanderSupplyItem *FindRunningSupply(int supplyId, int level);
// Puts one into a slot. Another one there is taken out and keeps running; an equal one there just runs longer.
void EquipSupplyItem(CommanderSupplyItem supply, int slotId, std::uint32_t commanderId, std::int64_t finishAt);
void UnEquipSupplyItem(int slotId, std::uint32_t commanderId);             // whatever is there by now
void CraftSupply(int supplyId, const OrderedMap<int, int> &itemsConsumed); // by level
void ClearExpiredSupplies();
// Those that are in no slot: running ones first, then the rarest.
std::vector<CommanderSupplyItem> GetSortedSupplyItems();

} // namespace Game

namespace GameManager {
inline bool isEquipmentUpgradeInProgress() { return IsRunning(Game::Commanders.UpgradeEquipmentTimer); }
} // namespace GameManager
