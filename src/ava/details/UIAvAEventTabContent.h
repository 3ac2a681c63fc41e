// The event's part of its details: when the player could fight, the alliance's fighters, the way to the battlefield and
// what its buildings are worth. Drawn by BattleEventTab.qml.
#pragma once
#include "ava/AvAGameEvent.h"
#include "ava/details/UIAvAUserAvailabilitySelector.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

// What a building brings, or the wounding of enemies. Drawn by BattleBuildingCard.qml.
class UIComponentAvABuildingDetails : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _buildingImage)
    SCENE_REF(Label, _buildingName)
    SCENE_REF(Label, _buildingDetails)

  public:
    void Set(AvABuildingType type, const AvABuilding &building, const AvABuildingRequirement &requirement);
    using Points = std::vector<std::pair<QString, float>>; // "injureTier3" and thousands of points
    void SetInjure(const Points &points);
};

class UIAvAEventTabContent : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIAvAUserAvailabilitySelector, _availabilitySelector)
    SCENE_REF(RowRepeater, _buildings)
    SCENE_REF(Button, _registerButton)
    SCENE_REF(Button, _battleFieldButton)

  public:
    void Refresh(); // at the beginning of each stage, too

    // The way of the player's city to the battlefield or back, in three steps that may stop it.
    void CheckActiveMarches();
    void CheckIncomingMarches();
    void CheckReinforcements();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetBuildings();
    void SetRegisterButton();
    void SetBattlefieldButton();
    void ConfirmLeaving();

    UIComponentAvABuildingDetails::Points injuries_;
};
