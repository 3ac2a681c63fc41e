#include "items/bag/UIInventoryBottomMenu.h"
#include "account/AccountDoors.h"
#include "account/profile/ProfileContent.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "city/CityDoors.h"
#include "commanders/CommanderDoors.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "map/MapEvents.h"
#include "map/PlayerMap.h"
#include "quests/QuestDoors.h"
#include "research/ResearchDoors.h"
#include "state/Resource.h"
#include "store/Spending.h"
#include "store/StoreEvents.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"
#include "ui/widgets/ResourcesWindow.h"

namespace Texts = ScriptLocalization;

namespace {

// Items that are used in a window of their own, which opens instead.
struct Redirection {
    const char *category;
    QString (*title)(), (*text)();
    void (*open)(const Item &item);
};
template<void (*door)()> void Open(const Item &) { door(); }

const Redirection redirections[] = {
    {"lordXp", nullptr, nullptr, CommanderDoors::OpenCommandersFor},
    {"rankPoints", nullptr, nullptr, CommanderDoors::OpenCommandersFor},
    {"commanderTalentParts", nullptr, nullptr, CommanderDoors::OpenCommandersFor},
    {"commanderUniversalTalentParts", nullptr, nullptr, CommanderDoors::OpenCommandersFor},
    {"castleSkin", nullptr, nullptr, Open<CityDoors::OpenCastleSkins>},
    {"lootCrateKey", Texts::LootCrateKeyTavernRedirectPopupTitle, Texts::LootCrateKeyTavernRedirectPopupText,
     Open<ResearchDoors::OpenTavern>},
    {"changeName", Texts::changeNameRedirectPopupTitle, Texts::changeNameRedirectPopupText,
     [](const Item &) { GameManager::OpenProfile(PlayerProfileModal::PlayerName); }},
    {"refreshMissions", Texts::refreshMissionsRedirectPopupTitle, Texts::refreshMissionsRedirectPopupText,
     QuestDoors::OpenQuestsFor},
    {"changeSide", nullptr, nullptr, Open<AccountDoors::ChooseSide>}, // its window asks for confirmation
    {"token", nullptr, nullptr, EventDoors::OpenForToken},
    {"bookmarkSlots", nullptr, nullptr, [](const Item &) { ResourcesWindow::Open("bookmarkSlots", 0); }},
};

const Redirection *FindRedirection(const Item &item) {
    const auto found =
        std::ranges::find_if(redirections, [&](const Redirection &entry) { return item.Is(entry.category); });
    if (item.Is("token") && !EventDoors::IsAccepted(item)) return nullptr; // no event takes it now
    return found == std::end(redirections) ? nullptr : found;
}

void Follow(const Redirection &redirection, const Item &item) {
    const auto go = [open = redirection.open, item] { open(item); };
    if (!redirection.title) return go();
    UIWindowGeneralPopup::Confirm(redirection.title(), redirection.text(), go);
}

int Affordable(std::int64_t gold, std::int64_t price) {
    return static_cast<int>(price < 1 ? 1 : std::clamp<std::int64_t>(gold / price, 1, INT32_MAX));
}

// How many more of the item the player can make use of.
int Useful(const Item &item) {
    if (!item.Is("bookmarkSlots") || !Game::m_MaxBookmarksCapacity) return INT32_MAX;
    const std::int64_t places = std::int64_t{Game::m_MaxBookmarksCapacity} - Game::Places.m_BookmarksCapacity,
                       each = std::max<std::int64_t>(item.Quantity(), 1),
                       owned = Game::m_Items.GetItemsNoOwned(item.IntegerId());
    return static_cast<int>(std::max<std::int64_t>((places + each - 1) / each - owned, 0));
}

} // namespace

void UIInventoryBottomMenu::Awake() {
    connect(_amount, &AmountControl::valueChanged, this, &UIInventoryBottomMenu::ShowCost);
    connect(_amount, &AmountControl::moreWanted, this, [this] {
        if (data_.Type == WindowType::GoldShop && !data_.Item.VipShopDetails) // offers more gold
            GameManager::CheckIfEnoughGoldAvailable(std::int64_t{data_.Item.GoldCost} * (_amount->Value() + 1));
    });
    _useButton->SetButtonActions([this] { OnUse(); });
    _buyButton->SetButtonActions([this] { OnBuy(); },
                                 [] {
                                     UINotification::ShowFailure(Texts::BookmarkSlots(),
                                                                 Texts::MaximumBookmarkSlotsNotificationDescription());
                                 });
    _switchButton->SetButtonActions([this] {
        data_.Type = data_.Type == WindowType::MyItems ? WindowType::GoldShop : WindowType::MyItems;
        LoadPage();
        _amount->SetValue(1);
    });
}

void UIInventoryBottomMenu::OnEnable() {
    // Events take tokens and passports, and there may be more places for bookmarks.
    WhileActive([this] { Refresh(); }, GameManager::OnRefreshPlayerItems, GameManager::UpdateGoldAmount,
                GameManager::UpdateAlliancePoints, GameManager::UpdateEventPoints, GameManager::OnUpdateSavedBookmarks);
    WhileActive([this] { ShowCost(); }, GameManager::UpdateResources); // of offers of the VIP shop
}

void UIInventoryBottomMenu::Setup(const InventoryBottomMenuData &data) {
    data_ = data;
    if (data.Type != WindowType::AllianceStore && !data.Item.VipShopDetails)
        data_.Item.GoldCost = Game::m_Items.storeItemsDict.Get(data.Item.IntegerId());
    WaitTogether("item " + data.Item.Id(), {_useButton, _buyButton});
    setVisible(true);
    LoadPage();
    _amount->SetValue(1);
}

void UIInventoryBottomMenu::Update(const Item &item) {
    data_.Item = item;
    LoadPage();
}

// After the counts have changed: keeps the chosen number, as far as it is still possible, and one that is being typed.
void UIInventoryBottomMenu::Refresh() {
    if (!data_.Item.itemData || data_.Type == WindowType::Prizes) return;
    const int before = std::exchange(data_.Item.Amount, Game::m_Items.GetItemsNoOwned(data_.Item.IntegerId()));
    if (data_.IsSpecificInventory && before < 1 && data_.Item.Amount > 0) { // nobody has to buy another one
        data_.Type = WindowType::MyItems;
        data_.Item.ItemKind = ItemKind::MyItem;
    }
    if (data_.Type == WindowType::MyItems && data_.Item.Amount < 1) return setVisible(false);
    LoadPage();
}

bool UIInventoryBottomMenu::HasUseButton() const { return data_.Item.CanUseGeneric() || FindRedirection(data_.Item); }

UIInventoryBottomMenu::Offer UIInventoryBottomMenu::FindOffer() const {
    const Item &item = data_.Item;
    if (const auto &offer = item.VipShopDetails)
        return {GameManager::IconOf(offer->Currency), offer->Price, GameManager::AmountOf(offer->Currency),
                static_cast<int>(std::min<std::uint32_t>(offer->AvailableAmount(), INT32_MAX))};
    const bool isAlliance = data_.Type == WindowType::AllianceStore;
    const std::int64_t owned = isAlliance ? Game::OwnAlliance.m_AlliancePoints : Game::Wallet.m_GoldAmount;
    return {isAlliance ? "alliance_points" : "gold_l", item.GoldCost, owned, Affordable(owned, item.GoldCost)};
}

void UIInventoryBottomMenu::LoadPage() {
    const Item &item = data_.Item;
    const bool isUse = data_.Type == WindowType::MyItems, isPlain = !item.VipShopDetails;
    _item->SetData(item);
    _item->SetTooltip(item.GetTitle(), item.GetTooltipDescription()); // its contents are shown below
    _itemTitle->setText(item.GetTitle());
    const QString description = item.GetDescription(); // pieces for commanders have only bonuses
    _itemDescription->setText(description.isEmpty() ? item.GetTooltipDescription().section("\n\n", 0, 0) : description);
    ShowContents();

    const Offer offer = FindOffer();
    const int useful = Useful(item);
    const int most = isUse ? (HasUseButton() && item.CanUseMultiple() && !FindRedirection(item) ? item.Amount : 1)
                           : std::min(offer.most, useful);
    _amount->SetRange(1, std::max(1, most));
    _amount->setVisible(!isUse || most > 1);

    _useButton->setVisible(isUse && HasUseButton());
    _buyButton->setVisible(!isUse);
    _buyButton->setText(data_.IsSpecificInventory && isPlain ? Texts::BuyAndUse() : Texts::Purchase());
    const bool canGetMore = data_.Type != WindowType::AllianceStore; // nobody sells alliance points
    _buyButton->setEnabled(offer.most > 0 && (canGetMore || offer.owned >= offer.price));
    _buyButton->setDimmed(useful < 1);
    _buyButtonIcon->setSprite(offer.icon);

    const bool canSwitch = isPlain && !data_.IsSpecificInventory && data_.Type != WindowType::AllianceStore;
    _switchButton->setVisible(
        canSwitch
        && (isUse ? item.GoldCost > 0 && !Game::m_Items.IsHiddenInStore(item) : item.Amount > 0 && HasUseButton()));
    _switchButton->setText(isUse ? Texts::Purchase() : Texts::Use());
    ShowCost();
    if (data_.Type == WindowType::Prizes)
        for (QQuickItem *control : std::initializer_list<QQuickItem *>{_amount, _buyButton, _switchButton})
            control->setVisible(false);
}

void UIInventoryBottomMenu::ShowContents() {
    std::vector<Item> contents = data_.Item.GetContents();
    wagonContent->setVisible(!contents.empty());
    const std::size_t count = contents.size();
    wagonItemsRoot->Fill<UIDisplayAmountItem>(count,
                                              [contents = std::move(contents)](UIDisplayAmountItem &tile, int i) {
                                                  tile.SetData(contents[static_cast<std::size_t>(i)]);
                                              });
}

void UIInventoryBottomMenu::ShowCost() {
    if (!data_.Item.itemData) return;
    const Offer offer = FindOffer();
    const std::int64_t cost = offer.price * _amount->Value();
    _buyButtonItemCost->setText(Utils::FormatNumber(cost));
    _buyButtonItemCost->setTone(cost > offer.owned ? Label::Missing : Label::Ink);
}

void UIInventoryBottomMenu::OnUse() {
    const Item &item = data_.Item;
    if (!HasUseButton()) { // the event that took it has just ended
        UINotification::ShowFailure(Texts::Notice(), Texts::ChangedMeanwhile());
        return LoadPage();
    }
    const bool isSeen = item.Is("refreshMissions") && QuestDoors::AreMissionsOpen();
    const Redirection *redirection = FindRedirection(item);
    if (redirection && !isSeen && !data_.IsTavern) {
        if (GameManager::CanRefreshQuests(item)) Follow(*redirection, item);
        return;
    }
    GameManager::UseItem(item, {.amount = static_cast<uint>(_amount->Value()), .button = _useButton});
}

void UIInventoryBottomMenu::OnBuy() {
    const Item &item = data_.Item;
    const auto amount = static_cast<uint>(_amount->Value());
    const Offer offer = FindOffer();
    const std::int64_t cost = offer.price * amount;
    if (data_.IsSpecificInventory) return GameManager::UseOrBuyItem(item, {.amount = amount, .button = _buyButton});
    if (item.VipShopDetails) {
        const auto isOffered = [chosen = *item.VipShopDetails] {
            return std::ranges::any_of(Game::m_Items.VipShopOffers(), [&chosen](const VipShopDetails &other) {
                return other.Position == chosen.Position && other.ItemId == chosen.ItemId
                       && other.Currency == chosen.Currency && other.Price == chosen.Price;
            });
        };
        const Premise premise(isOffered, GameManager::OnUpdateVipShop, GameManager::UpdateEventPoints);
        const auto buy = [=, button = QPointer<Button>(_buyButton)] {
            GameManager::PurchaseVipShopItem(item, amount, button);
        };
        return GameManager::Pay(item.VipShopDetails->Currency, cost, premise.Guard(buy), premise);
    }
    if (data_.Type == WindowType::AllianceStore) {
        if (cost <= offer.owned) GameManager::UseItemAllianceStore(item, amount, _buyButton);
        return;
    }
    const Premise isOfUse([=] { return std::cmp_greater_equal(Useful(item), amount); },
                          GameManager::OnRefreshPlayerItems, GameManager::OnUpdateSavedBookmarks);
    const auto buy = [=, button = QPointer<Button>(_buyButton)] { GameManager::BuyItem(item, amount, button); };
    GameManager::PayGold(cost, buy, isOfUse);
}

#include "moc_UIInventoryBottomMenu.cpp"
