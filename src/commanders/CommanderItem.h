// What commanders wear and carry: the definitions of equipment and supplies, of their sets, and of the purposes for
// which the game can choose equipment or skills by itself.
#pragma once
#include "items/ItemRarity.h"

// What reaching a level takes and what it gives.
struct CommanderItemLevel {
    int UpgradeTime = 0, Duration = 0; // seconds
    int SilverCost = 0;
    int QuantityRequired = 0; // items of this kind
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
    // Of level 1 and up to the highest; none for others.
    const CommanderItemLevel *AtLevel(int level) const;
    // Copies that the step to the next level takes; 0 at the highest.
    int GetRequiredQuantity(int currentLevel) const;
    // What all the steps between two levels take together.
    CommanderItemLevel CostOf(int fromLevel, int toLevel) const;
    // How much the bonuses of a level are worth for a purpose.
    float WeightAt(int level, const struct CommanderPurpose &purpose) const;
};

struct EquipmentItem : CommanderItem {
    QString ItemType; // "helmet", "bodyarmor", "boots", "gauntlet", "weapon" or "accessory"
    QString ItemGroup;
    int Set = 0; // 0 for none

    void Read(Node json);
    QString GetName() const;
    QString GetDescription() const;
    QString GetIconSpriteName() const { return QString("commander_equipment_%1").arg(ItemId); }
};

struct SupplyItem : CommanderItem {
    int Duration = 0;

    void Read(Node json);
    QString GetName() const;
    QString GetIconSpriteName() const { return QString("commander_supplies_%1").arg(ItemId); }
    int GetRealTimeForLevel(int level) const; // seconds that it lasts, with the player's bonus
};

struct AutoSkillPoint {
    int Id = 0, Points = 0;
    void Read(Node json) { Fields{json}("skill", Id)("points", Points); }
};

struct CommanderPurpose {
    enum class Type : std::int32_t { None, Equipment, Skill, Filter };
    static constexpr float leastForEquipment = 1, leastForSupplies = 5; // weights that a filter lets through

    QString NameId;
    OrderedMap<int, std::uint32_t> AutoEquipBonuses; // what each bonus is worth
    std::vector<AutoSkillPoint> AutoSkillPoints;     // in the order in which they are spent

    CommanderPurpose(QString nameId, Node json, Type type = Type::Equipment);
};

// What the pieces of one set give together, by how many are worn.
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
