// Gets the player an amount of a resource: from owned items first, the rest from items that are bought in the same
// step. Does the same for what the items of one category give, such as stamina. ResourcesWindow::Open opens it.
#pragma once
#include "items/ItemsArranger.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Slider.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/ResourcesWindow.h"
#include "ui/widgets/Rows.h"

// One kind of item that is used or bought. Drawn by ResourceItemRow.qml.
class UIResourceItemListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _item)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _total)
    SCENE_REF(Label, _goldPriceLabel)
    SCENE_REF(QQuickItem, _priceInGoldHolder)

  public:
    void SetData(const Item &item, std::int64_t amountUsed, bool buyWithGold);
};

class UIWindowResources : public SimpleTweenScreen, public ResourcesWindow {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _windowTitle)
    SCENE_REF(QQuickItem, _tabsHolder)
    SCENE_REF(RowRepeater, _tabs)
    SCENE_REF(ProgressBar, _staminaHolder)
    SCENE_REF(Image, _itemIcon)
    SCENE_REF(Label, _itemTitle)
    SCENE_REF(Label, _itemDescription)
    SCENE_REF(Slider, _slider)
    SCENE_REF(Button, _increaseButton)
    SCENE_REF(Button, _decreaseButton)
    SCENE_REF(Label, _amount)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(QQuickItem, _noItemsHolder)
    SCENE_REF(Label, _noItemsText)
    SCENE_REF(Button, _storeButton)
    SCENE_REF(Button, _useButton)
    SCENE_REF(Button, _getAndUseButton)
    SCENE_REF(Label, _getAndUseButtonItemCost)

  public:
    void SetWindowForResources(int resourceType, std::int64_t quantity, bool isMissing) override;
    void SetWindowForItems(const QString &itemCategory, std::int64_t quantity) override;

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnHide() override { ticker_.Stop(); }

  private:
    static constexpr std::int64_t nothingIsMissing = INT64_MAX;
    struct SortedItem {
        Item Itm;
        std::int64_t AmountUsed;
        bool BuyWithGold;
    };

    std::function<bool(const BaseItem &)> Filter() const; // for the items that give what the window is about
    void Load(std::optional<std::int64_t> chosen = {}); // otherwise offers what is missing, or a part of what there is
    void Want(std::int64_t quantity, bool isMissing);
    void OnAmountChanged();
    void Refresh(); // after the item counts or the gold have changed
    void Reload(bool wasFree);
    QString SliderName() const; // name of the resource or category
    void ShowHead();
    void ShowDescription(bool needsMore); // than the items that the player owns
    void UpdateResourcesDisplay();
    void Choose(std::int64_t amount);
    void ComputeList(std::int64_t amount);
    void AddRows(const ItemsArranger::Arrangement &arrangement, bool buyWithGold);
    void Use();
    void OnAnswer(bool isUsed);

    int _resourceType = 0;                   // 0 while the window is about items of a category …
    QString _itemCategoryName;               // … this one
    std::int64_t _preSelectedQuantity = 0;   // 0 if the player needs no particular amount
    std::int64_t enough_ = nothingIsMissing; // the player's amount from which on nothing is missing any more
    std::int64_t _minValue = 0, _computedAmount = 0;
    std::optional<std::int64_t> chosen_; // by the player
    std::int64_t smallest_ = 0;          // the least that one more item adds
    bool hasAsked_ = false;              // the window waits for the reply to its own request
    bool hasUsed_ = false;               // some were used since the window opened, or free ones may be gone
    ItemsArranger _myArranger, _storeArranger;
    ItemsArranger::Arrangement _myArrangement, _storeArrangement;
    std::vector<SortedItem> _data;
    FrameLoop::Ticker ticker_;
};
