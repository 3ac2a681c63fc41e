#include "events/shop/UIWindowShopEvent.h"
#include "events/EventAppearance.h"
#include "events/EventDoors.h"
#include "events/EventRules.h"
#include "events/EventTimes.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("ShopEvent Window", "Client/Events/UIWindowShopEvent.qml");

namespace Texts = ScriptLocalization;

// ---- An offer

static void SetTokenItems(UIDisplayAmountItem &display, const ItemDetails *price, int common, int rare) {
    const auto token = price ? Game::m_Items.GetItem(price->ID) : std::nullopt;
    display.setVisible(token.has_value());
    if (!token) return;
    const auto *data = token->As<BaseItemToken>();
    const int owned = !data ? token->Amount : data->TokenRarity == TokenRarity::Common ? common : rare;
    display.SetData(*token);
    display.setAmount(Utils::FormatOutOfKilo(owned, price->Amount));
    display.setLocked(owned < price->Amount);
}

void UIShopEventItemListing::SetData(const ShopItemDetails &offer, int commonTokens, int rareTokens) {
    const auto item = offer.Items.empty() ? std::nullopt : Game::m_Items.GetItem(offer.Items.front().ID);
    _tradeItemListing->setVisible(item.has_value());
    if (item) _tradeItemListing->SetData(*item, offer.Items.front().Amount > 1 ? offer.Items.front().Amount : 0);
    _name->setText(item ? item->GetTitle() : QString());
    _remainingLabel->setText(
        Texts::ShopEventItemLimit().replace("{QUANTITY}", Utils::FormatNumber(std::max(0, offer.Remaining()))));
    _remainingLabel->setTone(offer.Unavailable() ? Label::Missing : Label::SoftInk);

    const std::vector<ItemDetails> &tokens = offer.Tokens;
    SetTokenItems(*_token1Listing, tokens.empty() ? nullptr : &tokens[0], commonTokens, rareTokens);
    SetTokenItems(*_token2Listing, tokens.size() < 2 ? nullptr : &tokens[1], commonTokens, rareTokens);

    const bool canTrade = !offer.Unavailable() && !offer.TooExpensive(commonTokens, rareTokens);
    _tradeItemListing->setOpacity(canTrade ? 1 : 0.6); // not the missing tokens
    _tradeButton->setDimmed(!canTrade);
    _useXButton->setVisible(canTrade && offer.TradeMultipleUnlocked && offer.TradeMultipleValue > 1);
    _useXButton->setText("× " + Utils::FormatNumber(offer.TradeMultipleValue));
}

// ---- The window

void UIWindowShopEvent::Open(int shopId) {
    ScreenManager::Instance()->OpenScreen<UIWindowShopEvent>(
        "ShopEvent Window", [shopId](UIWindowShopEvent &window) { window.SetShopEvent(shopId); });
}

void UIWindowShopEvent::SetShopEvent(int id) {
    id_ = id;
    if (IsActive()) Set();
}

ShopEvent *UIWindowShopEvent::Shop() const {
    if (ShopEvent *chosen = Game::FindShopEvent(id_)) return chosen;
    const auto open = std::ranges::find_if(Game::ShopEvents, &ShopEvent::IsRunning);
    return open == Game::ShopEvents.end() ? nullptr : &*open;
}

void UIWindowShopEvent::Awake() {
    _howItWorksButton->SetButtonActions([this] {
        if (const ShopEvent *shop = Shop()) EventDoors::OpenHowItWorks(*shop);
    });
}

void UIWindowShopEvent::OnEnable() {
    KeepFresh([this] { SetData(); }, GameManager::OnRefreshPlayerItems);
    Set();
}

void UIWindowShopEvent::OnDisable() {
    for (ShopEvent &shop : Game::ShopEvents)
        for (ShopItemDetails &offer : shop.ShopItems) offer.TradeMultipleUnlocked = false;
    SimpleTweenScreen::OnDisable();
}

void UIWindowShopEvent::Set() {
    const ShopEvent *shop = Shop();
    if (!shop) return;
    _windowTitle->setText(EventAppearance::TitleOf(*shop));
    _windowDescription->setText(shop->IsOnlyTrading() ? Texts::ShopEventCollectingOver()
                                                      : SeasonText("ShopEventDescription", shop->EventTheme));
    _headerBackground->setSprite(EventAppearance::PictureOf(*shop));
    _howItWorksButton->setVisible(!RulesOf(*shop).Paragraphs.isEmpty()); // shops with one kind of token have none
    DisplayTimer(*shop);
    _data.clear();
    SetData();
}

void UIWindowShopEvent::DisplayTimer(const ShopEvent &shop) {
    const GameEvent::EventState state = shop.State();
    _collectingTimeLeft->Stop();
    if (state == GameEvent::EventState::Finished) return _timeLeft->Stop(DatesOf(shop));
    ShowTimes(*_timeLeft, shop, [this] { Set(); });
    if (state != GameEvent::EventState::Active || shop.CollectFinishDate >= shop.FinishDate) return;
    _collectingTimeLeft->CountTo(
        shop.CollectFinishDate, [this] { Set(); },
        [](int seconds) {
            return Texts::ShopEventCollectingTimeLeft().replace("{TIME_LEFT}", Utils::FormatTime(seconds));
        });
}

void UIWindowShopEvent::SetData() {
    ShopEvent *shop = Shop();
    if (!shop) return _scroller->Fill(0, {});
    const int common = shop->CountTokens(TokenRarity::Common), rare = shop->CountTokens(TokenRarity::Rare);
    for (ShopItemDetails &offer : shop->ShopItems) offer.CanBePurchased(common, rare);
    // Affordable offers come first, sold-out ones last. While the window is open, they keep their places, so that a tap
    // too many doesn't buy another one.
    const auto place = [common, rare, shown = std::exchange(_data, shop->ShopItems)](const ShopItemDetails &offer) {
        const auto own = std::ranges::find(shown, offer.ID, &ShopItemDetails::ID);
        return std::tuple(own - shown.begin(), offer.Unavailable(), offer.TooExpensive(common, rare), offer.ID);
    };
    std::ranges::stable_sort(_data, {}, place);
    const int id = shop->Id;
    _scroller->Fill<UIShopEventItemListing>(_data.size(), [=, this](UIShopEventItemListing &row, int i) {
        const ShopItemDetails &offer = _data[static_cast<std::size_t>(i)];
        row.SetData(offer, common, rare);
        WaitTogether(QString("offer %1 of shop %2").arg(offer.ID).arg(id), {row._tradeButton, row._useXButton});
        row._tradeButton->SetButtonActions(
            [this, offer, button = row._tradeButton] { Trade(offer, 1, *button); },
            [] { UINotification::ShowFailure(Texts::Notice(), Texts::EventShopExchangeErrorText()); });
        row._useXButton->SetButtonActions(
            [this, offer, button = row._useXButton] { Trade(offer, offer.TradeMultipleValue, *button); });
    });
}

void UIWindowShopEvent::Trade(const ShopItemDetails &offer, int amount, Button &button) {
    if (const ShopEvent *shop = Shop())
        GameManager::ShopEventTrade(shop->Id, offer.ID, amount, &button, [window = QPointer(this)] {
            if (window && window->IsActive()) window->SetData();
        });
}

#include "moc_UIWindowShopEvent.cpp"
