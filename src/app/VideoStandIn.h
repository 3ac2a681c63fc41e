// Stands for the advertising service of a phone in development builds: its "video" runs for three seconds.
#pragma once
#include "platform/Component.h"
#include "ui/controls/ProgressBar.h"

class VideoStandIn : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _film)
    SCENE_REF(ProgressBar, _progress)

  protected:
    void Awake() override;

  private:
    Routine<> IPlay();
};
