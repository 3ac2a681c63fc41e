// Which items help with what the player is about to do.
#include "city/City.h"
#include "commanders/PlayerItems.h"
#include "items/ItemsHandler.h"
#include "marches/MarchTimers.h"
#include "quests/PlayerQuests.h"
#include "research/ResearchJobs.h"

using SpeedUp = BaseItemSpeedUp::Type;

std::vector<Item> ItemsHandler::GetMyAndStoreItems(const std::function<bool(const BaseItem &)> &isWanted) const {
    std::vector<Item> items;
    for (const auto &[id, data] : allItemsDict) {
        const int owned = GetItemsNoOwned(id);
        if ((owned < 1 && !storeItemsDict.Contains(id)) || !isWanted(*data)) continue;
        items.push_back({data, owned, storeItemsDict.Get(id), owned > 0 ? ItemKind::MyItem : ItemKind::StoreItem});
    }
    return items;
}

template<class Job> static bool Is(const QueueTimer &timer) { return dynamic_cast<const Job *>(&timer); }

// Those made for the job go before those for any.
static std::vector<SpeedUp> SpeedUpsFor(const QueueTimer &timer) {
    using enum BaseItemSpeedUp::Type;
    if (Is<TrainTroopsTimer>(timer)) return {Train, Normal};
    if (Is<UpgradeBuildingTimer>(timer)) return {Upgrade, Normal};
    if (Is<ResearchTimer>(timer)) return {Research, Normal};
    if (Is<HealTroopsTimer>(timer)) return {HealTroops, Normal};
    if (Is<UpgradeHeroEquipmentTimer>(timer) || Is<QuestRefreshTimer>(timer)) return {Normal};
    return {};
}

std::vector<Item> ItemsHandler::GetSpeedUpByTimerPressedItems(const QueueTimer &timer) const {
    std::vector<Item> items;
    const auto add = [&](auto isWanted) {
        std::vector<Item> found = GetMyAndStoreItems(isWanted);
        std::ranges::stable_sort(found, {}, &Item::Quantity);
        items.insert(items.end(), found.begin(), found.end());
    };
    for (const SpeedUp type : SpeedUpsFor(timer))
        add([type](const BaseItem &item) {
            const auto *speedUp = dynamic_cast<const BaseItemSpeedUp *>(&item);
            return speedUp && speedUp->SpeedUpType == type;
        });
    if (Is<MarchTimer>(timer)) add([](const BaseItem &item) { return item.ServerCategory == "marchSpeedUp"; });
    return items;
}
