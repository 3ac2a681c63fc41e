// The items for one purpose, each with a button to use, buy or find it. Opened for a boost, for an item that something
// else needs, for VIP points or time, or for new quests.
#pragma once
#include "bonuses/Booster.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "items/bag/UIInventoryBottomMenu.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Rows.h"

// Drawn by SpecificItemRow.qml.
class UISpecificInventoryItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _itemDisplay)
    SCENE_REF(Label, _itemName)
    SCENE_REF(Label, _itemDescription)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Button, _goldActionButton)
    SCENE_REF(Label, _itemCost)

  public:
    void SetData(const Item &item);
    void SetAction(const QString &text, Button::Kind kind, std::function<void()> action);
    void SetGoldAction(const QString &text, int cost, std::function<void()> action);
};

class UIWindowSpecificInventory : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _titleText)
    SCENE_REF(Label, _ownedText)
    SCENE_REF(ProgressBar, _progressBar)
    SCENE_REF(Label, _progressBarDescription)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Label, _noItemsText)
    SCENE_REF(UIInventoryBottomMenu, _bottomMenu)

  public:
    enum class WindowType { None, Boosters, SpecialItems, VipItems, RefreshQuestsItems };

    void SetAsBoosterItems(const QString &booster);
    void SetAsSpecialItems(int itemsNeeded, const Item &item);
    void SetAsVipItems(const QString &vipItemType); // "vipPoints", "vipTime"
    void SetAsRefreshQuestsItem(const Item &item);

  protected:
    void OnEnable() override;

  private:
    void Set(WindowType type, const QString &itemType, const Item &item = {}, int itemsNeeded = 0);
    void LoadView();
    std::vector<Item> FindItems() const;
    void SetWindowTitle();
    void UpdateProgressBar();
    void ShowRow(UISpecificInventoryItem &row, const Item &item);
    void ShowPack(UISpecificInventoryItem &row, const Item &item); // the store's pack that contains it
    void ChooseAmount(const Item &item);
    void OnUse(const Item &item, QPointer<Button> tapped);
    void OnBuy(const Item &item, QPointer<Button> tapped);
    void Use(const Item &item, QPointer<Button> tapped);
    void BuyAndUse(const Item &item, QPointer<Button> tapped);

    WindowType _windowType = WindowType::None;
    QString _itemType; // name of the boost, or category of the items
    Item _itemToBuy;
    int _itemsNeeded = 0;
    std::vector<Item> _data;
    std::optional<Booster> runningBefore_; // the same boost when the window opened
};
