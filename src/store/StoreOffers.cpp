#include "store/StoreOffers.h"
#include "city/City.h"
#include "core/GameManager.h"
#include "core/utils/Extensions.h"
#include "events/GameEvent.h"
#include "items/BoosterItems.h"
#include "map/Monsters.h"
#include "platform/Preferences.h"
#include "quests/PlayerQuests.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/purchase/MobileStore.h"

template<> struct std::hash<const IAPStoreProduct *> {
    std::size_t operator()(const IAPStoreProduct *pack) const { return std::hash<QString>()(pack->ProductId); }
};

namespace Game {

std::vector<IAPStoreProductAssetBundle> m_InAppPurchaseStoreItems;

const IAPStoreProduct *FindStorePack(const QString &productBackEndId) {
    const auto found =
        std::ranges::find(m_InAppPurchaseStoreItems, productBackEndId, &IAPStoreProduct::ProductBackEndId);
    return found == m_InAppPurchaseStoreItems.end() ? nullptr : &*found;
}

const IAPStoreProduct *FindPackWithBoost(const BaseItem &item) {
    const auto *boost = dynamic_cast<const BaseItemBoost *>(&item);
    if (!boost || !TemporaryBoosts.contains(boost->BoostName)) return nullptr;
    const auto found = std::ranges::find_if(m_InAppPurchaseStoreItems, [&](const IAPStoreProduct &pack) {
        return std::ranges::find(pack.Items, item.Id, &ItemModel::Id) != pack.Items.end();
    });
    return found == m_InAppPurchaseStoreItems.end() ? nullptr : &*found;
}

std::vector<const IAPStoreProduct *> StorePacksOf(StoreSection section) {
    std::vector<const IAPStoreProduct *> packs;
    for (const IAPStoreProduct &pack : m_InAppPurchaseStoreItems)
        if (pack.StoreSection == section && pack.IsAvailable && !pack.ShowOnce && !pack.IsHidden)
            packs.push_back(&pack);
    return packs;
}

void SetPackAvailable(const QString &productId, bool isAvailable) {
    for (IAPStoreProduct &pack : m_InAppPurchaseStoreItems)
        if (pack.ProductId == productId) pack.IsAvailable = isAvailable;
    IAPStoreProduct::offerStatusChanged(productId);
}

} // namespace Game

namespace GameManager {

static void ReadPrices() {
    for (IAPStoreProduct &pack : Game::m_InAppPurchaseStoreItems)
        pack.price = MobileStore::GetLocalizedProductPrice(pack.ProductId);
}

void RefreshStorePacks(Node packs) {
    auto &offers = Game::m_InAppPurchaseStoreItems;
    offers.clear();
    for (const json::value &element : packs.Elements()) {
        const Node pack(element);
        if (pack["downloadPath"])
            offers.emplace_back().Read(pack);
        else
            offers.emplace_back().IAPStoreProduct::Read(pack);
    }
    std::ranges::stable_sort(offers, {}, &IAPStoreProduct::Position);
    ReadPrices();
}

namespace {

const Subscription loading = PurchasingService::ProductsLoaded.Subscribe([](const auto &products) {
    Game::GameProducts = products;
    isStoreLoaded = true;
    ReadPrices();
    UpdateStorePacks();
});

// The store remembers what the player has looked at there.
bool IsNew(const QString &key, int value) {
    const Preferences &seen = Preferences::Plain();
    return !seen.Has(key) || seen.GetInt(key) != value;
}

int CountGrowthPrizes(const OrderedMap<std::uint32_t, std::uint32_t> &prizes, const std::vector<std::uint32_t> &claimed,
                      int reached) {
    return static_cast<int>(std::ranges::count_if(prizes, [&](const auto &prize) {
        return std::cmp_less_equal(prize.first, reached) && std::ranges::find(claimed, prize.first) == claimed.end();
    }));
}

const GameEvent *FindEvent(const char *type) {
    return Game::FindEvent([type](const GameEvent &event) { return event.Type == type; });
}

bool IsConversionStepDone(const CurrentConversionPathStep &current) {
    const auto step = std::ranges::find(Game::ConversionPathSteps, current.Step, &ConversionPathStep::Step);
    return step != Game::ConversionPathSteps.end() && current.Amount >= step->Amount;
}

} // namespace

int StoreNotifications::Total() const {
    int total = 0;
    for (const auto &[tab, count] : Counts) total += count;
    return total;
}

StoreNotifications CountStoreNotifications() {
    using enum StoreTab;
    StoreNotifications news;
    const auto add = [&news](StoreTab tab, std::size_t count) { news.Counts[tab] += static_cast<int>(count); };

    std::vector<const IAPStoreProduct *> promos = Game::StorePacksOf(StoreSection::Promos);
    const auto featured = std::ranges::find_if(promos, &IAPStoreProduct::IsFeatured);
    if (featured != promos.end()) {
        add(Featured, Preferences::Plain().GetText("featuredPackNotification") != (*featured)->ProductId);
        promos.erase(featured);
    }
    news.HasExclamationMark = !promos.empty() && IsNew("promoListHash", Extensions::GetSequenceHashCode(promos));

    if (const GameEvent *event = FindEvent("recharge-rewards"))
        news.HasExclamationMark |= event->GetClaimableRewardsCount() > 0
                                   || IsNew(QString("RechargeRewardsEvent_%1").arg(Game::m_User->Id), event->Id)
                                   || IsNew("RechargeRewardsEventDay", event->CurrentPrizeId);
    if (const auto &step = Game::Store.CurrentConversionPathStep; step && !step->Completed)
        news.HasExclamationMark |= IsNew("ConversionPathStorePack", step->Step) || IsConversionStepDone(*step);
    if (const GameEvent *event = FindEvent("chainPromo")) add(ChainPromo, event->GetClaimableRewardsCount() > 0);

    add(DailyDeals, Game::Quests.m_IsDailyBonusAvailable);
    const auto subscriptions = Game::StorePacksOf(StoreSection::Subscriptions);
    add(Subscriptions,
        !subscriptions.empty() && IsNew("subscriptionsListHash", Extensions::GetSequenceHashCode(subscriptions)));
    add(Subscriptions, std::ranges::count_if(Game::Store.PlayerSubscriptions,
                                             [](const auto &entry) { return !entry.second.IsCollected; }));
    add(ResourcesGoldPacks, std::ranges::count_if(Game::StorePacksOf(StoreSection::GoldPacks),
                                                  [](const auto *pack) { return pack->PackToReplace != -1; }));
    if (playerHasGrowthFundPack)
        add(PermanentEvents, CountGrowthPrizes(Game::GrowthFundLevelDefinition, Game::Store.ClaimedGrowthFundPrizes,
                                               Game::GetBuildingLevel(BuildingsTypes::CASTLE)));
    if (playerHasMonsterGrowthFundPack)
        add(PermanentEvents,
            CountGrowthPrizes(Game::MonsterGrowthFundLevelDefinition, Game::Store.ClaimedMonsterGrowthFundPrizes,
                              Game::Monsters.DefaultMonsters.LastKilledMonsterLevel));
    news.HasShownOncePack = std::ranges::any_of(Game::m_InAppPurchaseStoreItems, &IAPStoreProduct::ShowOnce)
                            && !Preferences::Plain().Has("PROMO_PACK_SEEN");
    return news;
}

} // namespace GameManager
