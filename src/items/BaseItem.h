// The definition of one item of the game, shared by everything that shows or holds the item. Kinds with fields of their
// own have a struct of their own.
#pragma once
#include "events/EventTheme.h"
#include "items/ItemRarity.h"
#include "platform/Json.h"
#include "research/ResearchTypes.h"
#include "state/Forts.h"

enum class TokenType : std::int32_t { None, Common, Rare, Immigrate, Grind, Shop };
enum class TokenRarity : std::int32_t { None, Common, Rare };

enum class ItemOrigin : std::int32_t { ConvertItem, IAPShop, Tavern, Event, Supplies, Store, BlackMarket };

enum class ItemCategory : std::int32_t {
    None,
    Speedup,
    Resource,
    War,
    Special,
    Treasure,
    Token,
    VanityChat,
    VanityAvatar,
    Commander,
    CommanderTalentPart,
    CommanderRankPoint
};

// Freely and OneByOne: used from the bag, several at once or one at a time: a second boost, or a second item that gives
// the same level at once, would be wasted. ElsewhereMany and Elsewhere: used only where the item is needed, likewise.
enum class ItemUsage : std::uint8_t { Freely, OneByOne, ElsewhereMany, Elsewhere };

// The offer while the item is on sale in the black market.
struct BlackMarketDetail {
    enum class BlackMarketPosition : std::int32_t { firstItem, secondItem, thirdItem, fourthItem };
    enum class CurrencyType : std::int32_t { None, Stone, Wood, Iron, Food, Silver, Gold };

    bool IsExclusive = false;
    int PreviousGoldCost = 0;
    BlackMarketPosition Position{};
    CurrencyType Currency{};
    int Price = 0;
};

struct BaseItem {
    virtual ~BaseItem() = default;
    virtual void Read(Node) {} // fields that only this kind has

    int OrderIndex = 0;
    QString Id;
    int IntegerId = 0;
    std::uint32_t Quantity = 0; // what one item gives, in the unit of its kind
    int Weight = 0;
    ::ItemCategory ItemCategory = ::ItemCategory::None;
    ItemRarity Rarity = ItemRarity::Common;
    QString ServerCategory; // identifies the kind: "speedUp"
    std::uint32_t ConvertItemID = 0;
    std::vector<ItemOrigin> HowToObtain;
    int Level = 0;
    ItemUsage Usage = ItemUsage::Freely;

    void ReadHowToObtainData(Node json);
    bool IsKeptElsewhere() const; // not shown in the bag
};

struct BaseItemMarchSpeedUp : BaseItem {
    void Read(Node json) override;
};

struct BaseItemSpeedUp : BaseItem {
    enum class Type : std::int32_t { Normal, Train, Research, Upgrade, HealTroops };
    Type SpeedUpType = Type::Normal;
    void Read(Node json) override;
};

struct BaseItemTeleport : BaseItem {
    enum class Type : std::int32_t { None, Beginner, Advanced, Random, Super };
    Type TeleportType = Type::None;
    void Read(Node json) override;
};

struct BaseItemSummonMapFort : BaseItem {
    FortDetails::Type Type{};
    std::uint32_t FortLevel = 0;
    void Read(Node json) override { Fields{json}("type", Type)("level", FortLevel); }
};

struct BaseItemUpgradeCastle : BaseItem {
    void Read(Node json) override { Fields{json}("level", Level); }
};

struct BaseItemInstantResearch : BaseItem {
    ResearchTypes::Type ResearchType = ResearchTypes::None;
    void Read(Node json) override;
};

struct BaseItemToken : BaseItem {
    ::TokenType TokenType = ::TokenType::None;
    ::EventTheme EventTheme = ::EventTheme::Generic;
    ::TokenRarity TokenRarity = ::TokenRarity::None;
    void Read(Node json) override;
};

struct BaseItemTroop : BaseItem {
    int Tier = 0, Type = 0;
    std::uint32_t TroopAmount = 0;
    void Read(Node json) override { Fields{json}("tier", Tier)("type", Type)("amount", TroopAmount); }
};

struct BaseItemEquipmentSupply : BaseItem {
    int TypeId = 0; // the piece of equipment, or the supply, that its parts make
    void Read(Node json) override { Fields{json}("equipmentId", TypeId)("supplyId", TypeId); }
};

struct BaseItemLootChest : BaseItem {
    QString Type;
    void Read(Node json) override { Fields{json}("type", Type); }
};

struct BaseItemLootCrateKey : BaseItem {
    enum class Type : std::int32_t { Silver, Gold };
    Type KeyType = Type::Silver;
    void Read(Node json) override;
};

struct BaseItemPackGameToken : BaseItem {
    int Price = 0; // in cents
    int GoldValue = 0;
    QString DisplayPrice() const; // 4.99$
    void Read(Node json) override { Fields{json}("price", Price)("goldValue", GoldValue); }
};

struct BaseItemRefreshQuests : BaseItem {
    enum class Type : std::int32_t { None, Daily, Alliance, Vip };
    Type QuestType = Type::None;
    void Read(Node json) override;
};

struct BaseItemResource : BaseItem {
    std::uint8_t Type = 0; // resource kind
    void Read(Node json) override;
};

struct BaseItemCommanderTalentPart : BaseItem {
    std::uint32_t TalentIconID = 0;
    void Read(Node json) override;
};

struct BaseItemBoost : BaseItem {
    QString BoostName;
    std::uint32_t BonusValue = 0; // percent
    void Read(Node json) override;
};

struct BaseItemCastleSkin : BaseItem {
    QString SkinType;
    std::uint32_t BonusValue = 0;
    int BonusType = 0, CounterBonusType = 0;
    bool IsDefaultSkin = false, IsPermanent = false;
    void Read(Node json) override;
};

struct BaseItemChatBubble : BaseItem {
    enum class Vanity : std::int32_t { Default, StPatrick };
    Vanity VanityType = Vanity::Default;
    void Read(Node json) override;
};

struct BaseItemVanityAvatar : BaseItem {
    using Vanity = BaseItemChatBubble::Vanity;
    Vanity VanityType = Vanity::Default;
    int Side = 0;
    int No = 0;        // within its set
    int AvatartId = 0; // of the profile's avatars
    void Read(Node json) override;
};

struct BaseItemResourcePack : BaseItem {
    enum class Type : std::int32_t {
        None,
        ResourcesChest,
        HolidayChest,
        EasterChest,
        ResourcesPack1,
        ResourcesPack2,
        ResourcesPack3,
        SpeedUpPack1,
        SpeedUpPack2,
        SpeedUpPack3,
        HeroEquipment,
        HeroSupplies,
        CommanderPartsChest
    };
    OrderedMap<int, int> m_Items, m_EquipmentItems, m_SuppliesItems; // item id and count
    QString serverChestType;
    Type ChestType = Type::None;
    int chestItemsAmount = 0, chestsuppliesAmount = 0;
    void Read(Node json) override;
};
