#include "commanders/CommanderItem.h"

namespace Game {

std::vector<EquipmentItem> EquipmentItemsDefinitions;
std::vector<SupplyItem> SupplyItemsDefinitions;
bool HasNewSupplies = false;
std::vector<CommanderPurpose> CommanderAutoEquipPurposes, CommanderAutoSkillPurposes;
std::vector<CommanderSetBonuses> CommanderSetsBonuses;

} // namespace Game

void CommanderItemLevel::Read(Node json) {
    Fields{json}("time", UpgradeTime)("silver", SilverCost)("requirements", QuantityRequired)("duration", Duration)(
        "bonuses", BonusesList);
}

void CommanderItem::Read(Node json) {
    Fields{json}("id", ItemId)("name", Name)("maxLevel", MaxLevel);
    ReadRarity(json["rarity"], Rarity);
    Levels.reserve(json["levels"].Size());
    for (const auto &[level, value] : json["levels"].Members()) Levels.emplace_back().Read(value);
}

void EquipmentItem::Read(Node json) {
    CommanderItem::Read(json);
    Fields{json}("group", ItemGroup)("type", ItemType)("set", Set);
    ItemType = ItemType.toLower();
}

void SupplyItem::Read(Node json) {
    CommanderItem::Read(json);
    Fields{json}("duration", Duration);
}

CommanderPurpose::CommanderPurpose(QString nameId, Node json, Type type) : NameId(std::move(nameId)) {
    if (type != Type::Skill) {
        Fields::ReadInto(json, AutoEquipBonuses);
        return;
    }
    for (const auto &[order, point] : json.Members()) AutoSkillPoints.emplace_back().Read(point);
}

CommanderSetBonuses::CommanderSetBonuses(int setId, Node json) : SetId(setId) {
    OrderedMap<int, OrderedMap<int, float>> tiers;
    Fields::ReadInto(json, tiers);
    for (auto &[count, bonuses] : tiers) BonusesPerItemsCount.push_back({count, std::move(bonuses)});
}
