#include "store/vip/UIWindowVipShopInventory.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/GameEvent.h"
#include "items/ItemDoors.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const ScreenAsset asset("Vip Shop Inventory", "Client/Store/UIWindowVipShopInventory.qml");

void StoreDoors::OpenVipShop(int itemId) {
    ScreenManager::Instance()->OpenScreen<UIWindowVipShopInventory>("Vip Shop Inventory",
                                                                    [itemId](UIWindowVipShopInventory &shop) {
                                                                        if (itemId) shop.SetDataAndScroll(itemId);
                                                                    });
}

namespace Texts = ScriptLocalization;

// ---- An offer

void UIVipShopInventoryItem::SetData(const Item &item) {
    const VipShopDetails &offer = *item.VipShopDetails;
    const bool isUnlocked = Game::Store.VipState.Level >= offer.VipLevel, isLeft = offer.AvailableAmount() > 0;
    _itemDisplay->SetData(item, 0);
    _itemName->setText(item.GetTitle());
    _itemsOwned->setText(isUnlocked
                             ? Texts::PromoPacksLeft().replace("{LIMIT}", Utils::FormatNumber(offer.AvailableAmount()))
                             : Texts::VipXOnly().replace("{VIP_LEVEL}", Utils::FormatNumber(offer.VipLevel)));
    _itemsOwned->setTone(isLeft ? Label::SoftInk : Label::Missing);
    _tag->setVisible(offer.Discount > 0);
    _tag->setFrame(offer.Discount < 60 ? "fill-purple" : "fill-gold");
    _tagText->setText("-" + Utils::FormatNumber(offer.Discount) + "%");

    const bool isAvailable = isUnlocked && isLeft;
    _actionButton->setDimmed(!isAvailable);
    _currency->setSprite(GameManager::IconOf(offer.Currency));
    _actionButtonText->setText(Utils::FormatNumber(offer.Price));
    _actionButtonText->setTone(!isAvailable                                           ? Label::Light
                               : GameManager::AmountOf(offer.Currency) >= offer.Price ? Label::Ink
                                                                                      : Label::Missing);
}

static void ExplainWhyNot(const VipShopDetails &offer) {
    if (Game::Store.VipState.Level >= offer.VipLevel)
        return UINotification::ShowFailure(Texts::VipShopItemsLimitErrorTitle(), Texts::VipShopItemsLimitErrorText());
    UIWindowGeneralPopup::Confirm(
        Texts::VipShopLevelTooSmallErrorTitle(),
        Texts::VipShopLevelTooSmallErrorText().replace("{LEVEL}", Utils::FormatNumber(offer.VipLevel)),
        [] { ItemDoors::OpenVipItems("vipPoints"); });
}

// ---- The window

void UIWindowVipShopInventory::OnEnable() {
    _bottomMenu->setVisible(false);
    KeepFresh([this] { ReloadView(); }, GameManager::OnUpdateVipShop, // also raised for gold and resources
              GameManager::UpdateEventPoints);                        // an event may have other offers and prices
    KeepFresh([this] { CountToRefresh(); }, GameManager::UpdateEventPoints);
    StartRoutine(IScrollToChild());
}

void UIWindowVipShopInventory::SetDataAndScroll(int itemId) {
    _itemToScrollToId = itemId;
    if (IsActive()) StartRoutine(IScrollToChild());
}

void UIWindowVipShopInventory::ReloadView() {
    _data = Game::m_Items.GetVipShopItems();
    std::ranges::stable_sort(_data, {}, [](const Item &item) { return item.VipShopDetails->Position; });
    _scroller->Fill<UIVipShopInventoryItem>(_data.size(), [this](UIVipShopInventoryItem &row, int i) {
        const Item &item = _data[static_cast<std::size_t>(i)];
        row.SetData(item);
        row._actionButton->SetButtonActions(
            [this, item] {
                const auto &chosen = _bottomMenu->SelectedItem().VipShopDetails;
                if (_bottomMenu->isVisible() && chosen->Position == item.VipShopDetails->Position)
                    return _bottomMenu->setVisible(false); // the second tap closes it
                _bottomMenu->Setup({item, InventoryBottomMenuData::WindowType::GoldShop});
            },
            [item] { ExplainWhyNot(*item.VipShopDetails); });
    });
    ReloadMenuBottom();
}

// Updates the chosen offer, or closes its menu if the player can no longer buy it.
void UIWindowVipShopInventory::ReloadMenuBottom() {
    if (!_bottomMenu->isVisible()) return;
    const auto &chosen = _bottomMenu->SelectedItem().VipShopDetails;
    const auto offer = std::ranges::find_if(_data, [&](const Item &item) {
        return item.VipShopDetails->Position == chosen->Position && item.VipShopDetails->ItemId == chosen->ItemId
               && item.VipShopDetails->IsOpen();
    });
    if (offer == _data.end()) return _bottomMenu->setVisible(false);
    const auto termsOf = [](const VipShopDetails &one) {
        return std::tuple(one.Currency, one.Price, one.Limit, one.OwnedAmount);
    };
    if (termsOf(*offer->VipShopDetails) != termsOf(*chosen)) _bottomMenu->Update(*offer);
}

// Offers change every Monday, UTC, and when an event with its own offers starts or ends.
static DateTime NextOffers() {
    using namespace std::chrono;
    const sys_days tomorrow = Game::NextDay();
    DateTime next = tomorrow + (Monday - weekday(tomorrow));
    for (const GameEvent &event : Game::m_GameEvents)
        if (event.Is(EventType::VipShop) && Game::m_Items.VipShopEventItemLists.Contains(event.List))
            for (const DateTime change : {event.StartDate, event.FinishDate})
                if (change > Game::ServerNow()) next = std::min(next, change);
    return next;
}

void UIWindowVipShopInventory::CountToRefresh() {
    GameManager::SetVipPreferences();
    _timerLabel->CountTo(
        NextOffers(), [this] { CountToRefresh(); },
        [](int seconds) { return Texts::VipShopRefreshTime() + " " + Utils::FormatTime(seconds); });
}

Routine<> UIWindowVipShopInventory::IScrollToChild() {
    const auto wanted = std::ranges::find(_data, std::exchange(_itemToScrollToId, 0), &Item::IntegerId);
    if (wanted == _data.end()) co_return;
    const int row = static_cast<int>(wanted - _data.begin());
    _scroller->CenterOnItem(row);
    co_await Seconds(0.8);
    if (QQuickItem *item = _scroller->itemAtIndex(row)) co_await Overlay::Wiggle(item);
}

#include "moc_UIWindowVipShopInventory.cpp"
