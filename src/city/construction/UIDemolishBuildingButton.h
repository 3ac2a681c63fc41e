// Demolishes a building once the player has confirmed it. Drawn by DemolishButton.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"

class UIDemolishBuildingButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)

  public:
    void Set(int tile); // hidden if the building there can't be demolished

  protected:
    void Awake() override;

  private:
    int tile_ = -1;
};
