// Definitions of the commanders' equipment and supplies, of equipment sets, and of the purposes for which the game can
// choose equipment or skills automatically.
#pragma once
#include "items/ItemRarity.h"

// What a level costs and what it gives.
struct CommanderItemLevel {
    int UpgradeTime = 0, Duration = 0; // seconds
    std::int64_t SilverCost = 0;
    int QuantityRequired = 0; // copies of the item
    OrderedMap<int, float> BonusesList;

    void Read(Node json);
};

struct CommanderItem {
    QString Name;
    int ItemId = 0;
    int MaxLevel = 0;
    std::vector<CommanderItemLevel> Levels; // the first is level 1
    ItemRarity Rarity = ItemRarity::Rare;

    void Read(Node json);
    QString RarityName() const;
    // For levels from 1 to the highest; null for others.
    const CommanderItemLevel *AtLevel(int level) const;
    // Copies needed for the next level; 0 at the highest.
    int GetRequiredQuantity(int currentLevel) const;
    // The total cost of all steps between two levels.
    CommanderItemLevel CostOf(int fromLevel, int toLevel) const;
    // How much the bonuses of a level are worth for a purpose.
    float WeightAt(int level, const struct CommanderPurpose &purpose) const;
};

// Pieces and supplies that the texts don't know are called as the servers call them.
struct EquipmentItem : CommanderItem {
    QString ItemType; // "helmet", "bodyarmor", "boots", "gauntlet", "weapon" or "accessory"
    QString ItemGroup;
    int Set = 0; // 0 for none

    void Read(Node json);
    static QString NameOf(int itemId);
    QString GetName() const { return NameOf(ItemId); }
    QString GetDescription() const;
    // A piece without a picture of its own gets that of its type.
    QString GetIconSpriteName() const { return QString("commander_equipment_%1_%2").arg(ItemType).arg(ItemId); }
};

struct SupplyItem : CommanderItem {
    int Duration = 0;

    void Read(Node json);
    static QString NameOf(int itemId);
    QString GetName() const { return NameOf(ItemId); }
    QString GetIconSpriteName() const { return QString("commander_supplies_%1").arg(ItemId); }
    int GetRealTimeForLevel(int level) const; // seconds that it lasts, with the player's bonus
};

struct AutoSkillPoint {
    int Id = 0, Points = 0;
    void Read(Node json) { Fields{json}("skill", Id)("points", Points); }
};

struct CommanderPurpose {
    enum class Type : std::int32_t { None, Equipment, Skill, Filter };
    static constexpr float leastForEquipment = 1, leastForSupplies = 5; // minimum weights for a filter

    QString NameId;
    OrderedMap<int, std::uint32_t> AutoEquipBonuses; // what each bonus is worth
    std::vector<AutoSkillPoint> AutoSkillPoints;     // in the order in which they are spent

    CommanderPurpose(QString nameId, Node json, Type type = Type::Equipment);
};

// The bonuses of a set, by the number of its pieces worn.
struct CommanderSetItemsBonuses {
    int ItemsCount = 0;
    OrderedMap<int, float> Bonuses;
};
struct CommanderSetBonuses {
    int SetId = 0;
    std::vector<CommanderSetItemsBonuses> BonusesPerItemsCount;

    CommanderSetBonuses(int setId, Node json);
};

namespace Game {

extern std::vector<EquipmentItem> EquipmentItemsDefinitions;
extern std::vector<SupplyItem> SupplyItemsDefinitions;
extern bool HasNewSupplies;
extern std::vector<CommanderPurpose> CommanderAutoEquipPurposes, CommanderAutoSkillPurposes;
extern std::vector<CommanderSetBonuses> CommanderSetsBonuses;

} // namespace Game
