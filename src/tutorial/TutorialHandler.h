// Leads the player through modules of steps, in an order of its own. What has been done is remembered, so that after a
// restart the player goes on with the first module that is not done; its steps that are done are passed over.
//
// A step whose target has gone, because the player came away from it, begins its module anew.
#pragma once
#include "platform/Routine.h"
#include "state/PlayerSide.h"
#include "tutorial/TutorialStep.h"

class TutorialHandler {
  public:
    explicit TutorialHandler(std::vector<TutorialModule> modules) : tutorialModules(std::move(modules)) {}
    virtual ~TutorialHandler() = default;

    bool TutorialActive = false;

    void PlayTutorial();                // nothing once it is completed; one that runs begins again where it was
    void FinishTutorial(bool safeMode); // safe: without the mark that it is completed
    void SkipTutorial();

    virtual bool IsTutorialCompleted() const = 0;
    // As the servers count the steps. By itself each has its place among those of all modules, from 1.
    virtual int GetCurrentStepId() const;

  protected:
    virtual int NextModule() const = 0; // the first that is not done; -1 behind the last one
    virtual void OnStart() {}
    virtual void OnFinish(bool safeMode) = 0;
    virtual void HandleStepCompleted(int /*step*/) {} // of the current module
    virtual void SetModuleAsCompleted(int module) = 0;

    std::vector<TutorialModule> tutorialModules;
    int CurrentModuleIndex = 0, CurrentStepIndex = 0;

  private:
    Routine<> IPlay();
    Routine<> IPlayModule();

    routine::Owner routine_;
    FrameLoop::Pending finish_;
};

// What the servers learn of the player's way. Nobody waits for the replies.
namespace TutorialLog {

void Step(int stepId, bool isStart, bool spawnMonster = false); // a monster is asked for once
void Skip(int stepId);
void Blocker(int stepId); // the player taps where nothing is to be tapped

} // namespace TutorialLog
