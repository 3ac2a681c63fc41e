// The panels of bare land (also with a landmark) and of the forest around a wonder. The player's city can move there.
#pragma once
#include "map/tiles/TilePanel.h"

class UIModalTerrain : public TilePanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _landmarkBonus)
    SCENE_REF(Button, _teleport)
    SCENE_REF(Label, _avaTeleportsCountLabel)

  protected:
    void OnEnable() override;
    void Show(const WorldTile &tile) override;
};

class UIModalWarZone : public TilePanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _warning)
    SCENE_REF(QQuickItem, _marchSpeedInfo)
    SCENE_REF(Button, _teleport)

  protected:
    void OnEnable() override;
    void Show(const WorldTile &tile) override;

  private:
    Routine<> IWarn();
    routine::Owner pulse_;
};
