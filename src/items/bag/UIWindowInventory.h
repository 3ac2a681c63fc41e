// The player's bag, and the store's goods for gold, on six pages. The chosen item can be used or bought in the bar
// below.
//
//     UIWindowInventory::Open();                                  // the bag, on its first page with something new
//     UIWindowInventory::Open(UIWindowInventory::GoldShop, item); // the store, with that item chosen
#pragma once
#include "items/bag/UIInventoryBottomMenu.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TabsControl.h"

class UIWindowInventory : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _windowTypeGroup)
    SCENE_REF(TabsControl, _toggleSubTabsGroup)
    SCENE_REF(ScrollGrid, _scroller)
    SCENE_REF(Label, _emptyState)
    SCENE_REF(UIInventoryBottomMenu, _bottomMenu)

  public:
    using enum InventoryBottomMenuData::WindowType;
    using WindowType = InventoryBottomMenuData::WindowType;
    enum class InventoryView : std::int32_t { Special, Resources, Commanders, SpeedUps, War, Chests };

    static void Open(WindowType type = MyItems, const std::optional<Item> &item = {});

    void ScrollToItem(const Item &item, WindowType type);
    void SetView(WindowType type, InventoryView view);
    const std::vector<Item> &Items() const { return _data; }

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnClosed() override;

  private:
    void LoadData();
    void SelectItem(int itemId); // 0: none
    void UpdateNotifications();

    WindowType ActiveType = MyItems;
    InventoryView _activeView = InventoryView::Special;
    std::vector<Item> _data;
    int selectedId_ = 0;
};
