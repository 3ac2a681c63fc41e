#include "store/StoreOffers.h"
#include "city/City.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"
#include "items/BaseItem.h"
#include "items/BoosterItems.h"
#include "map/Monsters.h"
#include "platform/Attribution.h"
#include "platform/CrashLog.h"
#include "platform/Preferences.h"
#include "quests/PlayerQuests.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "store/purchase/MobileStore.h"
#include "store/subscriptions/UIStorePackSubscription.h"

namespace Game {

bool IsOnSale(const IAPStoreProduct &pack) {
    return pack.IsAvailable && (!pack.HasTimer || pack.TimeLeft() > 0)
           && !Store.FindRunningSubscription(pack.ProductBackEndId);
}

bool IsOffered(const IAPStoreProduct &pack) { return IsOnSale(pack) && (pack.Limit <= 0 || pack.PacksLeft() > 0); }

const IAPStoreProduct *VipTreasure(std::uint32_t level) {
    const VipLevel *unlocked = level <= Store.VipState.Level ? VIPLevels.Find(level) : nullptr;
    const IAPStoreProduct *pack = unlocked ? FindStorePack(QString::number(unlocked->StorePackId)) : nullptr;
    return pack && IsOffered(*pack) ? pack : nullptr;
}

bool HasNewVipTreasure(std::uint32_t level) {
    return VipTreasure(level)
           && !Utils::PrefsIntArrayHasValue(Constants::VIPLEVEL_IAP_SEEN_ARRAY, static_cast<int>(level));
}

bool HasVipNews() {
    const VIPState &vip = Store.VipState;
    return vip.CanCollectPoints() || vip.CanCollectChest() || HasNewVipTreasure(vip.Level);
}

static bool IsListedIn(StoreSection section, const IAPStoreProduct &pack) {
    return pack.StoreSection == section && IsOffered(pack) && !pack.ShowOnce && !pack.IsHidden;
}

std::vector<IAPStoreProductAssetBundle> StorePackData(StoreSection section) {
    std::vector<IAPStoreProductAssetBundle> packs;
    for (const IAPStoreProductAssetBundle &pack : m_InAppPurchaseStoreItems)
        if (IsListedIn(section, pack)) packs.push_back(pack);
    if (section == StoreSection::GoldPacks) {
        std::vector<QString> replaced;
        for (IAPStoreProduct &pack : packs) {
            if (pack.PackToReplace == -1) continue;
            const QString id = QString::number(pack.PackToReplace);
            const auto other = std::ranges::find(packs, id, &IAPStoreProduct::ProductBackEndId);
            if (other == packs.end()) continue;
            pack.PrimeTimeMultiplier = other->GoldAmount > 0 ? pack.GoldAmount / other->GoldAmount : 0;
            replaced.push_back(id);
        }
        std::erase_if(packs, [&](const IAPStoreProduct &pack) {
            return std::ranges::count(replaced, pack.ProductBackEndId) > 0;
        });
    }
    const bool hasTiers = section == StoreSection::Promos || section == StoreSection::BeginnerPacks
                          || section == StoreSection::MidweekMadness || section == StoreSection::WelcomeBackPacks;
    if (hasTiers) std::ranges::stable_sort(packs, {}, &IAPStoreProduct::TierType);
    if (section == StoreSection::Promos) {
        const auto featured = std::ranges::find_if(packs, &IAPStoreProduct::IsFeatured);
        if (featured != packs.end()) packs.erase(featured);
    }
    if (section == StoreSection::VIP) { // only the best that the player's level allows
        std::erase_if(
            packs, [](const IAPStoreProduct &pack) { return std::cmp_greater(pack.Position, Store.VipState.Level); });
        std::ranges::stable_sort(packs, {}, [](const auto &pack) { return std::pair(pack.TierType, -pack.Position); });
        if (packs.size() > 1) packs.resize(1);
    }
    return packs;
}

std::optional<IAPStoreProductAssetBundle> FeaturedProduct() {
    const IAPStoreProductAssetBundle *featured = nullptr;
    for (const IAPStoreProductAssetBundle &pack : m_InAppPurchaseStoreItems)
        if (IsListedIn(StoreSection::Promos, pack) && pack.IsFeatured
            && (!featured || pack.TierType < featured->TierType))
            featured = &pack;
    if (!featured) return {};
    return *featured;
}

bool IsInStoreWindow(const IAPStoreProduct &pack) {
    const auto isPack = [&pack](const IAPStoreProduct &other) {
        return other.ProductBackEndId == pack.ProductBackEndId;
    };
    const auto featured = FeaturedProduct();
    return (featured && isPack(*featured)) || std::ranges::any_of(StorePackData(pack.StoreSection), isPack);
}

bool CanFillScreen(const IAPStoreProductAssetBundle &pack) {
    return IsOffered(pack) && !pack.BundleName.isEmpty() && !pack.price.isEmpty();
}

bool IsOfferedInFront(const IAPStoreProductAssetBundle &pack) {
    if (!CanFillScreen(pack)) return false;
    if (pack.ShowOnce) return Preferences::Plain().GetInt(Constants::PROMO_PACK_SEEN) != pack.ProductBackEndId.toInt();
    return pack.IsShowPopup
           || (pack.IsWelcomeScreen && GetBuildingLevel(BuildingsTypes::CASTLE) >= pack.WelcomeScreenCastleLevel);
}

const IAPStoreProduct *FindPackWithBoost(const BaseItem &item) {
    const auto *boost = dynamic_cast<const BaseItemBoost *>(&item);
    if (!boost || !TemporaryBoosts.contains(boost->BoostName)) return nullptr;
    const auto found = std::ranges::find_if(m_InAppPurchaseStoreItems, [&](const IAPStoreProduct &pack) {
        return std::ranges::find(pack.Items, item.Id, &ItemModel::Id) != pack.Items.end() && IsInStoreWindow(pack);
    });
    return found == m_InAppPurchaseStoreItems.end() ? nullptr : &*found;
}

const IAPStoreProductAssetBundle *OneTimeOffer() {
    const auto found = std::ranges::find_if(m_InAppPurchaseStoreItems, [](const IAPStoreProductAssetBundle &pack) {
        return pack.ShowOnce && CanFillScreen(pack);
    });
    return found == m_InAppPurchaseStoreItems.end() ? nullptr : &*found;
}

void SetPackAvailable(const QString &productId, bool isAvailable) {
    for (IAPStoreProduct &pack : m_InAppPurchaseStoreItems)
        if (pack.ProductId == productId) pack.IsAvailable = isAvailable;
    if (isAvailable) GameManager::UpdateStorePacks();
}

} // namespace Game

namespace GameManager {

static void ReadPrices() {
    for (IAPStoreProduct &pack : Game::m_InAppPurchaseStoreItems)
        pack.price = MobileStore::GetLocalizedProductPrice(pack.ProductId);
}

// An offer may be newer than the definitions, which only come with a login.
static void RequestNewProducts() {
    auto &known = Game::GameStorePacks;
    const std::size_t before = known.size();
    for (const IAPStoreProduct &pack : Game::m_InAppPurchaseStoreItems) {
        const GameStorePack sold{pack.ProductId, pack.ProductBackEndId.toInt()};
        const auto isSame = [&sold](const GameStorePack &other) {
            return other.ExternalId == sold.ExternalId && other.InternalId == sold.InternalId;
        };
        // Only the definitions tell which subscriptions renew themselves.
        if (!sold.ExternalId.isEmpty() && pack.PackType != PackTypeEnum::Subscription
            && std::ranges::none_of(known, isSame))
            known.push_back(sold);
    }
    if (known.size() > before) MobileStore::RequestProducts();
}

void RefreshStorePacks(Node packs) {
    auto &offers = Game::m_InAppPurchaseStoreItems;
    offers.clear();
    ForEach(packs, [](Node pack) {
        IAPStoreProductAssetBundle offer;
        if (pack["downloadPath"])
            offer.Read(pack);
        else
            offer.IAPStoreProduct::Read(pack);
        if (offer.ProductId.isEmpty()) // it is listed, but can't be bought
            CrashLog::Record("[STORE PACKS] External ID is missing for pack with internal id: "
                             + offer.ProductBackEndId);
        if (offer.HasTimer) Game::ScheduleEvent(offer.EndDate, UpdateStorePacks);
        if (offer.LastSubscriptionDate) // until then, the streak of months can be continued
            Game::ScheduleEvent(*offer.LastSubscriptionDate + std::chrono::seconds(offer.StreakExtension),
                                UpdateStorePacks);
        offers.push_back(std::move(offer));
    });
    std::ranges::stable_sort(offers, {}, &IAPStoreProduct::Position);
    ReadPrices();
    RequestNewProducts();
}

std::optional<StoreTab> CurrentStoreTab;

namespace {

const Subscription loading = PurchasingService::ProductsLoaded.Subscribe([](const auto &products) {
    Game::GameProducts = products;
    if (!products.empty()) Attribution::CurrencyChosen(products.front().currencyCode);
    Game::Store.isStoreLoaded = true;
    ReadPrices();
    UpdateStorePacks();
});

bool IsOpen(StoreTab tab) { return Game::Store.IsStoreVisible && CurrentStoreTab == tab; }

// true if the player hasn't seen this value yet. If the tab is open, saves it as seen.
template<class Value> bool IsNew(StoreTab tab, const QString &key, const Value &value) {
    Preferences &seen = Preferences::Plain();
    const auto known = [&] {
        if constexpr (std::is_same_v<Value, int>)
            return seen.GetInt(key);
        else
            return seen.GetText(key);
    };
    if (seen.Has(key) && known() == value) return false;
    if (IsOpen(tab)) seen.Set(key, value);
    return true;
}

// true if the player hasn't seen one of these packs yet; that another one is gone is no news. If the tab is open, saves
// them as seen.
bool HasNewPack(StoreTab tab, const QString &key, const QStringList &packs) {
    Preferences &seen = Preferences::Plain();
    const QStringList known = seen.GetText(key).split(' ');
    if (IsOpen(tab) && !packs.isEmpty()) seen.Set(key, packs.join(' '));
    return std::ranges::any_of(packs, [&](const QString &pack) { return !known.contains(pack); });
}

int CountGrowthPrizes(const OrderedMap<std::uint32_t, std::uint32_t> &prizes, const std::vector<std::uint32_t> &claimed,
                      int reached) {
    return static_cast<int>(std::ranges::count_if(prizes, [&](const auto &prize) {
        return std::cmp_less_equal(prize.first, reached) && std::ranges::find(claimed, prize.first) == claimed.end();
    }));
}

// The open deal of the chain, which needs exactly the player's points; null once all are done.
const GameEventPrize *OpenDeal() {
    const GameEvent *chain = StoreGameEvents::Find(EventType::ChainPromo);
    if (!chain) return nullptr;
    const auto &deals = chain->SoloDetails->Rewards;
    const auto open = std::ranges::find(deals, chain->SoloDetails->Points, &GameEventPrize::PointsNeeded);
    return open == deals.end() ? nullptr : &*open;
}

// The player's step on the conversion path; null once all are done, or if the servers no longer define it.
const ConversionPathStep *OpenPathStep() {
    const auto &current = Game::Store.CurrentConversionPathStep;
    if (!current || current->Completed) return nullptr;
    const auto step = std::ranges::find(Game::ConversionPathSteps, current->Step, &ConversionPathStep::Step);
    return step == Game::ConversionPathSteps.end() ? nullptr : &*step;
}

} // namespace

int StoreNotifications::Total() const {
    int total = 0;
    for (const auto &[tab, count] : Counts) total += count;
    return total;
}

static QString BadgeText(int count, bool isMarked) {
    return count > 0 ? QString::number(count) : isMarked ? "!" : QString();
}

QString StoreNotifications::TextOf(StoreTab tab) const {
    return BadgeText(Counts.Get(tab), std::ranges::count(Marks, tab) > 0);
}

QString StoreNotifications::TextOf(const QString &section) const {
    return BadgeText(Sections.Get(section), std::ranges::count(SectionMarks, section) > 0);
}

bool IsStoreTabFilled(StoreTab tab) {
    const auto has = [](StoreSection section) { return !Game::StorePackData(section).empty(); };
    switch (tab) {
    case StoreTab::Featured:
        return Game::FeaturedProduct().has_value();
    case StoreTab::Promos:
        return has(StoreSection::Promos);
    case StoreTab::ChainPromo:
        return OpenDeal();
    case StoreTab::Event:
        return StoreGameEvents::Find(EventType::RechargeRewards);
    case StoreTab::ConversionPath:
        return OpenPathStep();
    case StoreTab::DailyDeals:
        return has(StoreSection::DailyDeals) || Game::Quests.m_IsDailyBonusAvailable;
    case StoreTab::PermanentEvents:
        return IsGrowthEventActive() || IsMonsterGrowthEventActive();
    case StoreTab::MidweekMadness:
        return has(StoreSection::MidweekMadness);
    case StoreTab::VIP:
        return has(StoreSection::VIP);
    case StoreTab::BeginnerPacks:
        return has(StoreSection::BeginnerPacks);
    case StoreTab::WelcomeBackPacks:
        return has(StoreSection::WelcomeBackPacks);
    case StoreTab::Subscriptions:
        return !::Subscriptions::OwnedAndOffered(StoreSection::Subscriptions).empty(); // owned ones may have moved
    default:
        return true; // resources and gold are always on sale
    }
}

QString SeenKey(const QString &fund) { return QString("%1Event_%2").arg(fund).arg(Game::m_User->Id); }

StoreNotifications CountStoreNotifications() {
    using enum StoreTab;
    StoreNotifications news;
    const auto add = [&news](StoreTab tab, std::size_t count) { news.Counts[tab] += static_cast<int>(count); };

    const auto mark = [&news](StoreTab tab, bool isNews) {
        if (isNews) news.Marks.push_back(tab);
        news.HasExclamationMark |= isNews;
    };
    const auto packsIn = [](StoreSection section) {
        QStringList ids;
        for (const IAPStoreProduct &pack : Game::StorePackData(section)) ids.append(pack.ProductBackEndId);
        return ids;
    };

    if (const auto featured = Game::FeaturedProduct())
        add(Featured, IsNew(Featured, "featuredPackNotification", featured->ProductId));
    mark(Promos, HasNewPack(Promos, "seenPromos", packsIn(StoreSection::Promos)));

    if (const GameEvent *event = StoreGameEvents::Find(EventType::RechargeRewards)) {
        mark(Event, IsNew(Event, QString("RechargeRewardsEvent_%1").arg(Game::m_User->Id), event->Id));
        mark(Event, IsNew(Event, "RechargeRewardsEventDay", event->CurrentPrizeId));
        mark(Event, StoreGameEvents::FindPrize(*event));
    }
    if (const ConversionPathStep *step = OpenPathStep()) {
        mark(ConversionPath, IsNew(ConversionPath, "ConversionPathStorePack", int{step->Step}));
        mark(ConversionPath, Game::Store.CurrentConversionPathStep->Amount >= step->Amount);
    }
    if (const GameEventPrize *deal = OpenDeal())
        add(ChainPromo, deal->UnlockedByType == GameEventPrize::UnlockedBy::Free);

    add(DailyDeals, Game::Quests.m_IsDailyBonusAvailable);
    if (IsStoreTabFilled(Subscriptions))
        add(Subscriptions, HasNewPack(Subscriptions, "seenSubscriptions", packsIn(StoreSection::Subscriptions)));
    const auto addIn = [&](StoreTab tab, const char *section, int count) {
        news.Sections[section] = count;
        add(tab, static_cast<std::size_t>(count));
    };
    const auto waitingIn = [](StoreSection section) {
        return static_cast<int>(std::ranges::count_if(Game::Store.PlayerSubscriptions, [section](const auto &entry) {
            const StoreSubscription &owned = entry.second;
            return owned.IsActive() && !owned.IsCollected && owned.StoreSection() == section;
        }));
    };
    addIn(Subscriptions, "Subscriptions", waitingIn(StoreSection::Subscriptions));
    addIn(ResourcesGoldPacks, "Resources", waitingIn(StoreSection::Resources));
    QStringList better; // gold packs that replace another one for some time, and may come again
    for (const IAPStoreProduct &pack : Game::StorePackData(StoreSection::GoldPacks))
        if (pack.PackToReplace != -1)
            better.append(pack.ProductBackEndId + ":"
                          + QString::number(ToSeconds(pack.ExpireTime.value_or(DateTime()) - DateTime()), 'f', 0));
    const bool areNew = HasNewPack(ResourcesGoldPacks, "seenBetterGoldPacks", better);
    addIn(ResourcesGoldPacks, "Gold Packs", areNew ? static_cast<int>(better.size()) : 0);
    if (Game::Store.playerHasGrowthFundPack)
        addIn(PermanentEvents, "GrowthCapital",
              CountGrowthPrizes(Game::GrowthFundLevelDefinition, Game::Store.ClaimedGrowthFundPrizes,
                                Game::GetBuildingLevel(BuildingsTypes::CASTLE)));
    if (Game::Store.playerHasMonsterGrowthFundPack)
        addIn(PermanentEvents, "MonsterGrowth",
              CountGrowthPrizes(Game::MonsterGrowthFundLevelDefinition, Game::Store.ClaimedMonsterGrowthFundPrizes,
                                Game::Monsters.DefaultMonsters.LastKilledMonsterLevel));
    const auto markFund = [&](const char *fund, bool isOnSale, bool hasNews) {
        if (!isOnSale || (!hasNews && Preferences::Plain().Has(SeenKey(fund)))) return;
        mark(PermanentEvents, true);
        news.SectionMarks.push_back(fund);
    };
    markFund("GrowthCapital", IsGrowthEventActive() && !Game::Store.playerHasGrowthFundPack,
             Game::FundNotifications.GrowthFund);
    markFund("MonsterGrowth", IsMonsterGrowthEventActive() && !Game::Store.playerHasMonsterGrowthFundPack,
             Game::FundNotifications.MonsterGrowthFund);
    news.HasShownOncePack =
        Game::Store.isStoreLoaded && Game::OneTimeOffer() && !Preferences::Plain().Has(Constants::PROMO_PACK_SEEN);
    return news;
}

} // namespace GameManager
