#include "items/BlackMarket.h"
#include "core/GameManager.h"

namespace Game {

std::vector<Item> BlackMarketItems;
std::uint32_t m_blackMarketRefreshesCount = 0;

void SetBlackMarket(Node json) {
    using Currency = BlackMarketDetail::CurrencyType;
    using Position = BlackMarketDetail::BlackMarketPosition;
    constexpr std::pair<std::string_view, Position> positions[] = {{"firstItem", Position::firstItem},
                                                                   {"secondItem", Position::secondItem},
                                                                   {"thirdItem", Position::thirdItem},
                                                                   {"fourthItem", Position::fourthItem}};
    Fields{json}("refreshes", m_blackMarketRefreshesCount);
    BlackMarketItems.clear();
    for (const auto &[name, value] : json.Members()) {
        const auto position = std::find_if(std::begin(positions), std::end(positions),
                                           [key = std::string_view(name)](const auto &known) { return known.first == key; });
        if (position == std::end(positions)) continue;
        const Node offer(value);
        const auto item = m_Items.GetItem(ConvertJson::ToInt32(offer["itemId"]));
        if (!item) continue;
        BlackMarketDetail &detail = item->itemData->BlackMarketDetail;
        detail.Position = position->second;
        Fields{offer}("currency", detail.Currency)("price", detail.Price);
        detail.PreviousGoldCost = m_Items.storeItemsDict.Get(item->IntegerId());
        detail.IsExclusive = detail.PreviousGoldCost <= 0 || detail.Currency != Currency::Gold;
        BlackMarketItems.push_back(*item);
    }
    GameManager::ScheduleTask([] { GameManager::OnBuyBlackMarketItem(); });
}

} // namespace Game
