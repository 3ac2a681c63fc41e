// What the next level of a building or research costs, takes and brings, and the buttons that begin it:
//
//     ScreenManager::Instance()->OpenScreen<UIWindowUpgradeRequirements>(
//         "Upgrade Requirements", [](auto &window) { window.ShowResearchRequirements(type); });
#pragma once
#include "city/construction/UIUpgradeRequirementsHelper.h"
#include "city/construction/UIUpgradeRequirementsStatusHelper.h"
#include "city/construction/UIUpgradeStatsHelper.h"
#include "city/scene/UIBuildingScene.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

class UIWindowUpgradeRequirements : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _windowTitleLabel)
    SCENE_REF(UIBuildingScene, _scene)
    SCENE_REF(Image, _typeImage) // of a research
    SCENE_REF(QQuickFlickable, _scroll)
    SCENE_REF(UIUpgradeRequirementsHelper, _uiUpgradeRequirementsHelper)
    SCENE_REF(UIUpgradeStatsHelper, _uiUpgradeStatsHelper)
    SCENE_REF(UIUpgradeRewardsHelper, _uiUpgradeRewardsHelper)
    SCENE_REF(UIUpgradeRequirementsStatusHelper, _uiUpgradeRequirementsStatusHelper)

  public:
    // Of the building on the active tile; below level 1 that of a new one, as chosen in the build menu.
    void ShowConstructionRequirements(int buildingLevel);
    void ShowResearchRequirements(int researchType);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void LoadData();

    int _newBuilding = 0, _researchType = 0; // 0 for the next level of what stands there
    FrameLoop::Pending _refresh;
};
