#include "events/shop/ShopEvent.h"
#include "core/ServerClock.h"
#include "events/EventRequests.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

static TokenRarity RarityOf(int itemId) {
    const auto *token = dynamic_cast<const BaseItemToken *>(Game::m_Items.GetItemConfig(itemId).get());
    return token ? token->TokenRarity : TokenRarity::None;
}

void ShopItemDetails::Read(Node json) {
    Fields{json}("id", ID)("limit", Limit)("purchases", Purchases)("items", Items)("tokens", Tokens);
    for (const ItemDetails &token : Tokens) {
        if (RarityOf(token.ID) == TokenRarity::Common) RequiredCommonTokens += token.Amount;
        if (RarityOf(token.ID) == TokenRarity::Rare) RequiredRareTokens += token.Amount;
    }
}

bool ShopItemDetails::CanBePurchased(int commonTokens, int rareTokens) {
    if (Unavailable() || TooExpensive(commonTokens, rareTokens)) return false;
    const bool isFree = RequiredCommonTokens <= 0 && RequiredRareTokens <= 0; // only one at a time
    TradeMultipleValue = isFree ? 0 : Remaining();
    if (RequiredCommonTokens > 0)
        TradeMultipleValue = std::min(TradeMultipleValue, commonTokens / RequiredCommonTokens);
    if (RequiredRareTokens > 0) TradeMultipleValue = std::min(TradeMultipleValue, rareTokens / RequiredRareTokens);
    return true;
}

bool ShopItemDetails::TooExpensive(int commonTokens, int rareTokens) const {
    return !Unavailable() && (commonTokens < RequiredCommonTokens || rareTokens < RequiredRareTokens);
}

void ShopItemDetails::UpdateOnPurchase(int quantity) {
    Purchases += quantity;
    TradeMultipleUnlocked = TradeMultipleValue > 1 && quantity < 2;
}

// Only newer versions know some items. Players would trade for something without a name, or not see its price.
static bool IsKnown(const ShopItemDetails &offer) {
    const auto isDefined = [](const ItemDetails &item) { return Game::m_Items.GetItemConfig(item.ID) != nullptr; };
    return !offer.Items.empty() && isDefined(offer.Items.front()) && std::ranges::all_of(offer.Tokens, isDefined);
}

ShopEvent::ShopEvent(Node json) : GameEvent(json, EventScope::ShopEvent) {
    CollectFinishDate = Utils::GetDateValue(json["collectFinishAt"]).value_or(DateTime());
    Fields{json}("shop", ShopItems)("sources", Sources)("tokens", TokenIDs);
    std::erase_if(ShopItems, std::not_fn(IsKnown));
    Fields{json["reinforceWonderSource"]}("hours", ReinforceWonderHours)("common", ReinforceWonderCommons)(
        "rare", ReinforceWonderRares);
}

int ShopEvent::CountTokens(TokenRarity rarity) const {
    for (const int id : TokenIDs)
        if (const int owned = Game::m_Items.GetItemsNoOwned(id); owned > 0 && RarityOf(id) == rarity) return owned;
    return 0;
}

bool ShopEvent::CanTrade() const {
    const int common = CountTokens(TokenRarity::Common), rare = CountTokens(TokenRarity::Rare);
    return std::ranges::any_of(ShopItems, [=](const ShopItemDetails &offer) {
        return !offer.Unavailable() && !offer.TooExpensive(common, rare);
    });
}

bool ShopEvent::IsOnlyTrading() const {
    return IsRunning() && CollectFinishDate != DateTime() && CollectFinishDate <= Game::ServerNow();
}

namespace Game {

std::vector<ShopEvent> ShopEvents;

ShopEvent *FindShopEvent(int id) {
    const auto found = std::ranges::find(ShopEvents, id, &ShopEvent::Id);
    return found == ShopEvents.end() ? nullptr : &*found;
}

ShopEvent *FindShopFor(int tokenId) {
    const auto found = std::ranges::find_if(ShopEvents, [tokenId](const ShopEvent &shop) {
        return shop.IsRunning() && std::ranges::count(shop.TokenIDs, tokenId) > 0;
    });
    return found == ShopEvents.end() ? nullptr : &*found;
}

} // namespace Game

namespace GameManager {

// Several trades at once are offered only after a single one.
static void LockMultipleTrades() {
    for (ShopEvent &shop : Game::ShopEvents)
        for (ShopItemDetails &offer : shop.ShopItems) offer.TradeMultipleUnlocked = false;
}

static void RecordTrade(int eventId, int shopItemId, int amount) {
    ShopEvent *shop = Game::FindShopEvent(eventId);
    if (!shop) return;
    for (ShopItemDetails &offer : shop->ShopItems) {
        if (offer.ID != shopItemId) continue;
        offer.UpdateOnPurchase(amount);
        std::vector<ItemModel> bought;
        for (const ItemDetails &item : offer.Items)
            bought.push_back({QString::number(item.ID),
                              static_cast<std::uint64_t>(item.Amount) * static_cast<std::uint64_t>(amount)});
        ItemRewards::ShowNotice(bought, ScriptLocalization::ConfirmationGetItemTitle());
    }
}

static Routine<> IShopEventTrade(int eventId, int shopItemId, int amount, QPointer<Button> button,
                                 std::function<void()> onDone) {
    {
        const Waiting waiting(button);
        const Response response = co_await RequestManager::ShopEventTrade(eventId, shopItemId, amount);
        LockMultipleTrades();
        if (response.IsOk()) {
            RecordTrade(eventId, shopItemId, amount);
        } else {
            ShowFailure(response, [reason = ReasonOf(response.Message())] {
                UINotification::ShowFailure(ScriptLocalization::EventShopExchangeErrorText(),
                                            reason.isEmpty() ? ScriptLocalization::PleaseTryAgainLater() : reason);
            });
        }
    }
    if (onDone) onDone();
}

void ShopEventTrade(int eventId, int shopItemId, int amount, Button *button, std::function<void()> onDone) {
    StartRoutine(IShopEventTrade(eventId, shopItemId, amount, button, std::move(onDone)));
}

} // namespace GameManager
