// Tells which item is missing for an action, and offers to buy it. ItemDoors::UseOrGet opens it.
#pragma once
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/Premise.h"

class UIModalGetUseItemNeeded : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _headerLabel)
    SCENE_REF(Label, _statementLabel)
    SCENE_REF(UIDisplayAmountItem, _okButtonIcon)
    SCENE_REF(Button, _okButton)
    SCENE_REF(Label, _okCostLabel)

  public:
    void SetValues(const std::function<void()> &buy, const QString &statementText, const Item &item,
                   const Premise &premise);

  protected:
    void OnEnable() override;
    void OnHide() override { premiseEnds_.End(); }

  private:
    int itemId_ = 0;
    Subscription premiseEnds_;
};
