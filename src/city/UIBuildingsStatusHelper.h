// The building on the active tile: its picture and level, what it holds, and the way to its next level. Drawn by
// BuildingStatus.qml.
#pragma once
#include "city/City.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class UIBuildingsStatusHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _buildingImage)
    SCENE_REF(Label, _buildingLevelText)
    SCENE_REF(Button, _buildingInfoButton)
    SCENE_REF(Button, _upgradeButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void RefreshView();
    void OnUpgradeButtonClicked();

    std::optional<Building> activeBuilding;
    FrameLoop::Pending _refresh;
};
