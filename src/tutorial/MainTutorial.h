// The tutorial of the main scene, module by module: the same lessons as those of a new city, and then the quests or the
// chapter book, whichever the player has. Nobody is led into it by itself.
#pragma once
#include "tutorial/TutorialHandler.h"

class MainTutorial : public RecordedTutorial {
  public:
    MainTutorial();
    static MainTutorial &Instance();

  protected:
    std::vector<int> ActiveSequence() const override;
    void OnFinish(bool safeMode) override;
};
