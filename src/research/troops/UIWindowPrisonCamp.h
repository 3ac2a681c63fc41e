// The panel of the prison camp: the player's captured troops, which of them to free, and the passes that it costs.
#pragma once
#include "items/speedups/UIComponentTimerProgress.h"
#include "research/troops/UITroopChooser.h"

class UIWindowPrisonCamp : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentTimerProgress, _timerProgress)
    SCENE_REF(UITroopChooser, _troops)
    SCENE_REF(Label, _liberateTimeText)
    SCENE_REF(Label, _liberateItemsCount) // how many passes of each kind the player has
    SCENE_REF(Label, _instantLiberateItemsCount)
    SCENE_REF(Button, _liberateButton)
    SCENE_REF(Label, _liberateButtonText)
    SCENE_REF(Button, _instantLiberateButton)
    SCENE_REF(Label, _instantLiberateButtonText)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void LoadView();
    void CalculateLiberateItemCost();
    void Liberate(bool isInstant);

    int passesNeeded_ = 0;
    FrameLoop::Pending notification_;
};
