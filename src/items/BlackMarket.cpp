#include "items/BlackMarket.h"
#include "core/GameManager.h"
#include "core/ServerClock.h"
#include "items/ItemEvents.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "store/Spending.h"
#include "store/StoreRequests.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace Game {

std::vector<Item> BlackMarketItems;
std::uint32_t m_blackMarketRefreshesCount = 0;

static std::chrono::sys_days dayOfOffers;

bool AreBlackMarketOffersOld() { return dayOfOffers < Today(); }

void SetBlackMarket(Node json) {
    using Currency = BlackMarketDetail::CurrencyType;
    using Position = BlackMarketDetail::BlackMarketPosition;
    constexpr std::pair<const char *, Position> positions[] = {{"firstItem", Position::firstItem},
                                                               {"secondItem", Position::secondItem},
                                                               {"thirdItem", Position::thirdItem},
                                                               {"fourthItem", Position::fourthItem}};
    Fields{json}("refreshes", m_blackMarketRefreshesCount);
    BlackMarketItems.clear();
    dayOfOffers = Today();
    for (const auto &[name, position] : positions) {
        const Node offer = json[name];
        auto item = offer ? m_Items.GetItem(ConvertJson::ToInt32(offer["itemId"])) : std::nullopt;
        if (!item) continue;
        BlackMarketDetail &detail = item->BlackMarketDetail;
        detail.Position = position;
        Fields{offer}("currency", detail.Currency)("price", detail.Price);
        detail.PreviousGoldCost = m_Items.storeItemsDict.Get(item->IntegerId());
        detail.IsExclusive = detail.PreviousGoldCost <= 0 || detail.Currency != Currency::Gold;
        BlackMarketItems.push_back(std::move(*item));
    }
    GameManager::ScheduleTask([] { GameManager::OnBuyBlackMarketItem(); });
}

int BlackMarketRefreshPrice() {
    const std::uint64_t price = std::uint64_t{m_blackMarketRefreshesCount} * m_blackMarketRefreshesStep;
    return static_cast<int>(std::min<std::uint64_t>(price, m_blackMarketRefreshesMaxCost));
}

} // namespace Game

namespace GameManager {

static const char seenKey[] = "showBlackMarketIndicator"; // when the player last looked at the offers

void MarkBlackMarketSeen() {
    Preferences::Plain().Set(seenKey, ConvertJson::ToString(RequestManager::ToWire(Game::ServerNow())));
}

bool IsBlackMarketSeenToday() {
    using std::chrono::days, std::chrono::floor;
    const json::value text(Preferences::Plain().GetText(seenKey).toStdString());
    const auto seen = Utils::GetDateValue(text);
    return seen && floor<days>(FrameLoop::ToLocal(*seen)) >= floor<days>(FrameLoop::ToLocal(Game::ServerNow()));
}

// Every reply of the market contains its offers.
static Routine<Response> ITakeOffers(Routine<Response> request) {
    const Response response = co_await request;
    if (const Node offers = response.Message()["blackMarket"]; response.IsOk() && offers) Game::SetBlackMarket(offers);
    co_return response;
}

static Routine<Response> IBuyOffer(Item item) {
    static const char *const positions[] = {"firstItem", "secondItem", "thirdItem", "fourthItem"};
    const BlackMarketDetail offer = item.BlackMarketDetail;
    const Response response = co_await ITakeOffers(RequestManager::PurchaseBlackMarketItem(
        item.IntegerId(), offer.Price, positions[static_cast<int>(offer.Position)], static_cast<int>(offer.Currency)));
    if (response.IsOk()) {
        UINotification::Show(ScriptLocalization::ConfirmationGetItemTitle(),
                             ScriptLocalization::ConfirmationGetItemMessage()
                                 .replace("{ITEM_AMOUNT}", "1")
                                 .replace("{ITEM_NAME}", item.GetTitle()),
                             item.GetIconSpriteName());
    }
    co_return response;
}

static Routine<Response> IRefreshOffers() {
    const Response response = co_await ITakeOffers(
        RequestManager::RefreshBlackMarketItem(static_cast<int>(Game::m_blackMarketRefreshesCount)));
    co_return response;
}

void RefreshBlackMarketItem(Button *button) { Ask(button, ForGold(Game::BlackMarketRefreshPrice(), IRefreshOffers())); }

void BuyBlackMarketItem(const Item &item, Button *button) {
    const BlackMarketDetail &offer = item.BlackMarketDetail;
    const bool isForGold = offer.Currency == BlackMarketDetail::CurrencyType::Gold;
    Ask(button, ForGold(isForGold ? offer.Price : 0, IBuyOffer(item)));
}

Routine<Response> RequestNewBlackMarketItem() { return ITakeOffers(RequestManager::RequestNewBlackMarketItem()); }

} // namespace GameManager
