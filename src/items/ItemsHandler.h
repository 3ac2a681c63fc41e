// The registry of items: all definitions from the configuration document, the prices of the stores, and what the player
// owns.
#pragma once
#include "items/BaseItem.h"
#include "items/ItemModel.h"
#include "platform/Event.h"
#include <algorithm>
#include <concepts>
#include <functional>
#include <memory>

class QueueTimer;

// One offer of the VIP shop.
struct VipShopDetails {
    std::uint32_t ItemId = 0;
    std::uint32_t Limit = 0; // purchases until the next refresh
    BlackMarketDetail::CurrencyType Currency{};
    std::uint32_t Price = 0, Discount = 0, VipLevel = 0;
    std::uint32_t Position = 0;    // identifies the offer
    std::uint32_t OwnedAmount = 0; // bought since the last refresh, at most the limit

    std::uint32_t AvailableAmount() const { return Limit - OwnedAmount; }
    bool IsOpen() const; // some are left, and the player's VIP level is high enough
    void Read(Node json);
};

enum class ItemKind : std::int32_t { NotSet, MyItem, StoreItem, PromoPackItem };

// An item that is owned or for sale: its definition, with amount, price and origin.
class Item {
  public:
    std::shared_ptr<BaseItem> itemData;
    int Amount = 0;                           // that the player owns
    int GoldCost = 0;                         // of one, where the store sells it
    ::ItemKind ItemKind = ::ItemKind::NotSet; // where it comes from
    ::BlackMarketDetail BlackMarketDetail = {};
    std::optional<::VipShopDetails> VipShopDetails = {}; // its offer in the VIP shop

    const QString &Id() const { return itemData->Id; }
    int IntegerId() const { return itemData->IntegerId; }
    std::uint32_t Quantity() const { return itemData->Quantity; }
    template<class Record> const Record *As() const { return dynamic_cast<const Record *>(itemData.get()); }
    bool Is(const char *category) const { return itemData->ServerCategory == QLatin1StringView(category); }
    bool CanUseGeneric() const { // from the bag
        return itemData->Usage == ItemUsage::Freely || itemData->Usage == ItemUsage::OneByOne;
    }
    bool CanUseMultiple() const {
        return itemData->Usage == ItemUsage::Freely || itemData->Usage == ItemUsage::ElsewhereMany;
    }

    std::vector<Item> GetContents() const; // of a pack; empty for commanders' chests: a surprise

    QString GetIconSpriteName() const;
    QString GetTitle() const;
    QString GetDescription() const;
    QString GetStoreTypeDisplay() const;   // what one gives, in short: "3 H"; empty for most
    QString GetTooltipDescription() const; // with the bonuses of equipment and supplies
};

// Selects items: those of a page of the bag, or of a kind by the servers' name for it, optionally of one rarity only;
// or those for which a test returns true.
class ItemFilter {
  public:
    ItemFilter(ItemCategory category, ItemRarity rarity = ItemRarity::None);
    ItemFilter(const QString &kind, ItemRarity rarity = ItemRarity::None);
    ItemFilter(const char *kind, ItemRarity rarity = ItemRarity::None) : ItemFilter(QString(kind), rarity) {}
    template<std::predicate<const BaseItem &> Test> ItemFilter(Test test) : isWanted_(std::move(test)) {}

    bool operator()(const BaseItem &item) const { return isWanted_(item); }
    bool IsPage() const { return isPage_; }

  private:
    std::function<bool(const BaseItem &)> isWanted_;
    bool isPage_ = false;
};

// The player's items. Changes raise OnRefreshPlayerItems, OnUpdateVipShop or UpdateRecentItems, in the order of the
// fields. A new record begins when another player signs in.
struct PlayerInventory {
    OrderedMap<int, int> playerOwnedItemsDict;   // amounts, by item; what is used up is left out
    OrderedMap<int, int> playerVipShopItemsDict; // bought since the last refresh, by position in the VIP shop
    OrderedMap<int, int> RecentItems;            // received and not yet looked at, by item
};

namespace Game {
extern PlayerInventory Inventory;
}

class ItemsHandler {
  public:
    using ItemCategory = ::ItemCategory;

    // From the configuration document. Unreadable entries are left out.
    void SetItemDetails(Node json);
    void SetStoreItems(Node json) { ReadCounts(json, storeItemsDict); }
    void SetAllianceStoreItems(Node json) { ReadCounts(json, allianceStoreItemsDict); }
    void SetVipShopItems(Node json) { vipShopItems = ReadOffers(json); }
    void SetVipShopItemsByList(Node json);
    void SetItemConvertable(int id, std::uint32_t convertId); // which item can be turned into this one; 0 for none

    // From the player's snapshot.
    void SetPlayerItems(Node json);
    void SetPlayerVipShopItems(Node json) { ReadCounts(json, Game::Inventory.playerVipShopItemsDict); }

    const std::vector<VipShopDetails> &VipShopOffers() const; // the current ones
    QString VipShopListKey() const;                           // the servers' name for their list
    bool HasVipShopStock() const;                             // whether the player may still buy something
    bool IsInVipShop(const ItemFilter &filter) const;         // the same for some items, at the player's VIP level

    // With the number that the player owns; none if there is no such item.
    std::optional<Item> GetItem(int id) const;
    // "New item" and a question mark if only newer versions of the game know it.
    QString TitleOf(int id) const;
    QString IconOf(int id) const;
    std::shared_ptr<BaseItem> GetItemConfig(int id) const { return allItemsDict.Get(id); }
    void RefreshOwnedItem(int id, int amount); // an amount of 0 removes it
    void RemoveBeginnerTeleports();            // when the player stops being a beginner
    int GetItemsNoOwned(int id) const { return Game::Inventory.playerOwnedItemsDict.Get(id); }
    bool IsHiddenInStore(const Item &item) const { return std::ranges::count(HiddenStoreItems, item.Id()) > 0; }
    // The player's items whose definition has this type.
    template<class Record> std::vector<Item> GetMyItemsOfType() const {
        std::vector<Item> items;
        for (const auto &[id, amount] : Game::Inventory.playerOwnedItemsDict)
            if (auto data = std::dynamic_pointer_cast<Record>(GetItemConfig(id)))
                items.push_back({std::move(data), amount});
        return items;
    }

    // The items that shorten a running job: first those for its kind, then those for any; the shortest first in each
    // group.
    std::vector<Item> GetSpeedUpByTimerPressedItems(const QueueTimer &timer) const;
    std::vector<Item> GetMyItems(const ItemFilter &filter) const;
    // What the gold store sells. Hidden items are left out for a page, but not for a kind.
    std::vector<Item> GetStoreItems(const ItemFilter &filter) const;
    // What the player owns or can buy, including boosts in packs of the store, in the order of the definitions.
    std::vector<Item> GetMyAndStoreItems(const ItemFilter &filter) const;
    // The item for an action: the first that the player owns, or else the first for sale; its ItemKind tells which.
    std::optional<Item> FindItem(const ItemFilter &filter) const;
    std::optional<Item> FindTeleport(BaseItemTeleport::Type type) const;
    bool OwnsTeleport(BaseItemTeleport::Type type) const;
    std::vector<Item> GetAllianceStoreItems() const; // GoldCost is in alliance points
    std::vector<Item> GetVipShopItems() const;       // the current offers, each with its VipShopDetails

    OrderedMap<int, std::shared_ptr<BaseItem>> allItemsDict;
    OrderedMap<int, int> storeItemsDict, allianceStoreItemsDict; // prices
    std::vector<QString> HiddenStoreItems;
    std::vector<VipShopDetails> vipShopItems;
    OrderedMap<QString, std::vector<VipShopDetails>> VipShopEventItemLists; // offers while an event with this list runs

  private:
    static void ReadCounts(Node json, OrderedMap<int, int> &counts);
    static std::vector<VipShopDetails> ReadOffers(Node json);
};

namespace Game {

extern ItemsHandler m_Items;
extern std::uint32_t m_blackMarketRefreshesStep, m_blackMarketRefreshesMaxCost; // in gold
extern std::uint32_t WarFrenzyBonusValue;
extern OrderedMap<std::uint32_t, std::uint32_t> WarFrenzyDurations; // seconds

} // namespace Game

namespace GameManager {

extern bool IsWarFrenzyOn;

inline Event<> UpdateRecentItems;

} // namespace GameManager
