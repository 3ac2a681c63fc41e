// The buttons that start a construction, an upgrade or a research, or finish it instantly, with duration and price.
#pragma once
#include "city/construction/Requirements.h"
#include "platform/Component.h"
#include "state/QueueTimer.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/notices/Premise.h"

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
    // If they are not met, the buttons are dimmed and only raise onMissingAsked.
    void SetRequirementsMet(bool areMet);

    Event<> onMissingAsked;

  protected:
    void Awake() override;

  private:
    std::shared_ptr<QueueTimer> RunningJob() const; // the research of this level, or the construction on the tile
    void SetButtonsStatus();
    void SetAction(Button *button, void (UIUpgradeRequirementsStatusHelper::*action)(Button *));
    void StartBuild(Button *button);
    void StartInstantBuild(Button *button);
    void StartResearch(Button *button);
    void StartInstantResearch(Button *button);
    Premise IsNextLevel() const; // the selected level hasn't been begun or reached meanwhile
    // Asks first if the castle reaches the level that removes the teleports for beginners.
    void WarnOfTeleports(std::function<void()> build, const Premise &premise);

    Requirements::RequirementType _requirementType = Requirements::None;
    int _selectedType = 0, _selectedTypeLevel = 0, tile_ = -1;
    std::optional<int> _goldCost; // of finishing instantly
    bool areRequirementsMet_ = false;
};
