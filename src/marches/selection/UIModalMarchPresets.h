// The selections of troops that the player has saved, one in each slot, and the way to change them.
#pragma once
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIModalMarchPresets : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _group)

  protected:
    void OnEnable() override;

  private:
    void Show();
};
