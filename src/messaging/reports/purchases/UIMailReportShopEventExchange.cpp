#include "messaging/reports/purchases/UIMailReportShopEventExchange.h"
#include "messaging/reports/purchases/StoreReports.h"

using ReportType = MailThreadReport::ReportType;

static const MailReport view(ReportType::ShopEventExchange, "Client/Messaging/UIMailReportShopEventExchange.qml");

void UIMailReportShopEventExchange::Set() {
    UIMailReportView::Set();
    std::vector<std::pair<Item, Item>> pairs;
    for (const ReportShopEventExchange::ItemsExchangeInfo &exchange :
         Current<ReportShopEventExchange>().ExchangeItems) {
        auto removed = Game::m_Items.GetItem(exchange.removedId), received = Game::m_Items.GetItem(exchange.receivedId);
        if (!removed || !received) continue; // the game does not know it
        removed->Amount = received->Amount = exchange.amount;
        pairs.emplace_back(std::move(*removed), std::move(*received));
    }
    const std::size_t count = pairs.size();
    _items->Fill<UIReportComponentExchangeItem>(
        count, [pairs = std::move(pairs)](UIReportComponentExchangeItem &row, int i) {
            row._removedItem->SetData(pairs[static_cast<std::size_t>(i)].first);
            row._receivedItem->SetData(pairs[static_cast<std::size_t>(i)].second);
        });
}

#include "moc_UIMailReportShopEventExchange.cpp"
