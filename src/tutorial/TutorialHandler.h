// Leads the player through modules of steps, in an order that the subclass defines. Completed modules are saved: after
// a restart, the player continues with the first unfinished one and skips its completed steps.
//
// If a step's target disappears, e.g. because its window was closed, or the servers refuse something, the module starts
// again. After some failed tries it is skipped, so that nobody gets stuck.
#pragma once
#include "platform/Routine.h"
#include "state/PlayerSide.h"
#include "tutorial/TutorialStep.h"

class TutorialHandler {
  public:
    explicit TutorialHandler(std::vector<TutorialModule> modules) : tutorialModules(std::move(modules)) {}
    virtual ~TutorialHandler() = default;

    bool TutorialActive = false;

    void PlayTutorial();                // does nothing if completed; a running one restarts at its current module
    void FinishTutorial(bool safeMode); // safeMode: without marking it as completed
    void SkipTutorial();

    virtual bool IsTutorialCompleted() const = 0;
    // The servers' number of the step; by default its position among the steps of all modules, from 1.
    virtual int GetCurrentStepId() const;
    virtual void OnBlockerClick();   // a tap outside the target; reported to the servers
    virtual PlayerSide Side() const; // decides which adviser is shown

  protected:
    virtual int NextModule() const = 0; // the first unfinished one; -1 after the last
    virtual void OnFinish(bool safeMode) = 0;
    virtual void LogStep(bool isStart, bool spawnsMonster); // reports to the servers
    virtual void HandleStepCompleted(int /*step*/) {}       // of the current module
    virtual void SetModuleAsCompleted(int module) = 0;

    std::vector<TutorialModule> tutorialModules;
    int CurrentModuleIndex = 0, CurrentStepIndex = 0;

  private:
    Routine<> IPlay();
    Routine<> IPlayModule();

    routine::Owner routine_;
    int lastBegun_ = -1, lastDone_ = -1; // last steps reported to the servers since PlayTutorial
    Subscription reset_;                 // a session reset ends it
    static inline TutorialHandler *playing_ = nullptr;
};

// Saves the number of its last completed module. The order of the modules may differ after a restart.
class RecordedTutorial : public TutorialHandler {
  public:
    struct Keys { // in the preferences
        const char *step, *module, *finished;
    };
    RecordedTutorial(std::vector<TutorialModule> modules, Keys keys)
        : TutorialHandler(std::move(modules))
        , keys_(keys) {}

    bool IsTutorialCompleted() const override; // this one, or the whole onboarding
    void DeleteTutorialPrefKeys();             // to start anew

  protected:
    virtual std::vector<int> ActiveSequence() const = 0;
    int NextModule() const override;
    void HandleStepCompleted(int step) override;
    void SetModuleAsCompleted(int module) override;
    void MarkAsFinished();

    const Keys keys_;
};

// Reports the player's progress to the servers, without waiting for replies.
namespace TutorialLog {

void Step(int stepId, bool isStart, bool spawnMonster = false); // spawnMonster requests a monster
void Skip(int stepId);
void Blocker(int stepId, int userId);

} // namespace TutorialLog
