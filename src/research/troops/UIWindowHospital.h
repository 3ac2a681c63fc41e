// The panel of the hospital: the wounded, whom of them to heal, and what that takes. It serves the field hospital of
// the alliances' battlefield too, which has beds for everybody.
#pragma once
#include "items/speedups/UIComponentTimerProgress.h"
#include "research/troops/ResourceNeeds.h"
#include "research/troops/UITroopChooser.h"

class UIWindowHospital : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentTimerProgress, _timerProgress)
    SCENE_REF(UITroopChooser, _troops)
    SCENE_REF(ResourceNeeds, _resources)
    SCENE_REF(Button, _healButton)
    SCENE_REF(Label, _healButtonTimeLabel)
    SCENE_REF(Button, _instantHealButton)
    SCENE_REF(Label, _instantHealCostLabel)

  public:
    void SetAvAHospital(); // until it closes

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    void LoadView();
    std::uint32_t CountWounded() const; // those in treatment, too
    void SetupHealCost();
    void UpdateHealButtons();
    void OnHealTroops(bool isInstant);

    bool _isAvAHospital = false;
    FrameLoop::Pending tell_;
    int _healTime = 0;
    std::optional<int> _goldCost; // none when nothing can be finished for gold
};
