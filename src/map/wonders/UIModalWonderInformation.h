// Explains how to win and hold the main wonder or the super wonder, and what it brings.
#pragma once
#include "map/TileScreen.h"
#include "ui/controls/Label.h"

class UIModalWonderInformation : public TileScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _info)
    SCENE_REF(Label, _title1)
    SCENE_REF(Label, _paragraph1)
    SCENE_REF(Label, _title2)
    SCENE_REF(Label, _paragraph2)
    SCENE_REF(Label, _note)

  protected:
    void OnShow() override;
};
