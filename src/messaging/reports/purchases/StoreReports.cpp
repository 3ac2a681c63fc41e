#include "messaging/reports/purchases/StoreReports.h"
#include "alliances/AllianceDefinitions.h"
#include "alliances/gifts/AllianceGift.h"
#include "bonuses/Bonuses.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "events/EventTheme.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "store/StoreDefinitions.h"
#include "store/catalog/PromoPackConfig.h"
#include "ui/controls/Label.h"
#include <QRegularExpression>

namespace Texts = ScriptLocalization;
using ReportType = MailThreadReport::ReportType;

static const ReportPayload<ReportStorePack> purchasePayload(ReportType::PurchasePack);
static const ReportPayload<ReportShopEventReward> rewardPayload(ReportType::ShopEventReward);
static const ReportPayload<ReportShopEventExchange> exchangePayload(ReportType::ShopEventExchange);
static const ReportPayload<ReportPendingBuyForAFriend> giftPayload(ReportType::PendingBuyForAFriend);
static const ReportPayload<ReportBuyForAFriendResult> answerPayload(ReportType::BuyForAFriendResult);

static const MailReport views[] = {{ReportType::PurchasePack, "Client/Messaging/UIMailReportItems.qml"},
                                   {ReportType::ShopEventReward, "Client/Messaging/UIMailReportItems.qml"},
                                   {ReportType::BuyForAFriendResult, "Client/Messaging/UIMailReportNotice.qml"}};

namespace {

// The game's item for an entry of the report, with the entry's amount. Empty if the game doesn't know it.
std::optional<Item> FindItem(const ItemModel &model) {
    std::optional<Item> item = Game::m_Items.GetItem(model.Id.toInt());
    if (item) item->Amount = static_cast<int>(model.Amount);
    return item;
}

// A gift to a friend is a single item.
std::optional<ItemModel> ReadGift(Node items) {
    ItemModel gift;
    if (!items.At(0)) return {};
    gift.Read(items.At(0));
    return gift;
}

QString NameOf(const std::optional<ItemModel> &item) {
    return item ? Game::m_Items.TitleOf(item->Id.toInt()) : QString();
}

} // namespace

// A purchase

ReportStorePack::ReportStorePack(Node entry) : ReportWithItems(entry) {
    const Node details = entry["details"], loot = details["loot"];
    Fields{details}("bundleName", PackName)("storeSection", StoreSection)("friendName", _friendName)(
        "packGameTokenReceived", PackGameTokenIdReceived)("packGameTokenSpent", PackGameTokenIdSpent);
    Fields{loot}("items", PackItems)("bonuses", PackBonuses)("perks", PackPerks)("gold", GoldAmount)(
        "goldWorth", GoldWorth)("days", Days)("giftType", GiftId)("buyForAFriend", IsBuyForAFriendPack);
    Fields{loot["oneTime"]}("gold", OneTimeGoldAmount);
    BuyForAFriendItem = ReadGift(details["itemsForAFriend"]);
    if (IsPackGameTokenReceived()) PackItems = {{QString::number(PackGameTokenIdReceived), 1}};
}

static const IAPStoreProductAssetBundle *FindPack(const QString &bundleName) {
    for (const auto &[id, pack] : Game::AllStorePacks)
        if (pack.BundleName == bundleName) return &pack;
    return nullptr;
}

// If a subscription has no description, the text says how much gold it gives and for how many days.
static QString DescriptionOf(const IAPStoreProduct &pack) {
    if (!pack.SpecialDescription.isEmpty() || !pack.DaysSubscription || !pack.GoldAmount)
        return Localization::Text(pack.SpecialDescription);
    return Texts::SubscriptionPackInfo()
        .replace("{TOTAL_GOLD_AMOUNT}", Utils::FormatGold(pack.TotalGold()))
        .replace("{NUMBER}", QString::number(pack.DaysSubscription));
}

QString ReportStorePack::ReportTitle() const {
    if (IsBuyForAFriendPack) return Texts::GiftPack();
    if (const auto *config = IsBundlePack() ? PromoPackConfig::Find(PackName) : nullptr)
        if (const QString title = config->Title(); !title.isEmpty()) return title;
    const auto isThis = [this](const StorePackInfo &pack) { return pack.BundleName == PackName; };
    const auto pack = std::ranges::find_if(Game::m_storePacksInfo, isThis);
    if (IsBundlePack() && pack != Game::m_storePacksInfo.end()) return pack->GetPackName();
    const std::int64_t gold = GoldAmount > 0 ? GoldOfAllDays() : OneTimeGoldAmount;
    const QString item = gold || PackItems.empty() ? QString() : NameOf(PackItems.front());
    return item.isEmpty() ? Utils::FormatGold(gold) : item;
}

QString ReportStorePack::PackGameTokenItem() const {
    return Game::m_Items.TitleOf(IsPackGameTokenReceived() ? PackGameTokenIdReceived : PackGameTokenIdSpent);
}

QString ReportStorePack::GetTitle() const {
    return Label::Marked(IsBuyForAFriendPack         ? Texts::GiftFriendPurchasedReportTitle()
                         : IsPackGameTokenSpent()    ? Texts::GameTokenExchangedReportTitle()
                         : IsPackGameTokenReceived() ? Texts::GameTokenReceivedReportTitle()
                                                     : Texts::PackPurchasedReportTitle(),
                         {{"{AMOUNT}", PackGameTokenItem()}, {"{PACK_TITLE}", ReportTitle()}});
}

QString ReportStorePack::GetSubtitle() const {
    if (IsBuyForAFriendPack) return Texts::GiftFriendPurchasedReportSubtitle();
    if (IsPackGameTokenReceived()) return Texts::GameTokenReceivedReportSubtitle();
    if (!IsBundlePack()) return {};
    const auto *pack = FindPack(PackName);
    const auto *config = PromoPackConfig::Find(PackName);
    QString text = config ? config->Description() : QString();
    if (GoldWorth > 0 && !IsStandardSubscription() && !(config && config->hasSide))
        text = Texts::ReportGoldWorthDescription();
    if (text.isEmpty() && pack) text = DescriptionOf(*pack);
    return Label::Marked(text, {{"{GOLD_VALUE}", Utils::FormatNumber(GoldWorth)},
                                {"{DAYS}", Utils::FormatNumber(Days)},
                                {"{GOLD_VALUE1}", Utils::FormatNumber(static_cast<std::uint64_t>(Days) * GoldAmount)},
                                {"{GOLD_VALUE2}", Utils::FormatNumber(GoldWorth)}});
}

MailThreadReport::Heading ReportStorePack::GetHeading() const {
    const auto *pack = IsBundlePack() && !IsBuyForAFriendPack ? FindPack(PackName) : nullptr;
    return {GetTitle(), GetSubtitle(), pack ? pack->Picture() : "goldBanner"};
}

QString ReportStorePack::GetBody() const {
    if (IsBuyForAFriendPack)
        return Label::Marked(Texts::GiftFriendPurchasedReportMessage(), {{"{PACK_TITLE}", ReportTitle()},
                                                                         {"{PLAYER_NAME}", _friendName, "b"},
                                                                         {"{AMOUNT}", NameOf(BuyForAFriendItem)}});
    if (IsPackGameTokenSpent() || IsPackGameTokenReceived())
        return Label::Marked(IsPackGameTokenSpent() ? Texts::GameTokenExchangedReportMessage()
                                                    : Texts::GameTokenReceivedReportMessage(),
                             {{"{AMOUNT}", PackGameTokenItem()}, {"{PACK_TITLE}", ReportTitle()}});
    return IsStandardPack()           ? Texts::ReportPackRegularDescription()
           : IsStandardSubscription() ? Texts::ReportPackNonRenewableSubsDescription()
                                      : Texts::ReportPackAutoRenewableSubsDescription();
}

ReportWithItems::Tiles ReportStorePack::GetItems() const {
    Tiles tiles;
    if (!IsPackGameTokenReceived()) {
        if (std::ranges::count(PackPerks, "secondBuilder"))
            tiles.Add(Localization::Text("2ndBuilderName"), 1, "second_construction_icon");
        if (GoldAmount > 0) tiles.Add(Texts::Gold(), GoldOfAllDays(), "gold_l");
        if (OneTimeGoldAmount > 0) tiles.Add(Texts::Gold(), OneTimeGoldAmount, "gold_l");
        for (const auto &[type, percent] : PackBonuses)
            if (Bonuses::IsKnown(type))
                tiles.Add(Utils::FormatNumber(percent) + "% " + Bonuses::GetBonusLocalizedName(type), 1,
                          Bonuses::GetBonusImageDetails(type).value_or(QString()));
    }
    std::vector<ItemModel> items = PackItems;
    if (IsStandardSubscription())
        for (ItemModel &item : items) item.Amount *= static_cast<std::uint64_t>(Days);
    tiles.Add(items);
    if (const AllianceGiftItem *gift = Game::AllianceGifts.Find(GiftId); gift && !IsPackGameTokenReceived())
        tiles.Add(gift->Type == AllianceGift::gold ? Utils::FormatNumber(1) : gift->GetName(), 1, gift->Icon,
                  UIDisplayAmountItem::KindOf(gift->Rarity));
    return tiles;
}

// The tokens of an event's shop

ReportShopEventReward::ReportShopEventReward(Node entry) : ReportWithItems(entry) {
    Fields{entry["details"]}("source", Source)("specialEvent", EventTheme)("type", MonsterKingdomType)("items", Tokens);
}

std::optional<Item> ReportShopEventReward::Token(TokenRarity rarity) const {
    for (const ItemModel &model : Tokens)
        if (auto token = FindItem(model))
            if (const auto *data = token->As<BaseItemToken>(); data && data->TokenRarity == rarity) return token;
    return {};
}

QString ReportShopEventReward::GetTitle() const {
    const std::optional<Item> common = Token(TokenRarity::Common), rare = Token(TokenRarity::Rare);
    if (!common && !rare) return Tokens.empty() ? QString() : NameOf(Tokens.front());
    QString title = Texts::ShopEventCurrencyReceivedReportTitle();
    if (!common || !rare) // only the half about the token that was received
        title = QRegularExpression(QString("[{]\\w+_%1}.*_%1}").arg(rare ? "RARE" : "COMMON")).match(title).captured();
    // The names are the game's own texts, and the title takes its reading direction from them.
    if (common)
        title.replace("{AMOUNT_COMMON}", Utils::FormatNumber(common->Amount))
            .replace("{CURRENCY_COMMON}", common->GetTitle());
    if (rare)
        title.replace("{AMOUNT_RARE}", Utils::FormatNumber(rare->Amount)).replace("{CURRENCY_RARE}", rare->GetTitle());
    return Label::Marked(title);
}

QString ReportShopEventReward::GetSubtitle() const {
    std::optional<Item> token = Token(TokenRarity::Common);
    if (!token) token = Token(TokenRarity::Rare);
    if (!token) return {};
    const QString source = Utils::UppercaseFirst(Source), term = "ShopEventCurrencyReceivedReportSubtitle" + source;
    const bool isSuper = MonsterKingdomType == KingdomsHandler::MonsterKingdomType::Super;
    const bool isFort = source.contains("RallyMonster") || source.contains("DefeatFort");
    if (source == "ReinforceWonder") return Texts::ShopEventCurrencyReceivedReportSubtitleHoldSW();
    if (!isFort && !source.contains("DefeatMonster"))
        return Label::Marked(SeasonText(term, EventTheme), {{"{CURRENCY_COMMON}", token->GetTitle()}});
    return Label::Marked(Localization::Text(term + "Dynamic"),
                         {{"{CURRENCY_COMMON}", token->GetTitle()},
                          {"{MONSTER}", MonsterCacheResource::EventMonsterName(isSuper, EventTheme)},
                          {"{MONSTER_FORT}", MonsterFortCacheResource::GetFortName(
                                                 isSuper ? FortDetails::Type::SuperWonder : FortDetails::Type::Normal,
                                                 1, EventTheme, -1)}});
}

ReportWithItems::Tiles ReportShopEventReward::GetItems() const {
    Tiles tiles;
    tiles.Add(Tokens);
    return tiles;
}

ReportShopEventExchange::ReportShopEventExchange(Node entry) : MailThreadReport(entry) {
    Fields{entry["details"]}("items", ExchangeItems);
}
QString ReportShopEventExchange::GetTitle() const { return Texts::ShopEventCurrencyUnusedReportTile(); }
QString ReportShopEventExchange::GetSubtitle() const { return Texts::ShopEventCurrencyUnusedReportSubtitle(); }

// Gifts of friends

ReportPendingBuyForAFriend::ReportPendingBuyForAFriend(Node entry) : ReportWithItems(entry) {
    const Node details = entry["details"];
    Fields{details}("senderId", SenderId)("senderName", SenderName)("message", Message);
    GiftItem = ReadGift(details["items"]);
    ExpireAt = Utils::GetDateValue(details["expireAt"]).value_or(DateTime());
    const QString status = ConvertJson::ToString(details["status"]).toLower();
    ReportStatus = Extensions::ToEnum(status, static_cast<BuyForAFriendReportStatus>(status.toInt())); // or its number
}

bool ReportPendingBuyForAFriend::HasPendingGift() const {
    return ReportStatus == BuyForAFriendReportStatus::pending && ExpireAt > Game::ServerNow();
}

QString ReportPendingBuyForAFriend::GetTitle() const {
    return Label::Marked(Texts::GiftFriendReceivedReportTitle(), {{"{AMOUNT}", NameOf(GiftItem)}});
}
QString ReportPendingBuyForAFriend::GetSubtitle() const {
    return HasPendingGift() ? Texts::GiftFriendReceivedReportSubtitle() : Outcome();
}
QString ReportPendingBuyForAFriend::GetBody() const {
    return Label::Marked(
        Texts::GiftFriendReceivedReportMessage(),
        {{"{AMOUNT}", NameOf(GiftItem)}, {"{PLAYER_NAME}", SenderName, "b"}, {"{GIFT_MESSAGE}", Message, "b"}});
}

QString ReportPendingBuyForAFriend::Outcome() const {
    switch (ReportStatus) {
    case BuyForAFriendReportStatus::accepted:
        return Texts::EventClaimedButton();
    case BuyForAFriendReportStatus::rejected:
        return Texts::GiftFriendRejectedStatus();
    default:
        return Texts::ExpiredGoldGift();
    }
}

ReportWithItems::Tiles ReportPendingBuyForAFriend::GetItems() const {
    Tiles tiles;
    if (GiftItem) tiles.Add({*GiftItem});
    return tiles;
}

ReportBuyForAFriendResult::ReportBuyForAFriendResult(Node entry) : MailThreadReport(entry) {
    const Node details = entry["details"];
    Fields{details}("friendName", _friendName)("status", _status);
    _giftItem = ReadGift(details["items"]);
}

QString ReportBuyForAFriendResult::GetTitle() const {
    return Label::Marked(IsAccepted() ? Texts::GiftFriendAcceptedReportTitle() : Texts::GiftFriendRejectedReportTitle(),
                         {{"{AMOUNT}", NameOf(_giftItem)}});
}
QString ReportBuyForAFriendResult::GetSubtitle() const {
    return IsAccepted() ? Texts::GiftFriendAcceptedReportSubtitle() : Texts::GiftFriendRejectedReportSubtitle();
}
QString ReportBuyForAFriendResult::GetBody() const {
    return Label::Marked(IsAccepted() ? Texts::GiftFriendAcceptedReportMessage()
                                      : Texts::GiftFriendRejectedReportMessage(),
                         {{"{AMOUNT}", NameOf(_giftItem)}, {"{PLAYER_NAME}", _friendName, "b"}});
}
