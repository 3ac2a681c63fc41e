#include "items/supplies/UIWindowResources.h"
#include "account/AccountEvents.h"
#include "commanders/Hero.h"
#include "core/ChangeEvents.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/RunningAmount.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "map/PlayerMap.h"
#include "state/Resource.h"
#include "store/StoreDoors.h"
#include "store/StorePack.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Resources Modal", "Client/Items/UIWindowResources.qml");

namespace Texts = ScriptLocalization;

namespace {

constexpr char bookmarks[] = "bookmarkSlots", stamina[] = "heroStamina";

std::int64_t FreeBookmarks() {
    return std::max<std::int64_t>(0, std::int64_t{Game::m_MaxBookmarksCapacity} - Game::Places.m_BookmarksCapacity);
}

// What the gold can buy, beginning with the most expensive items.
std::int64_t GetResourceItemsForGold(std::vector<Item> items, std::int64_t gold) {
    std::ranges::stable_sort(items, std::greater(), &Item::GoldCost);
    std::int64_t total = 0;
    for (const Item &item : items) {
        total += gold / item.GoldCost * item.Quantity();
        gold %= item.GoldCost;
    }
    return total;
}

// What the player has of a resource; 0 stands for the stamina.
std::int64_t AmountNow(int resourceType) {
    return resourceType ? static_cast<std::int64_t>(Game::ResourceAmount(resourceType))
                        : std::int64_t{Game::HeroHandler.Stamina.Amount()};
}

// What the player's own items of a kind give together.
std::int64_t TotalOwned(const std::function<bool(const BaseItem &)> &isOfKind) {
    std::int64_t total = 0;
    for (const Item &item : Game::m_Items.GetMyAndStoreItems(isOfKind))
        total += std::int64_t{item.Amount} * item.Quantity();
    return total;
}

} // namespace

void UIResourceItemListing::SetData(const Item &item, std::int64_t amountUsed, bool buyWithGold) {
    _item->SetData(item, amountUsed);
    _name->setText(item.GetTitle());
    _total->setText("+" + Utils::FormatNumber(amountUsed * item.Quantity()));
    _priceInGoldHolder->setVisible(buyWithGold);
    _goldPriceLabel->setText(Utils::FormatNumber(amountUsed * item.GoldCost));
}

void UIWindowResources::Awake() {
    connect(_slider, &Slider::moved, this, [this] {
        const auto amount = static_cast<std::int64_t>(_slider->value());
        if (amount != _computedAmount) Choose(amount);
    });
    _increaseButton->SetButtonActions([this] {
        Choose(std::min(_computedAmount + std::max(_computedAmount / 2, smallest_),
                        static_cast<std::int64_t>(_slider->maximum())));
    });
    _decreaseButton->SetButtonActions([this] {
        // Asks for less until there is less: items of very different sizes may only add up to the same amount again.
        const std::int64_t before = _computedAmount;
        for (std::int64_t wanted = before; _computedAmount >= before && wanted > _minValue;) {
            const std::int64_t step = _itemCategoryName == bookmarks ? smallest_ : wanted / 2;
            wanted = std::max(wanted - std::max<std::int64_t>(step, 1), _minValue);
            Choose(wanted);
        }
    });
    _useButton->SetButtonActions([this] { Use(); });
    _getAndUseButton->SetButtonActions([this] { Use(); });
    WaitTogether("resources", {_useButton, _getAndUseButton}); // also if the window is opened anew meanwhile
    _storeButton->SetButtonActions([] { StoreDoors::OpenSection(StoreSection::GoldPacks); });
}

static void LogWindow(const char *metric, const char *key, const QString &name) {
    RequestManager::LogMetric(metric, {{key, RequestManager::ToWire(name)}});
}

void UIWindowResources::OnEnable() {
    if (!_resourceType && _itemCategoryName.isEmpty()) _resourceType = ResourcesTypes::FOOD;
    hasAsked_ = hasUsed_ = false;
    Load();
    LogWindow("resourcesWindowType", "windowName", SliderName());
    WhileActive(GameManager::OnBuyUseItemAmountAction.Subscribe([this](bool isUsed) { OnAnswer(isUsed); }));
    WhileActive([this] { Refresh(); }, GameManager::OnRefreshPlayerItems, GameManager::UpdateGoldAmount);
    WhileActive([this] { OnAmountChanged(); }, GameManager::UpdateResources, GameManager::OnRefreshPlayerStamina);
    ticker_ = FrameLoop::Ticker(1, [this] { OnAmountChanged(); }); // it grows by itself
}

void UIWindowResources::SetWindowForResources(int resourceType, std::int64_t quantity, bool isMissing) {
    _resourceType = resourceType;
    _itemCategoryName.clear();
    Want(quantity, isMissing);
}

void UIWindowResources::SetWindowForItems(const QString &itemCategory, std::int64_t quantity) {
    _resourceType = 0;
    _itemCategoryName = itemCategory;
    Want(quantity, true);
}

void UIWindowResources::Want(std::int64_t quantity, bool isMissing) {
    _preSelectedQuantity = quantity;
    enough_ = quantity > 0 && isMissing ? AmountNow(_resourceType) + quantity : nothingIsMissing;
    hasAsked_ = hasUsed_ = false;
    Load();
}

// Offers what is missing now: some may have arrived in another way, or been spent or robbed.
void UIWindowResources::OnAmountChanged() {
    UpdateResourcesDisplay();
    if (enough_ == nothingIsMissing) return;
    const std::int64_t missing = enough_ - AmountNow(_resourceType);
    if (missing < 1) return ScreenManager::Instance()->Hide(this);
    const bool isChoosing = Button::IsAnyHeld || _slider->keepMouseGrab();
    if (missing == _preSelectedQuantity || isChoosing) return;
    _preSelectedQuantity = missing;
    Refresh();
}

void UIWindowResources::Choose(std::int64_t amount) {
    ComputeList(amount);
    chosen_ = amount;
}

void UIWindowResources::Refresh() { Reload(_storeArrangement.TotalPrice == 0); }

// Keeps the chosen amount as far as it is still possible: what was free isn't offered for gold in the same place.
void UIWindowResources::Reload(bool wasFree) {
    if (wasFree && _computedAmount > 0) hasUsed_ = true; // if they are gone now, whatever has used them
    const std::int64_t owned = TotalOwned(Filter());
    const auto chosen = wasFree && chosen_ ? std::optional(std::min(*chosen_, owned)) : chosen_;
    Load(wasFree && owned < 1 ? std::nullopt : chosen);
}

std::function<bool(const BaseItem &)> UIWindowResources::Filter() const {
    return [type = _resourceType, category = _itemCategoryName](const BaseItem &data) {
        const auto *resource = dynamic_cast<const BaseItemResource *>(&data);
        return type ? resource && resource->Type == type : data.ServerCategory == category;
    };
}

void UIWindowResources::Load(std::optional<std::int64_t> chosen) {
    chosen_.reset();
    std::vector<Item> mine, sold;
    for (const Item &item : Game::m_Items.GetMyAndStoreItems(Filter())) {
        if (item.Amount > 0) mine.push_back(item);
        if (item.GoldCost > 0 && !(_resourceType && Game::m_Items.IsHiddenInStore(item))) sold.push_back(item);
    }
    const std::int64_t owned = TotalOwned(Filter());
    std::int64_t maximum = owned + GetResourceItemsForGold(sold, Game::Wallet.m_GoldAmount);
    if (_itemCategoryName == bookmarks) maximum = std::min(maximum, FreeBookmarks());
    const std::vector<Item> &smallest = mine.empty() ? sold : mine;
    // After the last owned item has been used, the slider begins at 0, so that another quick tap doesn't buy anything.
    const bool beginsAtNothing = hasUsed_ && owned == 0;
    smallest_ = maximum > 0 && !smallest.empty() ? smallest.front().Quantity() : 0;
    _minValue = beginsAtNothing ? 0 : smallest_;
    _myArranger = {std::move(mine), false};
    _storeArranger = {std::move(sold), true};
    _slider->setMinimum(static_cast<double>(_minValue));
    _slider->setMaximum(static_cast<double>(std::max(maximum, _minValue)));
    ShowHead();
    if (chosen && _slider->maximum() > 0) // at once: the price must not seem to change
        return Choose(std::clamp(*chosen, _minValue, static_cast<std::int64_t>(_slider->maximum())));

    std::int64_t preset = _preSelectedQuantity;
    if (_itemCategoryName == bookmarks)
        preset = _minValue;
    else if (beginsAtNothing)
        preset = 0;
    else if (preset < 1)
        preset = std::max((owned > 0 ? owned : maximum) / 10, _minValue);
    // More food, as the troops eat while the player decides.
    if (const Resource *food = Game::getResource(_resourceType); food && preset > 0) preset += food->Upkeep / 1200;
    ComputeList(preset);
}

QString UIWindowResources::SliderName() const {
    return _resourceType                    ? ResourcesTypes::GetLocalizedResourceName(_resourceType)
           : _itemCategoryName == bookmarks ? Texts::BookmarkSlots()
           : _itemCategoryName == stamina   ? Texts::Stamina()
                                            : QString();
}

// Empty if the city produces more than it uses.
static QString WhyNoMoreComes(const Resource &stored) {
    const auto line = [](const QString &name, std::uint64_t amount) {
        return name + ": " + Utils::FormatNumber(amount);
    };
    if (stored.IsShrinking())
        return line(Texts::OverallHourlyIncome(), stored.OverallHourlyIncome) + "\n"
               + line(Texts::TotalHourlyUpkeep(), stored.Upkeep);
    return stored.IsFull() ? line(Texts::PushTitle17(), stored.Capacity) : QString();
}

// Chests in the bag that contain such items: nobody has to buy them.
static QString OwnedChests(const std::function<bool(const BaseItem &)> &isOfKind) {
    QStringList chests;
    for (const Item &chest : Game::m_Items.GetMyItems(ItemCategory::Treasure))
        if (std::ranges::any_of(chest.GetContents(), [&](const Item &item) { return isOfKind(*item.itemData); }))
            chests += Utils::FormatNumber(chest.Amount) + " × " + chest.GetTitle();
    return chests.isEmpty() ? QString() : Texts::OwnItems() + ": " + chests.join(Texts::ListSeparator());
}

void UIWindowResources::ShowDescription(bool needsMore) {
    const Resource *stored = Game::getResource(_resourceType);
    QString text = needsMore ? OwnedChests(Filter()) : QString();
    if (text.isEmpty() && stored) text = WhyNoMoreComes(*stored);
    _itemDescription->setText(text.isEmpty() ? Texts::ItemsUseSelectHowManyItems() : text);
}

void UIWindowResources::ShowHead() {
    const auto type = static_cast<std::size_t>(_resourceType);
    const QString name = SliderName();
    _windowTitle->setText(_resourceType ? Texts::Resources() : name);
    _itemTitle->setText(_preSelectedQuantity > 0 ? name + ": " + Utils::FormatNumber(_preSelectedQuantity) : name);
    _itemIcon->setSprite(_resourceType                    ? QString(ResourcesTypes::stringId[type]) + "_l"
                         : _itemCategoryName == bookmarks ? "bookmarkItem"
                         : _itemCategoryName == stamina   ? "stamina"
                                                          : "");
    _tabsHolder->setVisible(_resourceType);
    _staminaHolder->setVisible(_itemCategoryName == stamina && Game::HeroHandler.Stamina.Capacity > 0);
    UpdateResourcesDisplay();
}

void UIWindowResources::UpdateResourcesDisplay() {
    _tabs->Fill<UIDisplayAmountItem>(ResourcesTypes::OrderedResources.size(), [this](UIDisplayAmountItem &tab, int i) {
        const int type = ResourcesTypes::OrderedResources[static_cast<std::size_t>(i)];
        tab.setIcon(QString(ResourcesTypes::stringId[static_cast<std::size_t>(type)]) + "_l");
        tab.setAmount(Utils::FormatRunningAmount(Game::ResourceAmount(type)));
        tab.setKind(type == _resourceType ? Button::Gold : Button::Plain);
        tab.SetButtonActions([this, type] {
            SetWindowForResources(type, 0, false);
            LogWindow("tapOnResourcesWindowTab", "tab", _itemTitle->text());
        });
    });
    const HeroStamina &hero = Game::HeroHandler.Stamina;
    _staminaHolder->setText(Utils::FormatOutOf(hero.Amount(), hero.Capacity));
    _staminaHolder->setFillAmount(hero.Capacity ? static_cast<double>(hero.Amount()) / hero.Capacity : 0);
}

void UIWindowResources::ComputeList(std::int64_t amount) {
    _myArrangement = _myArranger.GetArrangement(amount);
    _storeArrangement = _storeArranger.GetArrangement(amount - _myArrangement.TotalQuantity, Game::Wallet.m_GoldAmount);
    _data.clear();
    AddRows(_storeArrangement, true);
    AddRows(_myArrangement, false);
    _scroller->Fill<UIResourceItemListing>(_data.size(), [this](UIResourceItemListing &row, int i) {
        const SortedItem &entry = _data[static_cast<std::size_t>(i)];
        row.SetData(entry.Itm, entry.AmountUsed, entry.BuyWithGold);
    });

    _computedAmount = _myArrangement.TotalQuantity + _storeArrangement.TotalQuantity;
    const auto shown = static_cast<double>(_computedAmount);
    _slider->setValue(shown);
    _amount->setText(Utils::FormatNumber(_computedAmount));
    _increaseButton->setEnabled(_slider->maximum() > shown);
    _decreaseButton->setEnabled(_computedAmount > _minValue);

    const std::int64_t cost = _storeArrangement.TotalPrice;
    _useButton->setVisible(cost == 0 && _computedAmount > 0);
    _getAndUseButton->setVisible(cost > 0);
    _getAndUseButtonItemCost->setText(Utils::FormatNumber(cost));
    ShowDescription(_data.empty() || _myArrangement.TotalQuantity < amount);

    const bool isFull = _itemCategoryName == bookmarks && !FreeBookmarks();
    _noItemsHolder->setVisible(_data.empty() && _slider->maximum() <= 0);
    _noItemsText->setText(isFull ? Texts::MaximumBookmarkSlotsNotificationDescription()
                                 : Texts::NotEnoughGoldGoToStoreToPurchase());
    _storeButton->setVisible(!isFull);
}

void UIWindowResources::AddRows(const ItemsArranger::Arrangement &arrangement, bool buyWithGold) {
    for (const auto &[id, amount] : arrangement.Steps)
        _data.push_back({*Game::m_Items.GetItem(id), amount, buyWithGold});
}

void UIWindowResources::Use() {
    const auto counts = [](const ItemsArranger::Arrangement &arrangement) {
        RequestManager::ItemCounts items;
        for (const auto &[id, amount] : arrangement.Steps) items.emplace_back(id, static_cast<uint>(amount));
        return items;
    };
    const QString name = _resourceType ? ResourcesTypes::GetLocalizedResourceName(_resourceType) : _windowTitle->text();
    // Copies the list, which may have changed by the time the player confirms the price.
    const auto use = [=, this, used = counts(_myArrangement), bought = counts(_storeArrangement),
                      amount = _computedAmount, icon = _itemIcon->sprite()] {
        hasAsked_ = true;
        chosen_ = amount; // the next tap uses as much again
        GameManager::BuyAndUseAmountItems(used, bought, amount, name, icon, _useButton);
    };
    const Premise ownsTheSame =
        Premise::Unchanged([isOfKind = Filter()] { return TotalOwned(isOfKind); }, GameManager::OnRefreshPlayerItems);
    const auto isNeeded = [type = _resourceType, enough = enough_] { return AmountNow(type) < enough; };
    GameManager::PayGold(_storeArrangement.TotalPrice, use,
                         ownsTheSame
                             && Premise(isNeeded, GameManager::UpdateResources, GameManager::OnRefreshPlayerStamina));
}

void UIWindowResources::OnAnswer(bool isUsed) {
    if (!std::exchange(hasAsked_, false)) return; // closed and reopened before the reply
    if (!isUsed) return;                          // the player can try again
    if (_preSelectedQuantity > 0) return ScreenManager::Instance()->Hide(this);
    Reload(true);
}

#include "moc_UIWindowResources.cpp"
