// Tears down the building on the active tile, once the player has confirmed it. Drawn by DemolishButton.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"

class UIDemolishBuildingButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)

  protected:
    void Awake() override;
};
