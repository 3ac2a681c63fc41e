// The conversion path, for new buyers: each step requires a purchase or some gold, and brings a reward.
#pragma once
#include "store/window/UIStorePackSection.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

class UIConversionPathStoreSection : public UIStorePackSection {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _featuredImage)
    SCENE_REF(Image, _featuredFlag)
    SCENE_REF(Label, _rewardTitle)
    SCENE_REF(Label, _taskDescription)
    SCENE_REF(Label, _taskTitle)
    SCENE_REF(RowRepeater, _rewards)
    SCENE_REF(Button, _rechargeButton)
    SCENE_REF(Button, _claimButton)
    SCENE_REF(Button, _infoButton)

  protected:
    void Awake() override;
    void OnEnable() override;
    void RefreshPacks() override;

  private:
    Routine<> IAnimate();
};
