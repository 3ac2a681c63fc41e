#include "commanders/CommanderItem.h"
#include "bonuses/SentBonuses.h"
#include "core/utils/Enums.h"
#include "localization/Localization.h"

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
    SentBonuses::RemoveUnknown(BonusesList);
}

void CommanderItem::Read(Node json) {
    Fields{json}("id", ItemId)("name", Name)("maxLevel", MaxLevel);
    ReadRarity(json["rarity"], Rarity);
    Levels.reserve(json["levels"].Size());
    ForEach(json["levels"], [this](std::string_view, Node level) {
        if (MaxLevel == 0 || std::cmp_less(Levels.size(), MaxLevel)) Levels.emplace_back().Read(level);
    });
}

QString CommanderItem::RarityName() const { return Localization::Text("ItemRarityText" + Extensions::NameOf(Rarity)); }

const CommanderItemLevel *CommanderItem::AtLevel(int level) const {
    return level >= 1 && level <= std::ssize(Levels) ? &Levels[static_cast<std::size_t>(level - 1)] : nullptr;
}

int CommanderItem::GetRequiredQuantity(int currentLevel) const {
    const CommanderItemLevel *next = AtLevel(currentLevel + 1);
    return next ? next->QuantityRequired : 0;
}

CommanderItemLevel CommanderItem::CostOf(int fromLevel, int toLevel) const {
    CommanderItemLevel sum;
    for (int level = fromLevel + 1; level <= toLevel; ++level)
        if (const CommanderItemLevel *step = AtLevel(level)) {
            sum.UpgradeTime += step->UpgradeTime;
            sum.SilverCost += step->SilverCost;
            sum.QuantityRequired += step->QuantityRequired;
        }
    return sum;
}

float CommanderItem::WeightAt(int level, const CommanderPurpose &purpose) const {
    float weight = 0;
    if (const CommanderItemLevel *data = AtLevel(level))
        for (const auto &[bonus, value] : data->BonusesList)
            weight += value / 100 * static_cast<float>(purpose.AutoEquipBonuses.Get(bonus));
    return weight;
}

template<class Definition> static QString NameIn(const std::vector<Definition> &definitions, const char *term, int id) {
    const QString text = Localization::Text(term + QString::number(id));
    const auto known = std::ranges::find(definitions, id, &Definition::ItemId);
    return text.isEmpty() && known != definitions.end() ? known->Name : text;
}

QString EquipmentItem::NameOf(int itemId) { return NameIn(Game::EquipmentItemsDefinitions, "EquipmentItem", itemId); }
QString SupplyItem::NameOf(int itemId) { return NameIn(Game::SupplyItemsDefinitions, "SupplyItem", itemId); }

QString EquipmentItem::GetDescription() const {
    return Localization::Text(QString("EquipmentItem%1Description").arg(ItemId));
}

int SupplyItem::GetRealTimeForLevel(int level) const {
    const CommanderItemLevel *data = AtLevel(level);
    const float bonus = Game::SentBonuses.GetSuppliesActiveTimeBonus();
    return data ? static_cast<int>(static_cast<float>(data->Duration) * (1 + bonus)) : 0;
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
    ForEach(json, [this](std::string_view, Node point) { AutoSkillPoints.emplace_back().Read(point); });
}

CommanderSetBonuses::CommanderSetBonuses(int setId, Node json) : SetId(setId) {
    OrderedMap<int, OrderedMap<int, float>> tiers;
    Fields::ReadInto(json, tiers);
    for (auto &[count, bonuses] : tiers) {
        SentBonuses::RemoveUnknown(bonuses);
        if (!bonuses.empty()) BonusesPerItemsCount.push_back({count, std::move(bonuses)});
    }
}
