#include "items/bag/UIWindowInventory.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Inventory", "Client/Items/UIWindowInventory.qml");

namespace {

using C = ItemCategory;

struct Page {
    const char *icon;
    std::vector<ItemCategory> categories;
};
const Page pages[] = {{"upgrade_scrolls", {C::Special, C::Token}},
                      {"resource_pack_l", {C::Resource}},
                      {"lordXpItem", {C::CommanderTalentPart, C::CommanderRankPoint, C::Commander}},
                      {"speedup_l", {C::Speedup}},
                      {"attack", {C::War}},
                      {"chest", {C::Treasure}}};

bool IsOn(const Page &page, ItemCategory category) { return std::ranges::count(page.categories, category) > 0; }

std::int64_t CountNew(const Page &page) {
    std::int64_t count = 0;
    for (const auto &[id, amount] : Game::Inventory.RecentItems)
        if (const auto item = Game::m_Items.GetItemConfig(id); item && IsOn(page, item->ItemCategory)) count += amount;
    return count;
}

// The first one to which the badges call, or else the first of all.
UIWindowInventory::InventoryView PageWithNews() {
    const auto page = std::ranges::find_if(pages, CountNew);
    return static_cast<UIWindowInventory::InventoryView>(page == std::end(pages) ? 0 : page - pages);
}

} // namespace

void ItemDoors::OpenBag() { UIWindowInventory::Open(); }
void ItemDoors::OpenShop() { UIWindowInventory::Open(UIWindowInventory::GoldShop); }

void UIWindowInventory::Open(WindowType type, const std::optional<Item> &item) {
    ScreenManager::Instance()->OpenScreen<UIWindowInventory>("Inventory", [=](UIWindowInventory &window) {
        if (item)
            window.ScrollToItem(*item, type);
        else
            window.SetView(type, type == MyItems ? PageWithNews() : InventoryView::Special);
    });
}

void UIWindowInventory::Awake() {
    _windowTypeGroup->SetTabs({ScriptLocalization::Items(), ScriptLocalization::Store()});
    QStringList icons;
    for (const Page &page : pages) icons.push_back(page.icon);
    _toggleSubTabsGroup->SetTabs(icons);
    connect(_windowTypeGroup, &TabsControl::chosen, this,
            [this](int tab) { SetView(static_cast<WindowType>(tab), _activeView); });
    connect(_toggleSubTabsGroup, &TabsControl::chosen, this,
            [this](int tab) { SetView(ActiveType, static_cast<InventoryView>(tab)); });
}

void UIWindowInventory::OnEnable() {
    LoadData();
    WhileActive(GameManager::OnRefreshPlayerItems.Subscribe([this] { LoadData(); }));
    KeepFresh([this] { UpdateNotifications(); }, GameManager::UpdateRecentItems);
}

// Next time, it opens on its first page unless told otherwise.
void UIWindowInventory::OnClosed() { SetView(MyItems, InventoryView::Special); }

void UIWindowInventory::SetView(WindowType type, InventoryView view) {
    ActiveType = type;
    _activeView = view;
    _windowTypeGroup->SetCurrent(static_cast<int>(type));
    _toggleSubTabsGroup->SetCurrent(static_cast<int>(view));
    SelectItem(0);
    LoadData();
    _scroller->positionViewAtBeginning();
    UpdateNotifications();
}

void UIWindowInventory::ScrollToItem(const Item &item, WindowType type) {
    const auto page =
        std::ranges::find_if(pages, [&](const Page &entry) { return IsOn(entry, item.itemData->ItemCategory); });
    SetView(type, page == std::end(pages) ? InventoryView::Commanders : static_cast<InventoryView>(page - pages));
    SelectItem(item.IntegerId());
}

void UIWindowInventory::LoadData() {
    _data.clear();
    for (const ItemCategory category : pages[static_cast<std::size_t>(_activeView)].categories)
        std::ranges::move(ActiveType == GoldShop ? Game::m_Items.GetStoreItems(category)
                                                 : Game::m_Items.GetMyItems(category),
                          std::back_inserter(_data));
    std::erase_if(_data, [](const Item &item) { return item.itemData->IsKeptElsewhere(); });
    std::ranges::stable_sort(_data, {}, [](const Item &item) {
        return std::tuple(item.itemData->OrderIndex, item.itemData->Rarity, item.Quantity());
    });
    _emptyState->setVisible(_data.empty());
    _scroller->Fill<UIDisplayAmountItem>(_data.size(), [this](UIDisplayAmountItem &tile, int i) {
        const Item &item = _data[static_cast<std::size_t>(i)];
        const int id = item.IntegerId();
        tile.SetData(item);
        tile.setChosen(id == selectedId_);
        if (ActiveType == MyItems)
            tile.MarkIfNew(id);
        else
            tile.setText(Utils::FormatNumberKilo(item.GoldCost));
        // The bar has closed by itself if the last piece was used up.
        tile.SetButtonActions([this, id] { SelectItem(id == selectedId_ && _bottomMenu->isVisible() ? 0 : id); });
    });
    if (std::ranges::find(_data, selectedId_, &Item::IntegerId) == _data.end()) SelectItem(0);
}

void UIWindowInventory::SelectItem(int itemId) {
    selectedId_ = itemId;
    const auto found = std::ranges::find(_data, itemId, &Item::IntegerId);
    const bool isThere = itemId && found != _data.end();
    _scroller->KeepVisible(isThere ? static_cast<int>(found - _data.begin()) : -1);
    if (isThere)
        _bottomMenu->Setup({*found, ActiveType});
    else
        _bottomMenu->setVisible(false);
    _scroller->Refresh();
}

// Shows the number of new items on each page of the bag.
void UIWindowInventory::UpdateNotifications() {
    std::int64_t all = 0;
    for (int i = 0; i < static_cast<int>(std::size(pages)); ++i) {
        const std::int64_t count = CountNew(pages[i]);
        _toggleSubTabsGroup->SetBadge(i, ActiveType == MyItems ? count : 0);
        all += count;
    }
    _windowTypeGroup->SetBadge(0, all);
}

#include "moc_UIWindowInventory.cpp"
