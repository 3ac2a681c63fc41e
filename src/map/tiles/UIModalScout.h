// Asks for confirmation before scouts set out, and shows their cost and travel time.
#pragma once
#include "map/TileScreen.h"
#include "ui/controls/Button.h"
#include "ui/widgets/UIComponentModalInfo.h"

class UIModalScout : public TileScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _coordinates)
    SCENE_REF(UIComponentModalInfo, _scoutCost)
    SCENE_REF(UIComponentModalInfo, _scoutDuration)
    SCENE_REF(QQuickItem, _modalAlert)
    SCENE_REF(Button, _cancel)
    SCENE_REF(Button, _scout)

  protected:
    void Awake() override;
    void OnShow() override;
    void OnTileChanged() override;

  private:
    void Set();
};
