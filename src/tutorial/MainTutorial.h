// The tutorial of the main scene: the same lessons as for a new city, then the quests or the chapter book, whichever
// the player has. It never starts automatically.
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
