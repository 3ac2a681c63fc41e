// A building as it is painted, on a clearing outside the walls of the player's side.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Image.h"

class UIBuildingScene : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _land)

  protected:
    void OnEnable() override;
};
