// The panel of the hospital: the wounded troops, which of them to heal, and the costs. Also used for the field hospital
// of the alliances' battlefield, which has unlimited beds.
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
    void SetAvAHospital(); // for the field hospital, until the panel closes

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

  private:
    void LoadView();
    std::uint32_t CountWounded() const; // including those in treatment
    void OfferAffordable();
    void SetupHealCost();
    void UpdateHealButtons();
    void OnHealTroops(const json::object &troops, bool isInstant, std::int64_t price = 0);

    bool _isAvAHospital = false;
    FrameLoop::Pending notification_;
    std::optional<int> _goldCost; // none when nothing can be finished for gold
};
