// The bar below a list of items: describes the chosen item, and has an amount and buttons to use or buy it. Drawn by
// InventoryBottomMenu.qml.
#pragma once
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/AmountControl.h"

struct InventoryBottomMenuData {
    enum class WindowType : std::int32_t { MyItems, GoldShop, AllianceStore, Prizes }; // Prizes can only be viewed

    ::Item Item = {}; // one that has VipShopDetails is bought from the VIP shop
    WindowType Type = WindowType::MyItems;
    bool IsSpecificInventory = false; // bought items are used at once
    bool IsTavern = false;            // keys are used at once, instead of leading to the tavern; not in use
};

class UIInventoryBottomMenu : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _item)
    SCENE_REF(Label, _itemTitle)
    SCENE_REF(Label, _itemDescription)
    SCENE_REF(QQuickItem, wagonContent)
    SCENE_REF(RowRepeater, wagonItemsRoot)
    SCENE_REF(AmountControl, _amount)
    SCENE_REF(Button, _useButton)
    SCENE_REF(Button, _buyButton)
    SCENE_REF(Label, _buyButtonItemCost)
    SCENE_REF(Image, _buyButtonIcon)
    SCENE_REF(Button, _switchButton) // between using and buying the same item

  public:
    using WindowType = InventoryBottomMenuData::WindowType;

    void Setup(const InventoryBottomMenuData &data); // and shows the bar
    void Update(const Item &item); // the same one on new terms; keeps the chosen number as far as it is possible
    void ForceSetSelectedAmount(int amount) { _amount->SetValue(amount); }
    const Item &SelectedItem() const { return data_.Item; }

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    struct Offer { // price of one, and how many the player can buy
        QString icon;
        std::int64_t price, owned;
        int most;
    };

    void LoadPage();
    void ShowContents();
    void ShowCost();
    void Refresh();
    Offer FindOffer() const;
    bool HasUseButton() const;
    void OnUse();
    void OnBuy();

    InventoryBottomMenuData data_;
};
