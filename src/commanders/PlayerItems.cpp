#include "commanders/PlayerItems.h"
#include "commanders/CommanderEvents.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"

void CommanderOwnedItem::Read(Node json) {
    Fields{json}("id", ItemId)("level", CurrentLevel)("amount", ItemsOwned)("commanderId", CommanderId);
    SlotId = CommanderId == 0 ? 0 : ConvertJson::ToInt32(json["slot"]);
}

template<class T> static const T *Find(const std::vector<T> &definitions, int id) {
    const auto found =
        std::find_if(definitions.begin(), definitions.end(), [id](const T &item) { return item.ItemId == id; });
    return found == definitions.end() ? nullptr : &*found;
}

void CommanderEquipmentItem::Read(Node json) {
    CommanderOwnedItem::Read(json);
    Fields{json}("items", ItemsOwned)("equipped", IsEquipped);
}

const EquipmentItem *CommanderEquipmentItem::GetItemDefinition() const {
    return Game::GetEquipmentItemDefinition(ItemId);
}

int CommanderEquipmentItem::CopiesForNextLevel() const {
    const EquipmentItem *definition = GetItemDefinition();
    return definition ? definition->GetRequiredQuantity(CurrentLevel) : 0;
}

bool CommanderEquipmentItem::IsUpgradeAvailable() const {
    const int needed = CopiesForNextLevel();
    return needed >= 1 && ItemsOwned >= needed;
}

// Its bonuses end with it.
static void AnnounceEndOfSupply(std::int64_t finishAt) {
    Game::ScheduleEvent(Utils::FromUnixTime(finishAt), GameManager::OnRefreshEquipmentOrSupply);
}

void CommanderSupplyItem::Read(Node json) {
    CommanderOwnedItem::Read(json);
    Fields{json}("finishAt", FinishAt);
    AnnounceEndOfSupply(FinishAt);
    if (SlotId == 0) CommanderId = 0; // without a slot it is free, whichever commander the servers name
}

bool CommanderSupplyItem::HasEnded() const { return IsRunning() && Utils::GetRemainingTime(FinishAt) < 1; }

const SupplyItem *CommanderSupplyItem::GetItemDefinition() const { return Game::GetSupplyItemDefinition(ItemId); }

UpgradeHeroEquipmentTimer::UpgradeHeroEquipmentTimer(Node json) : HelpableTimer(json) {
    Fields{json["details"]}("id", EquipmentId)("level", Level);
    const EquipmentItem *definition = Game::GetEquipmentItemDefinition(EquipmentId);
    if (!definition) return;
    Description = ScriptLocalization::EquipmentUpgradeProcessBar()
                      .replace("{EQUIPMENT_TYPE}", Localization::Text("EquipmentType_" + definition->ItemType))
                      .replace("{EQUIPMENT_LEVEL}", QString::number(Level));
}

namespace Game {
PlayerCommanders Commanders;

const EquipmentItem *GetEquipmentItemDefinition(int itemId) { return Find(EquipmentItemsDefinitions, itemId); }
const SupplyItem *GetSupplyItemDefinition(int itemId) { return Find(SupplyItemsDefinitions, itemId); }

CommanderEquipmentItem *GetEquipmentItemState(int itemId) {
    const auto piece = std::ranges::find(Commanders.CommanderEquipmentItems, itemId, &CommanderOwnedItem::ItemId);
    return piece == Commanders.CommanderEquipmentItems.end() ? nullptr : &*piece;
}

// ---- Equipment

WornEquipment GetWornEquipment() {
    WornEquipment worn;
    for (const CommanderEquipmentItem &piece : Commanders.CommanderEquipmentItems)
        worn[piece.ItemId] = {piece.CommanderId, piece.SlotId};
    return worn;
}

static void Wear(CommanderEquipmentItem &piece, std::uint32_t commanderId, int slotId) {
    piece.CommanderId = commanderId;
    piece.SlotId = commanderId == 0 ? 0 : slotId;
    piece.IsEquipped = commanderId != 0;
}

void SetWornEquipment(const WornEquipment &worn) {
    for (CommanderEquipmentItem &piece : Commanders.CommanderEquipmentItems) {
        const auto [commander, slot] = worn.Get(piece.ItemId);
        Wear(piece, commander, slot);
    }
}

void EquipEquipmentItem(int itemId, int slotId, std::uint32_t commanderId) {
    CommanderEquipmentItem *equipped = GetEquipmentItemState(itemId);
    const EquipmentItem *definition = equipped ? equipped->GetItemDefinition() : nullptr;
    if (!definition) return;
    for (CommanderEquipmentItem &piece : Commanders.CommanderEquipmentItems) {
        const EquipmentItem *other = piece.GetItemDefinition();
        if (piece.CommanderId == commanderId && piece.SlotId == slotId && other
            && other->ItemType == definition->ItemType)
            Wear(piece, 0, 0);
    }
    Wear(*equipped, commanderId, slotId);
}

void UnEquipEquipmentItem(int itemId) {
    if (CommanderEquipmentItem *piece = GetEquipmentItemState(itemId)) Wear(*piece, 0, 0);
}

// ---- Supplies

static CommanderSupplyItem *FindSupply(const std::function<bool(const CommanderSupplyItem &)> &isWanted) {
    const auto found = std::ranges::find_if(Commanders.CommanderSupplyItems, isWanted);
    return found == Commanders.CommanderSupplyItems.end() ? nullptr : &*found;
}

static CommanderSupplyItem *FindStack(int supplyId, int level) {
    return FindSupply([=](const CommanderSupplyItem &item) {
        return item.ItemId == supplyId && item.CurrentLevel == level && item.CommanderId == 0 && !item.IsRunning();
    });
}

static CommanderSupplyItem *FindWornSupply(int slotId, std::uint32_t commanderId) {
    return FindSupply(
        [=](const CommanderSupplyItem &item) { return item.CommanderId == commanderId && item.SlotId == slotId; });
}

static void Erase(const CommanderSupplyItem *item) {
    Commanders.CommanderSupplyItems.erase(Commanders.CommanderSupplyItems.begin()
                                          + (item - Commanders.CommanderSupplyItems.data()));
}

static void RemoveSupplies(int supplyId, int level, int amount) {
    CommanderSupplyItem *stack = FindStack(supplyId, level);
    if (!stack) return;
    stack->ItemsOwned -= amount;
    if (stack->ItemsOwned < 1) Erase(stack);
}

void UpdateSupplyState(int supplyId, int amount, int level) {
    if (CommanderSupplyItem *stack = FindStack(supplyId, level)) {
        stack->ItemsOwned += amount;
        return;
    }
    CommanderSupplyItem &stack = Commanders.CommanderSupplyItems.emplace_back();
    stack.ItemId = supplyId;
    stack.CurrentLevel = level;
    stack.ItemsOwned = amount;
}

CommanderSupplyItem *FindRunningSupply(int supplyId, int level) {
    return FindSupply([=](const CommanderSupplyItem &item) {
        return item.ItemId == supplyId && item.CurrentLevel == level && item.CommanderId == 0 && item.IsRunning();
    });
}

void EquipSupplyItem(CommanderSupplyItem supply, int slotId, std::uint32_t commanderId, std::int64_t finishAt) {
    AnnounceEndOfSupply(finishAt);
    CommanderSupplyItem *worn = FindWornSupply(slotId, commanderId);
    const bool isEqual = worn && worn->ItemId == supply.ItemId && worn->CurrentLevel == supply.CurrentLevel;
    if (worn && !isEqual) UnEquipSupplyItem(slotId, commanderId);
    CommanderSupplyItem *running = FindRunningSupply(supply.ItemId, supply.CurrentLevel);
    if (isEqual) worn->FinishAt = finishAt;
    if (isEqual && running) return Erase(running);
    if (running) {
        running->CommanderId = commanderId;
        running->SlotId = slotId;
        return;
    }
    RemoveSupplies(supply.ItemId, supply.CurrentLevel, 1);
    if (isEqual) return;
    supply.ItemsOwned = 1;
    supply.CommanderId = commanderId;
    supply.SlotId = slotId;
    supply.FinishAt = finishAt;
    Commanders.CommanderSupplyItems.push_back(supply);
}

void UnEquipSupplyItem(int slotId, std::uint32_t commanderId) {
    CommanderSupplyItem *worn = FindWornSupply(slotId, commanderId);
    if (!worn) return;
    if (CommanderSupplyItem *other = FindRunningSupply(worn->ItemId, worn->CurrentLevel)) {
        other->FinishAt += std::max(0, Utils::GetRemainingTime(worn->FinishAt));
        return Erase(worn);
    }
    worn->CommanderId = 0;
    worn->SlotId = 0;
}

void CraftSupply(int supplyId, const OrderedMap<int, int> &itemsConsumed) {
    for (const auto &[level, amount] : itemsConsumed) RemoveSupplies(supplyId, level, amount);
}

void ClearExpiredSupplies() {
    std::erase_if(Commanders.CommanderSupplyItems, std::mem_fn(&CommanderSupplyItem::HasEnded));
}

std::vector<CommanderSupplyItem> GetSortedSupplyItems() {
    std::vector<CommanderSupplyItem> free;
    for (const CommanderSupplyItem &item : Commanders.CommanderSupplyItems)
        if (item.CommanderId == 0 && item.GetItemDefinition()) free.push_back(item);
    std::ranges::stable_sort(free, {}, [](const CommanderSupplyItem &item) {
        return std::tuple(-item.FinishAt, -static_cast<int>(item.GetItemDefinition()->Rarity), item.ItemId,
                          -item.CurrentLevel);
    });
    return free;
}

} // namespace Game
