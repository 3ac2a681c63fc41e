#include "items/market/UIWindowBlackMarket.h"
#include "city/City.h"
#include "city/CityCommands.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "items/BlackMarket.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const ScreenAsset asset("Black Market Items", "Client/Items/UIWindowBlackMarket.qml");

bool GameManager::IsBlackMarketOpen() { return Game::GetBuildingLevel(BuildingsTypes::CASTLE) >= marketLevel; }

void ItemDoors::OpenBlackMarket() {
    if (!GameManager::IsBlackMarketOpen())
        return GameManager::ShowGeneralModal(ScriptLocalization::BlackMarketTitle(),
                                             ScriptLocalization::BlackMarketLocked());
    ScreenManager::Instance()->OpenScreen("Black Market Items");
}

void UIBlackMarketItem::Set(const Item &item) {
    const BlackMarketDetail &offer = item.BlackMarketDetail;
    _itemDisplay->SetData(item, 0);
    _itemName->setText(item.GetTitle());
    // The store's price is shown beside a better one.
    _oldCostLabel->setVisible(!offer.IsExclusive && offer.PreviousGoldCost > offer.Price);
    _oldCostLabel->setText(Utils::FormatNumber(offer.PreviousGoldCost));
    _exclusiveLabel->setVisible(offer.IsExclusive);
    _buyButtonLabel->setText(Utils::FormatNumber(offer.Price));
    _buyButtonLabel->setTone(offer.Price > GameManager::AmountOf(offer.Currency) ? Label::Missing : Label::Ink);
    _currencyIcon->setSprite(GameManager::IconOf(offer.Currency));
    _buyButton->SetButtonActions([this, item] {
        const BlackMarketDetail &chosen = item.BlackMarketDetail;
        const auto isOffered = [item] {
            const auto isSame = [&item](const Item &other) {
                return other.IntegerId() == item.IntegerId()
                       && other.BlackMarketDetail.Position == item.BlackMarketDetail.Position
                       && other.BlackMarketDetail.Price == item.BlackMarketDetail.Price;
            };
            return !Game::AreBlackMarketOffersOld() && std::ranges::any_of(Game::BlackMarketItems, isSame);
        };
        const auto buy = [item, button = QPointer<Button>(_buyButton)] {
            GameManager::BuyBlackMarketItem(item, button);
        };
        GameManager::Pay(chosen.Currency, chosen.Price, buy, Premise(isOffered, GameManager::OnBuyBlackMarketItem));
    });
}

void UIWindowBlackMarket::Awake() {
    _refreshItemsButton->SetButtonActions([this] {
        const int price = Game::BlackMarketRefreshPrice();
        const Premise isPrice(
            [price] { return !Game::AreBlackMarketOffersOld() && price == Game::BlackMarketRefreshPrice(); },
            GameManager::OnBuyBlackMarketItem);
        const auto refresh = [button = QPointer<Button>(_refreshItemsButton)] {
            GameManager::RefreshBlackMarketItem(button);
        };
        GameManager::PayGold(price, refresh, isPrice);
    });
}

void UIWindowBlackMarket::OnEnable() {
    GameManager::MarkBlackMarketSeen();
    KeepFresh([this] { Set(); }, GameManager::OnBuyBlackMarketItem, GameManager::UpdateGoldAmount,
              GameManager::UpdateResources);
    CountToMidnight();
    if (Game::AreBlackMarketOffersOld()) AskForNewOnes();
}

void UIWindowBlackMarket::AskForNewOnes() {
    Set();
    _note->Ask(GameManager::RequestNewBlackMarketItem, [](Node) { return !Game::BlackMarketItems.empty(); });
}

void UIWindowBlackMarket::CountToMidnight() {
    _timerLabel->CountTo(
        Game::NextDay(),
        [this] {
            GameManager::MarkBlackMarketSeen();
            AskForNewOnes();
            CountToMidnight();
        },
        [](int seconds) { return ScriptLocalization::VipShopRefreshTime() + " " + Utils::FormatTime(seconds); });
}

void UIWindowBlackMarket::Set() {
    offers_.clear();
    if (!Game::AreBlackMarketOffersOld())
        for (const Item &item : Game::BlackMarketItems) offers_.try_emplace(item.BlackMarketDetail.Position, item);
    _note->SetEmpty(offers_.empty());
    // A sold offer leaves its place empty: if the next one moved there, a tap too many would buy it.
    const auto places = offers_.empty() ? 0 : static_cast<std::size_t>(offers_.rbegin()->first) + 1;
    _scroller->Fill<UIBlackMarketItem>(places, [this](UIBlackMarketItem &cell, int i) {
        const auto offer = offers_.find(static_cast<BlackMarketDetail::BlackMarketPosition>(i));
        cell.setOpacity(offer != offers_.end() ? 1 : 0); // still takes its place in the grid
        cell.setEnabled(offer != offers_.end());
        if (offer != offers_.end()) cell.Set(offer->second);
    });
    // After midnight, the price is unknown until the new offers arrive, and they would be exchanged unseen.
    _refreshItemsButton->setVisible(!Game::AreBlackMarketOffersOld());
    SetRefreshCost();
}

void UIWindowBlackMarket::SetRefreshCost() {
    const int price = Game::BlackMarketRefreshPrice();
    _refreshCost->setText(price > 0 ? Utils::FormatNumber(price) : ScriptLocalization::Free());
    _refreshCost->setTone(price > GameManager::AmountOf(GameManager::Currency::Gold) ? Label::LightMissing
                                                                                     : Label::Light);
}

#include "moc_UIWindowBlackMarket.cpp"
