// The player's VIP level and progress to the next one, with a button to get more points. Drawn by VipLevelStrip.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

class UIVipMyLevelHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _vipLevel)
    SCENE_REF(Image, _vipGlow) // gray while VIP is inactive
    SCENE_REF(ProgressBar, _progressBar)
    SCENE_REF(Button, _addPointsButton)

  public:
    void UpdateData();

  protected:
    void Awake() override;
    void OnEnable() override;
};
