// "Reinforcements List": who has sent how many troops to a garrison.
#pragma once
#include "marches/garrison/UIReinforcementsStatusHelper.h"
#include "ui/framework/BaseScreen.h"

class UIWindowReinforcementsList : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _rows)

  public:
    static void Open(const Garrison &garrison);

  protected:
    void OnShow() override;
    void OnHide() override { closing_.Cancel(); }

  private:
    void LoadView();
    Garrison garrison_;
    std::vector<ExpandableListItemData> data_;
    FrameLoop::Pending closing_; // while it is empty
};
