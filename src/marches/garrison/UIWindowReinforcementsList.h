// "Reinforcements List": who has sent how many troops to the garrison that was looked at last.
#pragma once
#include "marches/garrison/UIReinforcementsStatusHelper.h"
#include "ui/framework/BaseScreen.h"

class UIWindowReinforcementsList : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _rows)

  protected:
    void OnShow() override;

  private:
    void LoadView();
    std::vector<ExpandableListItemData> data_;
};
