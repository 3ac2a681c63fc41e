// Cost, duration and benefits of the next level of a building or research, and the buttons that start it:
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
    SCENE_REF(Image, _typeImage) // the icon of a research
    SCENE_REF(QQuickFlickable, _scroll)
    SCENE_REF(UIUpgradeRequirementsHelper, _uiUpgradeRequirementsHelper)
    SCENE_REF(UIUpgradeStatsHelper, _uiUpgradeStatsHelper)
    SCENE_REF(UIUpgradeRewardsHelper, _uiUpgradeRewardsHelper)
    SCENE_REF(UIUpgradeRequirementsStatusHelper, _uiUpgradeRequirementsStatusHelper)

  public:
    void ShowConstructionRequirements(int tile, int newBuilding = 0); // of the building there, or of a new one
    void ShowResearchRequirements(int researchType);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void LoadData();

    int tile_ = -1, newBuilding_ = 0, _researchType = 0;
    FrameLoop::Pending refresh_;
};
