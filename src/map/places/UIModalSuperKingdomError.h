// Shows why the player can't move to the super kingdom yet, and sells the teleport if nothing else is missing.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "map/MapDoors.h"
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/UIComponentModalInfo.h"

class UIModalSuperKingdomError : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _item)
    SCENE_REF(UIComponentModalInfo, _levelStatus)
    SCENE_REF(UIComponentModalInfo, _eventStatus)
    SCENE_REF(UIComponentModalInfo, _itemStatus)
    SCENE_REF(Button, _button)
    SCENE_REF(Label, _priceLabel)

  protected:
    void OnShow() override;

  private:
    void ShowNeeds();

    friend void MapDoors::ShowSuperKingdomNeeds(GridPosition destination);
    GridPosition destination_;
};
