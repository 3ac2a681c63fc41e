// The building that the window around it is about: its picture and level, what it holds, and the way to its next level.
// While that is being built, how far it has come and the one button that helps it along most. Drawn by
// BuildingStatus.qml.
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
    SCENE_REF(Button, _pictureButton) // tells a piece of advice
    SCENE_REF(Label, _buildingLevelText)
    SCENE_REF(Label, _troopCountText)
    SCENE_REF(Label, _prisonTroopCountText)
    SCENE_REF(Button, _buildingInfoButton)
    SCENE_REF(UIDemolishBuildingButton, _demolishButton)
    SCENE_REF(Button, _upgradeButton)
    SCENE_REF(Label, _maxLevelText)
    SCENE_REF(QQuickItem, _speedupUpgradeHolder) // all that is seen only while it is being built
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
    std::uint32_t held_ = 0;   // who lies in the hospital or is kept in the prison camp, as its panel tells …
    std::uint32_t chosen_ = 0; // … and who of them is to be freed
    bool isFieldHospital_ = false;
    std::shared_ptr<UpgradeBuildingTimer> upgradeBuildingTimer; // none while nobody works on it
    FrameLoop::Ticker _timer;
    FrameLoop::Pending _refresh;
};
