// Warns on the battlefield that lava is coming, or has already reached the player. Drawn by LavaWarning.qml.
#pragma once
#include "platform/Component.h"
#include "platform/FrameLoop.h"
#include "ui/controls/Label.h"

enum class LavaWarningType { None, ActiveWarning, OccupiedByLava };

class UILavaWarningAlert : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, alertLabel)
    Q_PROPERTY(int alertDuration MEMBER alertDuration NOTIFY alertDurationChanged) // seconds until it comes

  public:
    void Init(bool status, LavaWarningType warningType);
    int alertDuration = 0;

  signals:
    void alertDurationChanged();

  protected:
    void OnDisable() override { countdown_.Stop(); }

  private:
    FrameLoop::Ticker countdown_;
};
