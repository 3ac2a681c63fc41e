#include "store/StorePack.h"
#include "core/ServerClock.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Log.h"
#include "store/StoreDefinitions.h"

void IAPStoreProduct::Read(Node json) {
    const Fields fields(json);
    fields("internalId", ProductBackEndId);
    Fields{json["externalId"]}("android", ProductId);
    if (json["storeSection"]) {
        constexpr std::string_view sections[] = {"promos",    "goldPacks",     "subscriptions",
                                                 "resources", "dailyDeals",    "midweekMadness",
                                                 "vip",       "beginnerPacks", "welcomeBackPacks"};
        const auto section =
            std::find(std::begin(sections), std::end(sections), ConvertJson::ToUtf8(json["storeSection"]));
        if (section != std::end(sections))
            StoreSection = static_cast<::StoreSection>(section - std::begin(sections));
        else
            Log::Error("No store section defined");
    }
    ReadRarity(json["rarity"], Rarity);
    fields("streak", Streak)("packGameTokenId", PackGameTokenId)("streakExtension", StreakExtension)(
        "lastSubscriptionDate", LastSubscriptionDate);

    if (json["dailyRewards"].IsObject()) {
        ReadSubscription(json["dailyRewards"]);
        // The cards of gold packs have no room for the terms of a subscription.
        if (StoreSection == ::StoreSection::GoldPacks) StoreSection = ::StoreSection::Subscriptions;
    } else if (json["items"]) {
        PackType = PackTypeEnum::Special;
        fields("items", Items);
    }
    if (json["gold"]) {
        fields("gold", OneTimeGoldAmount);
        if (PackType != PackTypeEnum::Subscription) GoldAmount = OneTimeGoldAmount; // else it is the daily gold
    }
    fields("goldBonus", GoldBonus)("bonuses", Bonuses)("perks", Perks)("giftType", GiftType)(
        "specialTitle", SpecialTitle)("specialTitleDescription", SpecialDescription);

    if (!ConvertJson::HasEmptyValue(json["timeLeft"])) {
        HasTimer = IsUniqueOffer = true;
        EndDate = Game::ServerNow() + std::chrono::seconds(ConvertJson::ToInt32(json["timeLeft"]));
    }
    if (json["duration"]) StartDate = Game::ServerNow() - std::chrono::seconds(ConvertJson::ToInt32(json["duration"]));
    if (json["limit"]) IsUniqueOffer = false;
    NotifyUser = ConvertJson::ToUtf8(json["notify"]) == "1";
    ShowDiscount = static_cast<bool>(json["discountValue"]);
    fields("position", Position)("endAt", ExpireTime)("limit", Limit)("timesPurchased", PurchasedCount)(
        "showLeft", ShowThreshold)("icon", IconTypeIndex)("tierType", TierType)("isFeatured", IsFeatured)(
        "showBonus", ShowBonus)("discountValue", DiscountAmount)("bonusAmount", BonusAmount)("nextPack", NextPack)(
        "goldWorth", GoldWorth)("packToReplace", PackToReplace)("showPlayerName", ShowPlayerName)(
        "shownOnce", ShowOnce)("isHidden", IsHidden)("showPopup", IsShowPopup);
    Fields{json["welcomeScreen"]}("show", IsWelcomeScreen)("castleLevel", WelcomeScreenCastleLevel);
}

void IAPStoreProduct::ReadSubscription(Node json) {
    PackType = PackTypeEnum::Subscription;
    GoldIncrease = GoldCap = -1;
    Fields{json}("gold", GoldAmount)("days", DaysSubscription)("increase", GoldIncrease)("cap", GoldCap)("items",
                                                                                                         Items);
    DaysValidSubscription = DaysSubscription;
}

QString IAPStoreProduct::WithSums(QString title) const {
    return title.replace("{DAILY_GOLD}", Utils::FormatNumber(GoldAmount))
        .replace("{TOTAL_GOLD}", Utils::FormatNumber(std::int64_t{GoldAmount} * DaysSubscription))
        .replace("{DAYS}", QString::number(DaysSubscription));
}

// Some servers send the whole term, others leave out its end.
static const QString termEnd = "Title";
static QString TitleTerm(const QString &title) {
    return title.isEmpty() || title.contains(termEnd) ? title : title + termEnd;
}

QString IAPStoreProduct::Title() const {
    const bool isSubscription = PackType == PackTypeEnum::Subscription, isGold = IsGoldPack() && OneTimeGoldAmount > 0;
    const QString title = isSubscription                     ? WithSums(Localization::Text(SpecialTitle))
                          : SpecialTitle.isEmpty() || isGold ? QString()
                                                             : Localization::Text(TitleTerm(SpecialTitle));
    return title.isEmpty() ? PackName() : title;
}

QString IAPStoreProduct::PackName() const {
    // Of subscriptions that are no longer sold, the number of days may be unknown.
    const int gold = OneTimeGoldAmount > 0 ? OneTimeGoldAmount : std::max(TotalGold(), GoldAmount);
    if (gold > 0) return Utils::FormatGold(gold);
    return Items.empty() ? ProductId : Game::m_Items.TitleOf(Items.front().Id.toInt());
}

QString IAPStoreProduct::Picture() const {
    if (IsGoldPack())
        return QString("pack_gold_%1").arg(1 + (GoldAmount >= 1000) + (GoldAmount >= 5000) + (GoldAmount >= 10000));
    return "pack_" + (SpecialTitle.endsWith(termEnd) ? SpecialTitle.chopped(termEnd.size()) : SpecialTitle);
}

QString IAPStoreProduct::Advantage() const {
    // A few packs always show the same bonus.
    static const QHash<QString, QString> promised{{"promopack10000", "350"},
                                                  {"orlu_promopack10000", "350"},
                                                  {"promopack5000", "370"},
                                                  {"orlu_promopack5000", "370"}};
    const QString bonus = promised.value(ProductId, ShowBonus ? BonusAmount : QString());
    if (!bonus.isEmpty() && bonus != "0") return "+" + bonus + "%\n" + ScriptLocalization::BonusItemsStore();
    if (!ShowDiscount || DiscountAmount.isEmpty() || DiscountAmount == "0") return {};
    return DiscountAmount + "%\n" + ScriptLocalization::DiscountStore();
}

int IAPStoreProduct::TimeLeft() const {
    constexpr int longest = 1'000'000'000;
    return static_cast<int>(std::clamp<double>(ToSeconds(EndDate - Game::ServerNow()), 0, longest));
}

bool IAPStoreProduct::IsAutoRenewableSubscription() const {
    const auto pack = std::ranges::find(Game::GameStorePacks, ProductId, &GameStorePack::ExternalId);
    return pack != Game::GameStorePacks.end() && pack->IsAutoRenewableSubscription;
}

void IAPStoreProductAssetBundle::Read(Node json) {
    IAPStoreProduct::Read(json);
    if (PackType != PackTypeEnum::Subscription) PackType = PackTypeEnum::SpecialCustom;
    Fields{json}("fakeTimer", FakeTimers)("bundleName", BundleName);
}

int IAPStoreProductAssetBundle::GetFakeTimerDuration(const QString &storeGroup) const {
    const int *everybody = FakeTimers.Find("default");
    return everybody ? *everybody : FakeTimers.Get(storeGroup);
}

void StorePackInfo::Read(Node json) {
    Fields{json}("internalId", InternalId)("bundleName", BundleName)("specialTitle", title_)("gold", gold_);
    title_ = TitleTerm(title_);
}

QString StorePackInfo::GetPackName() const {
    if (title_.isEmpty()) return Localization::Text("GoldAmount").replace("{AMOUNT}", gold_);
    const auto *pack = Game::AllStorePacks.Find(QString::number(InternalId));
    return pack ? pack->WithSums(Localization::Text(title_)) : Localization::Text(title_);
}

namespace Game {

std::vector<IAPStoreProductAssetBundle> m_InAppPurchaseStoreItems;

const IAPStoreProduct *FindStorePack(const QString &productBackEndId) {
    const auto found =
        std::ranges::find(m_InAppPurchaseStoreItems, productBackEndId, &IAPStoreProduct::ProductBackEndId);
    return found == m_InAppPurchaseStoreItems.end() ? nullptr : &*found;
}

} // namespace Game

QString PriceTag(const IAPStoreProduct *pack) {
    return pack && !pack->price.isEmpty() ? pack->price : ScriptLocalization::NotActive();
}
