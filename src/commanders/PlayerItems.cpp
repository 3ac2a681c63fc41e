#include "commanders/PlayerItems.h"
#include "localization/Localization.h"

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
    return Find(Game::EquipmentItemsDefinitions, ItemId);
}

void CommanderSupplyItem::Read(Node json) {
    CommanderOwnedItem::Read(json);
    Fields{json}("finishAt", FinishAt);
}

const SupplyItem *CommanderSupplyItem::GetItemDefinition() const { return Find(Game::SupplyItemsDefinitions, ItemId); }

UpgradeHeroEquipmentTimer::UpgradeHeroEquipmentTimer(Node json) : HelpableTimer(json) {
    Fields{json["details"]}("id", EquipmentId)("level", Level);
    Description = Localization::WithLevel(Localization::Text(QString("EquipmentItem%1").arg(EquipmentId)), Level);
}

namespace Game {
std::vector<CommanderEquipmentItem> CommanderEquipmentItems;
std::vector<CommanderSupplyItem> CommanderSupplyItems;
std::shared_ptr<::UpgradeHeroEquipmentTimer> UpgradeEquipmentTimer;
} // namespace Game
