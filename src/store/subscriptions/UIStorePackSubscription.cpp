#include "store/subscriptions/UIStorePackSubscription.h"
#include "core/ServerClock.h"
#include "events/EventTheme.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/StoreRequests.h"
#include "store/catalog/PromoPackConfig.h"
#include "store/purchase/MobileStore.h"
#include "store/purchase/Purchases.h"
#include "store/subscriptions/UISubscriptionInformation.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

namespace Subscriptions {

using IAPStoreProductFormatter::Rows;

const StoreSubscription *FindRunning(const IAPStoreProduct &pack) {
    return Game::Store.FindRunningSubscription(pack.ProductBackEndId);
}

// The subscription that also brings a second builder. It is listed first.
static bool IsSecondBuilder(const IAPStoreProduct &pack) { return pack.ProductBackEndId == "52"; }

std::vector<IAPStoreProductAssetBundle> OwnedAndOffered(StoreSection section) {
    std::vector<IAPStoreProductAssetBundle> packs;
    for (const auto &[id, subscription] : Game::Store.PlayerSubscriptions)
        if (subscription.IsActive() && subscription.StoreSection() == section) packs.push_back(subscription.AsPack());
    std::ranges::move(Game::StorePackData(section), std::back_inserter(packs));
    std::ranges::stable_sort(packs, {},
                             [](const auto &pack) { return std::pair(!IsSecondBuilder(pack), pack.Position); });
    return packs;
}

static QString OwnDescription(const IAPStoreProductAssetBundle &pack) {
    const PromoPackConfig *config = PromoPackConfig::Find(pack.BundleName);
    return config ? config->Description() : QString();
}

// The gold of all days, or else the pack's own description.
static QString Describe(const IAPStoreProductAssetBundle &pack) {
    const QString own = OwnDescription(pack);
    if (!pack.TotalGold() || !pack.GoldWorth || (IsSecondBuilder(pack) && !own.isEmpty())) return own;
    return (IsSecondBuilder(pack) ? Texts::SecondBuilderDescription() : Texts::SubscriptionDescription())
        .replace("{GOLD_VALUE1}", Utils::FormatNumber(pack.TotalGold()))
        .replace("{GOLD_VALUE2}", Utils::FormatNumber(pack.GoldWorth))
        .replace("{DAYS}", QString::number(pack.DaysSubscription));
}

// Only the platform's store knows whether the subscription will be renewed.
static bool IsCancelled(const IAPStoreProduct &pack) {
    const auto sold =
        std::ranges::find(Game::GameStorePacks, pack.ProductBackEndId.toInt(), &GameStorePack::InternalId);
    if (sold == Game::GameStorePacks.end()) return false;
    const auto state = MobileStore::PreviouslyPurchasedAutoRenewableSubscription(sold->ExternalId);
    return state.isKnown && state.isActive && !state.autoRenewing;
}

Status StatusOf(const IAPStoreProduct &pack) {
    if (FindRunning(pack)) return IsCancelled(pack) ? Status::Cancelled : Status::Running;
    if (!pack.WasSubscribedBefore() && !pack.LastSubscriptionDate) return Status::New;
    const auto end = pack.LastSubscriptionDate.value_or(DateTime()) + std::chrono::seconds(pack.StreakExtension);
    return Game::ServerNow() < end ? Status::InBreak : Status::Over;
}

int MonthOf(const IAPStoreProduct &pack) {
    if (const StoreSubscription *owned = FindRunning(pack)) return owned->Streak;
    return StatusOf(pack) == Status::InBreak ? pack.Streak : 0;
}

bool HasFreeTrial(const IAPStoreProduct &pack) {
    return pack.IsAutoRenewableSubscription() && !pack.price.isEmpty() && StatusOf(pack) == Status::New;
}

QString PriceOf(const IAPStoreProduct &pack) {
    return HasFreeTrial(pack) ? Texts::autoRenewableSubscriptionLaterPrice().replace("{PRICE}", pack.price)
                              : PriceTag(&pack);
}

Rows BaseBonuses(const IAPStoreProduct &pack) {
    Rows rows = IAPStoreProductFormatter::ParsePerks(pack.Perks);
    std::ranges::move(IAPStoreProductFormatter::ParseBonuses(pack.Bonuses), std::back_inserter(rows));
    return rows;
}

Rows DailyLoot(const IAPStoreProduct &pack) {
    Rows rows;
    if (pack.GoldIncrease >= 0)
        rows.push_back(
            IAPStoreProductFormatter::GrowingGoldRow(pack.GoldAmount, pack.GoldIncrease, pack.GoldCap, MonthOf(pack)));
    else if (pack.GoldAmount > 0)
        rows.push_back(IAPStoreProductFormatter::GoldRow(pack.GoldAmount));
    std::ranges::move(IAPStoreProductFormatter::ParseItems(pack.Items), std::back_inserter(rows));
    return rows;
}

// With the daily gold that has grown in the months before.
static IAPStoreProductAssetBundle AsOfThisMonth(IAPStoreProductAssetBundle pack) {
    if (pack.GoldIncrease > 0)
        pack.GoldAmount = static_cast<int>(
            IAPStoreProductFormatter::GrowingGoldRow(pack.GoldAmount, pack.GoldIncrease, pack.GoldCap, MonthOf(pack))
                .amount);
    return pack;
}

// What the buyer gets only once: gold and a gift for the alliance.
static Rows PurchaseLoot(const IAPStoreProduct &pack) {
    Rows rows = IAPStoreProductFormatter::ParseGift(pack.GiftType);
    if (pack.OneTimeGoldAmount > 0)
        rows.insert(rows.begin(), IAPStoreProductFormatter::GoldRow(pack.OneTimeGoldAmount));
    return rows;
}

static const char *LootIcon() {
    return GameManager::EventTheme == EventTheme::Halloween ? "monthly_chest_halloween" : "monthly_chest";
}

static Routine<Response> ICollect(int packId) {
    const Response response = co_await RequestManager::CollectDailySubscription(packId);
    if (!response.IsOk()) co_return response;
    if (StoreSubscription *owned = Game::Store.PlayerSubscriptions.Find(packId)) owned->IsCollected = true;
    UINotification::Show(Texts::Success(), Texts::SubscriptionPackCollectedNotification(), LootIcon());
    GameManager::UpdateStorePacks();
    co_return response;
}

void Collect(const IAPStoreProduct &pack, Button *button) { Ask(button, ICollect(pack.ProductBackEndId.toInt())); }

} // namespace Subscriptions

std::vector<Unclaimed> StoreDoors::UnclaimedLoot() {
    std::vector<Unclaimed> loot;
    for (const auto &[id, owned] : Game::Store.PlayerSubscriptions)
        if (owned.IsActive() && !owned.IsCollected)
            loot.push_back({.id = "loot" + QString::number(id),
                            .title = PromoPackConfig::TitleOf(Subscriptions::AsOfThisMonth(owned.AsPack())),
                            .icon = Subscriptions::LootIcon(),
                            .end = std::min<DateTime>(Game::NextDay(), owned.ExpireDate),
                            .open = [pack = QString::number(id)] { OpenPack(pack); }});
    return loot;
}

static void Show(RowRepeater &tiles, const IAPStoreProductFormatter::Rows &rows) {
    tiles.Fill<UIDisplayAmountItem>(
        rows.size(), [rows](UIDisplayAmountItem &tile, int i) { rows[static_cast<std::size_t>(i)].ShowOn(tile); });
}

void UIStorePackSubscription::SetProduct(const IAPStoreProductAssetBundle &product) {
    const StoreSubscription *owned = Subscriptions::FindRunning(product);
    _packImage->setSprite(product.Picture());
    const IAPStoreProductAssetBundle current = Subscriptions::AsOfThisMonth(product);
    _title->setText(PromoPackConfig::TitleOf(current));
    const bool isResource = product.StoreSection == StoreSection::Resources; // one thing a day, which its tile shows
    _description->setText(isResource ? Subscriptions::OwnDescription(product) : Subscriptions::Describe(current));
    _roundBubble->setText(owned ? QString() : product.Advantage());
    // The information is about subscriptions that renew themselves. Of others, the card shows everything.
    _moreInfoButton->setVisible(owned ? owned->IsAutoRenewableSubscription() : product.IsAutoRenewableSubscription());
    const auto explain = [product] { UISubscriptionInformation::Open(product); };
    _moreInfoButton->SetButtonActions(explain);
    Show(*_purchaseLootScroller, owned ? IAPStoreProductFormatter::Rows() : Subscriptions::PurchaseLoot(product));
    IAPStoreProductFormatter::Rows bonuses = Subscriptions::BaseBonuses(product);
    for (StoreProductDisplay &bonus : bonuses) // as they are this month
        bonus.defaultValue = bonus.GetValueForMonth(Subscriptions::MonthOf(product));
    Show(*_townBonusScroller, bonuses);
    Show(*_dailyLootScroller, Subscriptions::DailyLoot(product));

    const bool renews = !owned && product.IsAutoRenewableSubscription(),
               isInBreak = renews && Subscriptions::StatusOf(product) == Subscriptions::Status::InBreak;
    _monthlyBenefitsLabel->setText(
        isInBreak ? Texts::autoRenewableSubscriptionCustomBenefits().replace("{PLAYER_NAME}", Game::m_User->Name)
        : renews  ? Texts::autoRenewableSubscription1stMonthBenefits()
                  : Texts::autoRenewableSubscriptionBaseBonuses());
    _buyButton->setVisible(!owned);
    _priceLabel->setText(Subscriptions::PriceOf(product));
    _buyButton->setText(isInBreak ? Texts::autoRenewableSubscriptionReSubscribe()
                                  : Texts::autoRenewableSubscriptionSubscribe());
    GameManager::SetBuyButton(_buyButton, product.ProductBackEndId);
    if (renews) _buyButton->SetButtonActions(explain, explain); // the player reads all conditions before paying
    _collectButton->setVisible(owned);
    _collectButton->setEnabled(owned && !owned->IsCollected);
    _collectButton->setText(owned && owned->IsCollected ? Texts::MessageRewardCollectedButton() : Texts::Collect());
    _collectButton->SetButtonActions([this, product] { Subscriptions::Collect(product, _collectButton); });
    if (owned)
        return _timeLeft->CountTo(
            owned->ExpireDate, [] { GameManager::UpdateStorePacks(); }, NameTimeLeft);
    const QString terms =
        Subscriptions::HasFreeTrial(product) ? Texts::autoRenewableSubscriptionOneWeekFree()
        : isInBreak                          ? Texts::autoRenewableSubscriptionBenefitsInformation().replace(
                                       "{MONTHS_SUBSCRIBED}", QString::number(Subscriptions::MonthOf(product) + 1))
        : renews ? QString()
                 : Texts::NewShopValidFor() + " " + Utils::FormatTimeFriendly(86400. * product.DaysSubscription);
    const auto end = [this] {
        _timeLeft->Stop(Texts::ExpiredGoldGift());
        _buyButton->setEnabled(false);
    };
    _buyButton->setEnabled(true);
    if (!product.HasTimer) return _timeLeft->Stop(terms);
    if (product.TimeLeft() < 1) return end();
    _timeLeft->CountTo(product.EndDate, end,
                       [terms](int seconds) { return (terms + "\n" + NameTimeLeft(seconds)).trimmed(); });
}

#include "moc_UIStorePackSubscription.cpp"
