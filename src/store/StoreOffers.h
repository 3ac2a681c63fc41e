// The packs that the player can buy now, and the notifications on the store's button.
#pragma once
#include "platform/Observable.h"
#include "store/StoreDefinitions.h"

struct BaseItem;

namespace Game {

bool IsOnSale(const IAPStoreProduct &pack); // false also for a subscription that the player has
// false also for packs that the servers still list after the player has bought them as often as allowed.
bool IsOffered(const IAPStoreProduct &pack);
// The pack that a VIP level unlocks; null if the player's level is lower or it is sold out.
const IAPStoreProduct *VipTreasure(std::uint32_t level);
bool HasNewVipTreasure(std::uint32_t level); // one that the player hasn't looked at yet
bool HasVipNews();                           // points or a chest to collect, or a new treasure for the player's level
// The pack on sale with this item, if it is a boost that comes only with packs; otherwise null.
const IAPStoreProduct *FindPackWithBoost(const BaseItem &item);
// The packs on sale that a section shows, in display order. Leaves out the featured promo, gold packs that another one
// replaces, and all VIP packs but the best one for the player's level.
std::vector<IAPStoreProductAssetBundle> StorePackData(StoreSection section);
std::optional<IAPStoreProductAssetBundle> FeaturedProduct();
// false for packs that are sold elsewhere, such as those of events, and for those of other VIP levels.
bool IsInStoreWindow(const IAPStoreProduct &pack);
// true for packs with pictures of their own that are on sale, also in the platform's store.
bool CanFillScreen(const IAPStoreProductAssetBundle &pack);
// true for packs that also come in full screen, until the player has given them up.
bool IsOfferedInFront(const IAPStoreProductAssetBundle &pack);
const IAPStoreProductAssetBundle *OneTimeOffer(); // the pack to show in front of the store; null if there is none
void SetPackAvailable(const QString &productId, bool isAvailable); // if available, raises UpdateStorePacks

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
    std::vector<QString> SectionMarks;
    bool HasExclamationMark = false;
    bool HasShownOncePack = false; // there is an offer that is shown only once, and the player hasn't closed it yet

    int Total() const;
    QString TextOf(StoreTab tab) const; // for its badge; empty for none
    QString TextOf(const QString &section) const;
    bool Any() const { return Total() > 0 || HasExclamationMark || HasShownOncePack; }
};
StoreNotifications CountStoreNotifications();
QString SeenKey(const QString &fund);           // preference; set once the player has opened the fund's section
extern std::optional<StoreTab> CurrentStoreTab; // the open tab, while Game::Store.IsStoreVisible

} // namespace GameManager
