// The packs that the player can buy now, and what the store's button tells of them.
#pragma once
#include "platform/Observable.h"
#include "store/StoreDefinitions.h"

struct BaseItem;

namespace Game {

// That brings a boost which comes with packs only; none for other items.
const IAPStoreProduct *FindPackWithBoost(const BaseItem &item);
// What a section shows now, in its order: promos by their tier, without the featured one; gold packs without those that
// have run out or that another one replaces.
std::vector<IAPStoreProductAssetBundle> StorePackData(StoreSection section);
std::optional<IAPStoreProductAssetBundle> FeaturedProduct();
void SetPackAvailable(const QString &productId, bool isAvailable); // whoever shows offers is told when it is back

} // namespace Game

namespace GameManager {

void RefreshStorePacks(Node packs);

// Whether the store has something for the player there now.
bool IsStoreTabFilled(StoreTab tab);

// How much waits behind each tab of the store. A tab may also ask for attention without a number. What the player looks
// at while it is counted is news no longer.
struct StoreNotifications {
    OrderedMap<StoreTab, int> Counts;
    std::vector<StoreTab> Marks;
    OrderedMap<QString, int> Sections; // where a tab has several, by their names
    bool HasExclamationMark = false;
    bool HasShownOncePack = false; // an offer that is shown once, and has not been

    int Total() const;
    QString TextOf(StoreTab tab) const; // for its badge; empty for none
    bool Any() const { return Total() > 0 || HasExclamationMark || HasShownOncePack; }
};
StoreNotifications CountStoreNotifications();
QString SeenKey(const QString &fund); // the preference that the player has looked at its section
extern std::optional<StoreTab> CurrentStoreTab; // that the player looks at, while Game::Store.IsStoreVisible

} // namespace GameManager
