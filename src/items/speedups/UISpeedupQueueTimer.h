// The job in the speed-up window, with its progress.
#pragma once
#include "platform/Component.h"
#include "state/QueueTimer.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

class UISpeedupQueueTimer : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ProgressBar, _queueTimerProgressBar)
    SCENE_REF(Image, _queueTimerIcon)
    SCENE_REF(Label, _queueTimerDescriptionLabel)
    SCENE_REF(QQuickItem, _speedUpFx) // shines while the bar jumps ahead

  public:
    void DisplayTimer(const QueueTimer &timer);
    void DisplayName(const QueueTimer &timer);
    void UpdateTimer(const QueueTimer &timer); // moves the bar

  private:
    Routine<> IMoveBar(double from, double to, bool leaps);
};
