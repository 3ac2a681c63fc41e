// Finds the items for what the player is about to do.
#include "city/City.h"
#include "commanders/PlayerItems.h"
#include "items/ItemsHandler.h"
#include "marches/MarchTimers.h"
#include "platform/Numbers.h"
#include "quests/PlayerQuests.h"
#include "research/ResearchJobs.h"
#include "store/PlayerStore.h"
#include "store/StoreOffers.h"

using SpeedUp = BaseItemSpeedUp::Type;

bool ItemsHandler::HasVipShopStock() const {
    return std::ranges::any_of(GetVipShopItems(),
                               [](const Item &item) { return item.VipShopDetails->AvailableAmount() > 0; });
}

bool ItemsHandler::IsInVipShop(const ItemFilter &filter) const {
    return std::ranges::any_of(
        GetVipShopItems(), [&](const Item &item) { return filter(*item.itemData) && item.VipShopDetails->IsOpen(); });
}

bool VipShopDetails::IsOpen() const { return AvailableAmount() > 0 && VipLevel <= Game::Store.VipState.Level; }

static bool HasRarity(const BaseItem &item, ItemRarity rarity) {
    return rarity == ItemRarity::None || item.Rarity == rarity;
}

ItemFilter::ItemFilter(ItemCategory category, ItemRarity rarity)
    : isWanted_([=](const BaseItem &item) { return item.ItemCategory == category && HasRarity(item, rarity); })
    , isPage_(true) {}

ItemFilter::ItemFilter(const QString &kind, ItemRarity rarity)
    : isWanted_([=](const BaseItem &item) { return item.ServerCategory == kind && HasRarity(item, rarity); }) {}

// This pack turns into its contents as soon as it is bought.
static bool IsEverOwned(const BaseItem &item) { return item.ServerCategory != QLatin1StringView("bookOfWarPack"); }

std::vector<Item> ItemsHandler::GetMyItems(const ItemFilter &filter) const {
    std::vector<Item> items;
    for (const auto &[id, owned] : Game::Inventory.playerOwnedItemsDict)
        if (auto data = GetItemConfig(id); data && IsEverOwned(*data) && filter(*data))
            items.push_back({std::move(data), owned, storeItemsDict.Get(id), ItemKind::MyItem});
    return items;
}

std::vector<Item> ItemsHandler::GetStoreItems(const ItemFilter &filter) const {
    std::vector<Item> items;
    for (const auto &[id, price] : storeItemsDict)
        if (auto data = GetItemConfig(id); data && filter(*data))
            if (Item item{std::move(data), GetItemsNoOwned(id), price, ItemKind::StoreItem};
                !filter.IsPage() || !IsHiddenInStore(item))
                items.push_back(std::move(item));
    return items;
}

std::vector<Item> ItemsHandler::GetMyAndStoreItems(const ItemFilter &filter) const {
    std::vector<Item> items;
    for (const auto &[id, data] : allItemsDict) {
        if (!filter(*data)) continue;
        const int owned = GetItemsNoOwned(id);
        const ItemKind kind = owned > 0                        ? ItemKind::MyItem
                              : storeItemsDict.Contains(id)    ? ItemKind::StoreItem
                              : Game::FindPackWithBoost(*data) ? ItemKind::PromoPackItem
                                                               : ItemKind::NotSet;
        if (kind != ItemKind::NotSet) items.push_back({data, owned, storeItemsDict.Get(id), kind});
    }
    return items;
}

std::optional<Item> ItemsHandler::FindItem(const ItemFilter &filter) const {
    if (const auto mine = GetMyItems(filter); !mine.empty()) return mine.front();
    const auto sold = GetStoreItems([&](const BaseItem &item) { return filter(item); });
    const auto found = std::ranges::find_if(sold, [](const Item &item) { return item.GoldCost > 0; });
    return found == sold.end() ? std::nullopt : std::optional(*found);
}

std::optional<Item> ItemsHandler::FindTeleport(BaseItemTeleport::Type type) const {
    return FindItem([type](const BaseItem &item) {
        const auto *teleport = dynamic_cast<const BaseItemTeleport *>(&item);
        return teleport && teleport->TeleportType == type;
    });
}

bool ItemsHandler::OwnsTeleport(BaseItemTeleport::Type type) const {
    const std::optional<Item> teleport = FindTeleport(type);
    return teleport && teleport->ItemKind == ItemKind::MyItem;
}

std::vector<Item> ItemsHandler::GetAllianceStoreItems() const {
    std::vector<Item> items;
    for (const auto &[id, price] : allianceStoreItemsDict)
        if (auto data = GetItemConfig(id))
            items.push_back({std::move(data), GetItemsNoOwned(id), price, ItemKind::StoreItem});
    return items;
}

std::vector<Item> ItemsHandler::GetVipShopItems() const {
    std::vector<Item> items;
    for (const VipShopDetails &offer : VipShopOffers()) {
        auto item = GetItem(static_cast<int>(offer.ItemId));
        if (!item) continue;
        VipShopDetails &details = item->VipShopDetails.emplace(offer);
        details.OwnedAmount = std::min(
            offer.Limit, Unsigned(Game::Inventory.playerVipShopItemsDict.Get(static_cast<int>(offer.Position))));
        items.push_back(std::move(*item));
    }
    return items;
}

template<class Job> static bool Is(const QueueTimer &timer) { return dynamic_cast<const Job *>(&timer); }

// Speed-ups for this kind of job come before those for any job.
static std::vector<SpeedUp> SpeedUpsFor(const QueueTimer &timer) {
    using enum BaseItemSpeedUp::Type;
    if (Is<TrainTroopsTimer>(timer)) return {Train, Normal};
    if (Is<UpgradeBuildingTimer>(timer)) return {Upgrade, Normal};
    if (Is<ResearchTimer>(timer)) return {Research, Normal};
    if (Is<HealTroopsTimer>(timer)) return {HealTroops, Normal};
    if (Is<UpgradeHeroEquipmentTimer>(timer) || Is<QuestTimer>(timer)) return {Normal};
    return {};
}

std::vector<Item> ItemsHandler::GetSpeedUpByTimerPressedItems(const QueueTimer &timer) const {
    std::vector<Item> items;
    const auto add = [&](const ItemFilter &isWanted) {
        std::vector<Item> found = GetMyAndStoreItems(isWanted);
        std::ranges::stable_sort(found, {}, &Item::Quantity);
        items.insert(items.end(), found.begin(), found.end());
    };
    for (const SpeedUp type : SpeedUpsFor(timer))
        add([type](const BaseItem &item) {
            const auto *speedUp = dynamic_cast<const BaseItemSpeedUp *>(&item);
            return speedUp && speedUp->SpeedUpType == type;
        });
    if (Is<MarchTimer>(timer)) add("marchSpeedUp");
    return items;
}
