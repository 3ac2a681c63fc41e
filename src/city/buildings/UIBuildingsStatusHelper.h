// The upper part of a building's window: its picture, level and troops, and the upgrade button; during an upgrade, its
// progress and a button for the best way to shorten it. Drawn by BuildingStatus.qml.
#pragma once
#include "city/construction/UIDemolishBuildingButton.h"
#include "city/scene/UIBuildingScene.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

class UIBuildingsStatusHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIBuildingScene, _scene)
    SCENE_REF(Button, _pictureButton) // shows a tip about the building
    SCENE_REF(Label, _buildingLevelText)
    SCENE_REF(Label, _troopCountText)
    SCENE_REF(Label, _prisonTroopCountText)
    SCENE_REF(Button, _buildingInfoButton)
    SCENE_REF(UIDemolishBuildingButton, _demolishButton)
    SCENE_REF(Button, _upgradeButton)
    SCENE_REF(Label, _maxLevelText)
    SCENE_REF(QQuickItem, _speedupUpgradeHolder) // all that is visible only during an upgrade
    SCENE_REF(Label, _speedupSliderDescription)
    SCENE_REF(ProgressBar, _speedupSlider)
    SCENE_REF(Button, _speedupButton)

  public:
    void RefreshView();

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    void UpdateSlider();
    void SetTroopCount();
    void OnUpgradeButtonClicked();

    Building activeBuilding;
    std::uint32_t held_ = 0;   // troops in the hospital or prison camp, as reported by its panel
    std::uint32_t chosen_ = 0; // prisoners selected to be freed
    bool isFieldHospital_ = false;
    std::shared_ptr<UpgradeBuildingTimer> upgradeBuildingTimer; // null without an upgrade
    FrameLoop::Ticker timer_;
    FrameLoop::Pending refresh_;
};
