// The packs that the player can buy now, and what the store's button tells of them.
#pragma once
#include "platform/Observable.h"
#include "store/StoreDefinitions.h"

namespace Game {

extern std::vector<IAPStoreProductAssetBundle> m_InAppPurchaseStoreItems; // by their position

const IAPStoreProduct *FindStorePack(const QString &productBackEndId);
// That brings a boost which comes with packs only; none for other items.
const IAPStoreProduct *FindPackWithBoost(const BaseItem &item);
std::vector<const IAPStoreProduct *> StorePacksOf(StoreSection section); // those that are listed there
void SetPackAvailable(const QString &productId, bool isAvailable);       // and whoever shows it is told

} // namespace Game

namespace GameManager {

void RefreshStorePacks(Node packs);

// How much waits behind each tab of the store. A tab may also ask for attention without a number.
struct StoreNotifications {
    OrderedMap<StoreTab, int> Counts;
    bool HasExclamationMark = false;
    bool HasShownOncePack = false; // an offer that is shown once, and has not been

    int Total() const;
    bool Any() const { return Total() > 0 || HasExclamationMark || HasShownOncePack; }
};
StoreNotifications CountStoreNotifications();

} // namespace GameManager
