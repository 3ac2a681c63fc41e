// Leads the player through modules of steps, in an order of its own. What has been done is remembered, so that after a
// restart the player goes on with the first module that is not done; its steps that are done are passed over.
//
// A step whose target has gone, because the player came away from it, begins its module anew, and so does one in which
// the servers refuse something. What can't be done after some tries is passed over: nobody is kept in a tutorial.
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
    virtual void OnBlockerClick();   // the player taps where nothing is to be tapped; the servers are told
    virtual PlayerSide Side() const; // decides who the adviser is

  protected:
    virtual int NextModule() const = 0; // the first that is not done; -1 behind the last one
    virtual void OnFinish(bool safeMode) = 0;
    virtual void LogStep(bool isStart, bool spawnsMonster); // tells the servers
    virtual void HandleStepCompleted(int /*step*/) {}       // of the current module
    virtual void SetModuleAsCompleted(int module) = 0;

    std::vector<TutorialModule> tutorialModules;
    int CurrentModuleIndex = 0, CurrentStepIndex = 0;

  private:
    Routine<> IPlay();
    Routine<> IPlayModule();

    routine::Owner routine_;
    int lastBegun_ = -1, lastDone_ = -1; // steps that the servers were told of since PlayTutorial
    Subscription reset_;                 // of the session
    static inline TutorialHandler *playing_ = nullptr;
};

// Remembers its last module by number. The order of modules may be another one after a restart.
class RecordedTutorial : public TutorialHandler {
  public:
    struct Keys { // in the preferences
        const char *step, *module, *finished;
    };
    RecordedTutorial(std::vector<TutorialModule> modules, Keys keys)
        : TutorialHandler(std::move(modules))
        , keys_(keys) {}

    bool IsTutorialCompleted() const override; // this one, or all of them
    void DeleteTutorialPrefKeys();             // begins it anew

  protected:
    virtual std::vector<int> ActiveSequence() const = 0;
    int NextModule() const override;
    void HandleStepCompleted(int step) override;
    void SetModuleAsCompleted(int module) override;
    void MarkAsFinished();

    const Keys keys_;
};

// What the servers learn of the player's way. Nobody waits for the replies.
namespace TutorialLog {

void Step(int stepId, bool isStart, bool spawnMonster = false); // a monster is asked for once
void Skip(int stepId);
void Blocker(int stepId, int userId);

} // namespace TutorialLog
