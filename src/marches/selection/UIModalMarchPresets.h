// The list of the player's march presets, one per slot, from which they can be edited.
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
