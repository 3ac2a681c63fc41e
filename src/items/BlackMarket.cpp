#include "items/BlackMarket.h"
#include "core/GameManager.h"
#include "platform/Preferences.h"
#include "store/StoreRequests.h"
#include "ui/framework/InputBlocker.h"

namespace Game {

std::vector<Item> BlackMarketItems;
std::uint32_t m_blackMarketRefreshesCount = 0;

void SetBlackMarket(Node json) {
    using Currency = BlackMarketDetail::CurrencyType;
    using Position = BlackMarketDetail::BlackMarketPosition;
    constexpr std::pair<const char *, Position> positions[] = {{"firstItem", Position::firstItem},
                                                               {"secondItem", Position::secondItem},
                                                               {"thirdItem", Position::thirdItem},
                                                               {"fourthItem", Position::fourthItem}};
    Fields{json}("refreshes", m_blackMarketRefreshesCount);
    BlackMarketItems.clear();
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

} // namespace Game

namespace GameManager {

static const char seenKey[] = "showBlackMarketIndicator"; // when the player last looked at the offers

void MarkBlackMarketSeen() {
    Preferences::Plain().Set(seenKey, ConvertJson::ToString(RequestManager::ToWire(FrameLoop::UtcNow())));
}

bool IsBlackMarketSeenToday() {
    using std::chrono::days, std::chrono::floor;
    const json::value text(Preferences::Plain().GetText(seenKey).toStdString());
    const auto seen = Utils::GetDateValue(text);
    return seen && floor<days>(FrameLoop::ToLocal(*seen)) >= floor<days>(FrameLoop::LocalNow());
}

static Routine<> IRequestNewBlackMarketItem(bool inBackground, std::function<void()> onComplete) {
    if (!inBackground) BlockUI("");
    const Response response = co_await RequestManager::RequestNewBlackMarketItem();
    if (const Node offers = response.Message()["blackMarket"]; response.IsOk() && offers) Game::SetBlackMarket(offers);
    if (onComplete) onComplete();
    if (!inBackground) UnBlockUI("");
}

void RequestNewBlackMarketItem(bool inBackground, std::function<void()> onComplete) {
    StartRoutine(IRequestNewBlackMarketItem(inBackground, std::move(onComplete)));
}

} // namespace GameManager
