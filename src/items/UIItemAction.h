// For an action in a window that takes an item: shows the item, and a button that uses it, or buys and uses it if the
// player has none. Drawn by ItemAction.qml.
//
//     _action->Set("changeName", Texts::ThisUsesOne(), Texts::YouNeedOne());
//     _action->SetActions([this] { _action->Use(_name->text()); });
#pragma once
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "platform/Component.h"
#include "ui/controls/Label.h"

class UIItemAction : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _item)
    SCENE_REF(Label, _hint)
    SCENE_REF(Button, _useButton)
    SCENE_REF(Button, _getAndUseButton)
    SCENE_REF(Label, _getAndUseLabel)

  public:
    void Set(const ItemFilter &needed, const QString &hintWithItem, const QString &hintWithout);
    // `refuse` is for dimmed buttons: it says why.
    void SetActions(std::function<void()> use, std::function<void()> refuse = {});
    void SetDimmed(bool dimmed);
    void Use(const QString &info = {}); // pays first if the player has none

  private:
    std::optional<Item> needed_;
};
