// The registry of items: every definition of the configuration document, the prices of the stores, what the player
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
    void Read(Node json);
};

enum class ItemKind : std::int32_t { NotSet, MyItem, StoreItem, PromoPackItem };

// An item in somebody's hands: its definition and what only this one has.
class Item {
  public:
    std::shared_ptr<BaseItem> itemData;
    int Amount = 0;                           // that the player owns
    int GoldCost = 0;                         // of one, where the store sells it
    ::ItemKind ItemKind = ::ItemKind::NotSet; // where it comes from
    ::BlackMarketDetail BlackMarketDetail = {};
    std::optional<::VipShopDetails> VipShopDetails = {}; // the offer that it stands for in the VIP shop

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

    std::vector<Item> GetContents() const;               // of a pack; chests of pieces for commanders are a surprise
    std::int64_t AmountOf(const ItemModel &model) const; // of an item that was given; of troops, how many men

    QString GetIconSpriteName() const;
    QString GetTitle() const;
    QString GetDescription() const;
    QString GetStoreTypeDisplay() const;   // how much one gives, in a few letters; empty for most
    QString GetTooltipDescription() const; // with what a piece or a chest gives whoever wears it
};

// Which items are asked for: those of a page of the bag, or of a kind by the servers' name for it, all or of one rarity
// only; or those that pass a test.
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

class ItemsHandler {
  public:
    using ItemCategory = ::ItemCategory;

    // From the configuration document. An entry that cannot be read is left out.
    void SetItemDetails(Node json);
    void SetStoreItems(Node json) { ReadCounts(json, storeItemsDict); }
    void SetAllianceStoreItems(Node json) { ReadCounts(json, allianceStoreItemsDict); }
    void SetVipShopItems(Node json) { vipShopItems = ReadOffers(json); }
    void SetVipShopItemsByList(Node json);
    void SetItemConvertable(int id, std::uint32_t convertId); // which item can be turned into this one; 0 for none

    // From the player's snapshot.
    void SetPlayerItems(Node json);
    void SetPlayerVipShopItems(Node json) { ReadCounts(json, playerVipShopItemsDict); }

    const std::vector<VipShopDetails> &VipShopOffers() const; // now
    QString VipShopListKey() const;                           // what the servers call that list
    bool HasVipShopStock() const;                             // that the player may still buy
    bool HasAvailableVipShopItem(const QString &boost) const; // the same of one boost, at the player's VIP level

    // None when there is no such item; otherwise with the number that the player owns.
    std::optional<Item> GetItem(int id) const;
    std::shared_ptr<BaseItem> GetItemConfig(int id) const { return allItemsDict.Get(id); }
    void RefreshOwnedItem(int id, int amount); // an item that is used up is not owned any more
    void RemoveBeginnerTeleports();            // for the player who is none any more
    int GetItemsNoOwned(int id) const { return playerOwnedItemsDict.Get(id); }
    bool IsHiddenInStore(const Item &item) const { return std::ranges::count(HiddenStoreItems, item.Id()) > 0; }
    // What the player owns of the kinds that have this record.
    template<class Record> std::vector<Item> GetMyItemsOfType() const {
        std::vector<Item> items;
        for (const auto &[id, amount] : playerOwnedItemsDict)
            if (auto data = std::dynamic_pointer_cast<Record>(GetItemConfig(id)))
                items.push_back({std::move(data), amount});
        return items;
    }

    // The items that make a running job end sooner, those for its kind first, then the shortest.
    std::vector<Item> GetSpeedUpByTimerPressedItems(const QueueTimer &timer) const;
    std::vector<Item> GetMyItems(const ItemFilter &filter) const;
    // What the gold store sells. Its pages leave out hidden items; who asks for a kind gets those too.
    std::vector<Item> GetStoreItems(const ItemFilter &filter) const;
    // What the player owns or can buy, boosts in packs of the store too, in the order of the definitions.
    std::vector<Item> GetMyAndStoreItems(const ItemFilter &filter) const;
    // The one that an action takes: the first that the player owns, or else the first on sale; ItemKind tells which.
    std::optional<Item> FindItem(const ItemFilter &filter) const;
    std::vector<Item> GetAllianceStoreItems() const; // their cost is in the alliance's points
    std::vector<Item> GetVipShopItems() const;       // the offers now, each with its VipShopDetails

    OrderedMap<int, std::shared_ptr<BaseItem>> allItemsDict;
    OrderedMap<int, int> storeItemsDict, allianceStoreItemsDict; // prices
    std::vector<QString> HiddenStoreItems;
    std::vector<VipShopDetails> vipShopItems;
    OrderedMap<QString, std::vector<VipShopDetails>> VipShopEventItemLists; // the shop while an event of that name runs
    OrderedMap<int, int> playerOwnedItemsDict;
    OrderedMap<int, int> playerVipShopItemsDict; // bought so far, by position

  private:
    static void ReadCounts(Node json, OrderedMap<int, int> &counts);
    static std::vector<VipShopDetails> ReadOffers(Node json);
};

namespace Game {

extern ItemsHandler m_Items;
std::optional<Item> GetSuperTeleportItem(); // to the super kingdom; none when the player has none
extern std::uint32_t m_blackMarketRefreshesStep, m_blackMarketRefreshesMaxCost; // in gold
extern std::uint32_t WarFrenzyBonusValue;
extern OrderedMap<std::uint32_t, std::uint32_t> WarFrenzyDurations; // seconds

} // namespace Game

namespace GameManager {

extern bool IsWarFrenzyOn;

extern OrderedMap<int, int> RecentItems; // received and not yet looked at, by item
extern Event<> UpdateRecentItems;

} // namespace GameManager
