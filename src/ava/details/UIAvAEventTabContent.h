// The event tab of the details: the player's availability, buttons to the alliance's fighters and to the battlefield,
// and the benefits of its buildings. Drawn by BattleEventTab.qml.
#pragma once
#include "ava/AvAGameEvent.h"
#include "ava/details/UIAvAUserAvailabilitySelector.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

// The benefits of a building, or the points for injuring enemies. Drawn by BattleBuildingCard.qml.
class UIComponentAvABuildingDetails : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _buildingImage)
    SCENE_REF(Label, _buildingName)
    SCENE_REF(Label, _buildingDetails)

  public:
    void Set(AvABuildingType type, const AvABuilding &building, const AvABuildingRequirement &requirement);
    using Points = std::vector<std::pair<QString, float>>; // "injureTier3" and points in thousands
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
    int battleId = 0; // of the event; the current battle if it is 0 or gone
    void Refresh();

    // Checks before the city moves to the battlefield or back. Each stops the move or calls the next.
    void CheckActiveMarches();
    void CheckIncomingMarches();
    void CheckReinforcements();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetBuildings(const AvAGameEvent &battle);
    void SetRegisterButton(const AvAGameEvent &battle);
    void SetBattlefieldButton(const AvAGameEvent &battle);
    void ConfirmLeaving();

    UIComponentAvABuildingDetails::Points injuries_;
};
