// The packs that the player can buy now, and the notifications on the store's button.
#pragma once
#include "platform/Observable.h"
#include "store/StoreDefinitions.h"

struct BaseItem;

namespace Game {

// The pack on sale with this item, if it is a boost that comes only with packs; otherwise null.
const IAPStoreProduct *FindPackWithBoost(const BaseItem &item);
// The packs that a section shows now, in display order: promos by tier, without the featured one; gold packs without
// those that have run out or are replaced by another one.
std::vector<IAPStoreProductAssetBundle> StorePackData(StoreSection section);
std::optional<IAPStoreProductAssetBundle> FeaturedProduct();
void SetPackAvailable(const QString &productId, bool isAvailable); // raises UpdateStorePacks once available

} // namespace Game

namespace GameManager {

void RefreshStorePacks(Node packs);

// true if the tab has something for the player now.
bool IsStoreTabFilled(StoreTab tab);

// The notifications of each tab: a count, or only a mark. Counting them marks the news of the open tab as seen.
struct StoreNotifications {
    OrderedMap<StoreTab, int> Counts;
    std::vector<StoreTab> Marks;
    OrderedMap<QString, int> Sections; // counts by section name, for tabs with several
    bool HasExclamationMark = false;
    bool HasShownOncePack = false; // the player hasn't closed the offer that is shown only once

    int Total() const;
    QString TextOf(StoreTab tab) const; // for its badge; empty for none
    bool Any() const { return Total() > 0 || HasExclamationMark || HasShownOncePack; }
};
StoreNotifications CountStoreNotifications();
QString SeenKey(const QString &fund);           // preference; set once the player has opened the fund's section
extern std::optional<StoreTab> CurrentStoreTab; // the open tab, while Game::Store.IsStoreVisible

} // namespace GameManager
