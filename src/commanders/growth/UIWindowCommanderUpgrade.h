// "Commander Upgrade": the player gives a commander experience, or the medals for its next rank.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// An item that can be used once, or as many times as needed. Drawn by UseItemRow.qml.
class UICommanderUseItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _item)
    SCENE_REF(Label, _name)
    SCENE_REF(Button, _useButton)
    SCENE_REF(Button, _useManyButton)

  public:
    // Buttons with the same order wait for one another's reply.
    void Set(const Item &item, int many, const QString &order, std::function<void(int count, Button *tapped)> use);
};

class UIWindowCommanderUpgrade : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(CommanderPopupButton, commanderButton)
    SCENE_REF(Label, _from)
    SCENE_REF(Label, _to)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Label, _description)
    SCENE_REF(ScrollList, itemsListHelper)
    SCENE_REF(ScrollList, itemsScrollRect) // where to get more if there are none

  public:
    enum class PopupType { IncreaseLevel, IncreaseRank };
    void Setup(PopupType type, std::uint32_t commanderId);

  protected:
    void OnEnable() override;

  private:
    void Refresh();
    void Use(const Item &item, int count, Button *tapped);
    void ShowPromotion(const Commander &commander);

    PopupType Type = PopupType::IncreaseLevel;
    std::uint32_t commanderId_ = 0;
    int rankAtOpen = 0;
    std::vector<bool> commanderSlotsStatus; // which talents were unlocked at the opening
    std::vector<Item> items_;
};
