// The panel of the embassy: the allies who help to defend the player's city.
#pragma once
#include "marches/garrison/UIReinforcementsStatusHelper.h"

class UIWindowGarrison : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIReinforcementsStatusHelper, _reinforcementsStatusHelper)
    SCENE_REF(Button, _joinButton) // for players without an alliance

  protected:
    void OnEnable() override;
};
