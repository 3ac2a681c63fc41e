// The running job in a building or quest window: its progress, and a button that asks the alliance for help or opens
// the speed-ups. Visible only while the job runs. Drawn by TimerProgress.qml.
#pragma once
#include "platform/Component.h"
#include "state/QueueTimer.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

class UIComponentTimerProgress : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Label, _sliderDescription)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Image, _icon)

  public:
    void Set(std::shared_ptr<QueueTimer> timer); // null hides it
    void RefreshView();

  protected:
    void Awake() override;
    void OnEnable() override { RefreshView(); }
    void OnDisable() override { tick_.Stop(); }

  private:
    void UpdateSlider();

    std::shared_ptr<QueueTimer> _timer;
    FrameLoop::Ticker tick_;
};
