// Leads a new player through the intro: to the castle, to the order to attack, and to the end of the battle.
#pragma once
#include "tutorial/TutorialHandler.h"

class IntroTutorial : public RecordedTutorial {
  public:
    IntroTutorial();

    int GetCurrentStepId() const override { return RecordedTutorial::GetCurrentStepId() + 100; } // unique among steps
    PlayerSide Side() const override;
    void OnBlockerClick() override;

  protected:
    std::vector<int> ActiveSequence() const override { return {0, 1, 2}; }
    void OnFinish(bool safeMode) override;
};
