// "Commander Item Set Details": the pieces of one set, which can be put on here, and the bonuses for wearing several.
#pragma once
#include "commanders/gear/Outfit.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIModalCommanderItemSetDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(ScrollList, _equipmentsGroup)
    SCENE_REF(RowRepeater, _bonusesGroup)

  public:
    static void Open(int setId, const Outfit &outfit);

  protected:
    void OnEnable() override;

  private:
    void Refresh();
    void ShowTiers(int worn);

    int _setId = 0;
    Outfit outfit_;
};
