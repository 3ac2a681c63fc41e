// What the player wants to do takes an item. One that is owned is used without a word; otherwise this tells what is
// missing and sells it:
//
//     UIModalGetUseItemNeeded::UseOrGet("marchRecall", ScriptLocalization::MarchRecallStatement(),
//                                       [=](const Item &item, bool isBought) { … });
#pragma once
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"

class UIModalGetUseItemNeeded : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _headerLabel)
    SCENE_REF(Label, _statementLabel)
    SCENE_REF(UIDisplayAmountItem, _okButtonIcon)
    SCENE_REF(Button, _okButton)
    SCENE_REF(Label, _okCostLabel)

  public:
    using Action = std::function<void()>;

    static void UseOrGet(const ItemFilter &needed, const QString &statement,
                         std::function<void(const Item &item, bool isBought)> use);

    // The action buys and uses the item; it runs once the player has agreed to its price. Without an item, which the
    // store need not have, the player is told so and nothing opens.
    static void ShowModalOnTop(Action okAction, const QString &contentText, const std::optional<Item> &item);
    static void ShowModal(Action okAction, const QString &contentText,
                          const std::optional<Item> &item); // closes all else

  private:
    void SetValues(const Action &okAction, const QString &statementText, const Item &item);
};
