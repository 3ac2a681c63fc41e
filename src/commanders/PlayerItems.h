// The equipment and the supplies that the player owns, worn or not.
#pragma once
#include "commanders/CommanderItem.h"
#include "state/QueueTimer.h"

class CommanderOwnedItem {
  public:
    int ItemId = 0;
    int CurrentLevel = 0;
    int ItemsOwned = 0; // further copies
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
    const EquipmentItem *GetItemDefinition() const; // none when the document does not know it
    bool IsUpgradeAvailable() const;                // there are the copies that it takes
};

class CommanderSupplyItem : public CommanderOwnedItem {
  public:
    int FinishAt = -1; // Unix seconds on the servers' clock; -1 before it is used

    void Read(Node json);
    const SupplyItem *GetItemDefinition() const;
    bool IsRunning() const { return FinishAt > 0; }
    bool HasEnded() const;
    bool operator==(const CommanderSupplyItem &) const = default;
};

class UpgradeHeroEquipmentTimer : public HelpableTimer {
  public:
    explicit UpgradeHeroEquipmentTimer(Node json);

    int EquipmentId = 0, Level = 0; // the level that it leads to

    QString GetStringType() const override { return "upgradeEquipment"; }
    QString GetVideoAdStringType() const override { return "equipment"; }
};

// What a session knows of the player's commanders, beside what each is like. The next one begins with a new record.
struct PlayerCommanders {
    std::uint32_t MayorCommaderId = 0, DefenderCommanderId = 0;
    std::vector<CommanderEquipmentItem> CommanderEquipmentItems;
    std::vector<CommanderSupplyItem> CommanderSupplyItems;
    std::shared_ptr<UpgradeHeroEquipmentTimer> UpgradeEquipmentTimer;
    bool IsSupplyUpgradeInProgress = false; // not in use
};

namespace Game {

extern PlayerCommanders Commanders;

const EquipmentItem *GetEquipmentItemDefinition(int itemId);
const SupplyItem *GetSupplyItemDefinition(int itemId);
CommanderEquipmentItem *GetEquipmentItemState(int itemId); // none when the player does not own it

// ---- Equipment, as the client shows it. GameManager::CommitEquipment tells the servers of what has changed.

// Who wears which piece in which place.
using WornEquipment = OrderedMap<int, std::pair<std::uint32_t, int>>;
WornEquipment GetWornEquipment();
void SetWornEquipment(const WornEquipment &worn); // pieces that it does not name stay
// Another commander who wears it loses it, and what was in that place comes off.
void EquipEquipmentItem(int itemId, int slotId, std::uint32_t commanderId);
void UnEquipEquipmentItem(int itemId);

// ---- Supplies: stacks of unused ones, and single ones that run in a commander's place or out of it

// So many more of the first level that is not used yet.
void UpdateSupplyState(int supplyId, int amount, int level = 1);
// One that runs out of all places. There is one of a kind and level at most, and it is used before an unused one.
CommanderSupplyItem *FindRunningSupply(int supplyId, int level);
// One of them goes into a place; what runs there comes out of it and runs on. An equal one only runs longer.
void EquipSupplyItem(CommanderSupplyItem supply, int slotId, std::uint32_t commanderId, int finishAt);
void UnEquipSupplyItem(CommanderSupplyItem supply);
void CraftSupply(int supplyId, const OrderedMap<int, int> &itemsConsumed); // by their level
void ClearExpiredSupplies();
// Those that are in no place: running ones first, then the rarest.
std::vector<CommanderSupplyItem> GetSortedSupplyItems();

} // namespace Game

namespace GameManager {
inline bool isEquipmentUpgradeInProgress() { return IsRunning(Game::Commanders.UpgradeEquipmentTimer); }
} // namespace GameManager
