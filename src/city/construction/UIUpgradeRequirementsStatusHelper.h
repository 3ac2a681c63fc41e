// The buttons that begin a construction, an upgrade or a research, or finish it at once, with its time and its price.
#pragma once
#include "city/construction/Requirements.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class UIUpgradeRequirementsStatusHelper : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Label, _realTimeLabel)
    SCENE_REF(Button, _instantActionButton)
    SCENE_REF(Label, _instantActionCostLabel)
    SCENE_REF(Button, _freeActionButton)
    SCENE_REF(Button, _speedUpButton)
    SCENE_REF(Label, _originalTimeLabel)
    SCENE_REF(Label, _maxLevelText)

  public:
    void Setup(Requirements::RequirementType kind, int type, int level, int tile);
    // Without them the buttons only lead to what is missing.
    void SetRequirementsMet(bool areMet);

    Event<> onMissingAsked;

  protected:
    void Awake() override;

  private:
    void SetButtonsStatus();
    void SetAction(Button *button, void (UIUpgradeRequirementsStatusHelper::*action)(Button *));
    void StartBuild(Button *button);
    void StartInstantBuild(Button *button);
    void StartResearch(Button *button);
    void StartInstantResearch(Button *button);
    void WarnOfTeleports(std::function<void()> build); // which a castle of level 6 takes away

    Requirements::RequirementType _requirementType = Requirements::None;
    int _selectedType = 0, _selectedTypeLevel = 0, _tile = -1;
    int _realTime = 0;            // seconds, with the player's bonuses
    std::optional<int> _goldCost; // of finishing at once
    bool _areRequirementsMet = false;
};
