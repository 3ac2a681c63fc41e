// Replaces a phone's advertising service in development builds: its "video" runs for three seconds.
#pragma once
#include "platform/Component.h"
#include "platform/Lazy.h"
#include "ui/controls/ProgressBar.h"

class VideoFilm : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ProgressBar, _progress)
};

class VideoStandIn : public Component {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void Awake() override;

  private:
    Routine<> IPlay();
    Lazy<VideoFilm> film_{this, "Client/App/VideoFilm.qml"};
};
