#include "tutorial/TutorialHandler.h"
#include "map/PlayerMap.h"
#include "state/Game.h"
#include "state/User.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialRequests.h"

// ---- What the servers learn

static Routine<> ISend(Routine<Response> request) { co_await request; }

// Whatever form of the tutorial the player was given, its steps are counted as the new one's.
void TutorialLog::Step(int stepId, bool isStart, bool spawnMonster) {
    StartRoutine(ISend(RequestManager::LogOnboardingStepNewTutorial(
        stepId, TutorialABTest::NewTutorial, isStart ? "start" : "stop", spawnMonster && !Game::HasMonsterSpawned())));
}

void TutorialLog::Skip(int stepId) {
    StartRoutine(ISend(RequestManager::LogOnboardingStep(stepId, TutorialABTest::NewTutorial, true, {}, false)));
}

void TutorialLog::Blocker(int stepId) {
    if (Game::m_User)
        StartRoutine(
            ISend(RequestManager::LogOnboardingBlocker(Game::m_User->Id, stepId, TutorialABTest::NewTutorial)));
}

// ---- The way

void TutorialHandler::PlayTutorial() {
    if (IsTutorialCompleted()) return;
    if (TutorialActive) FinishTutorial(true);
    TutorialActive = true;
    OnStart();
    routine_.Start(IPlay());
}

void TutorialHandler::FinishTutorial(bool safeMode) {
    routine_.StopAll();
    TutorialActive = false;
    if (auto *manager = TutorialManager::Instance()) manager->Hide();
    OnFinish(safeMode);
}

void TutorialHandler::SkipTutorial() {
    if (IsTutorialCompleted()) return;
    TutorialLog::Skip(GetCurrentStepId());
    FinishTutorial(false);
}

int TutorialHandler::GetCurrentStepId() const {
    int before = 0;
    for (int i = 0; i < CurrentModuleIndex; ++i)
        before += static_cast<int>(tutorialModules[static_cast<std::size_t>(i)].steps.size());
    return before + CurrentStepIndex + 1;
}

Routine<> TutorialHandler::IPlay() {
    for (int module = NextModule(); module >= 0; module = NextModule()) {
        CurrentModuleIndex = module;
        co_await IPlayModule();
        SetModuleAsCompleted(module);
    }
    // Ends this routine, too.
    finish_ = FrameLoop::OnNextFrame([this] { FinishTutorial(false); });
}

Routine<> TutorialHandler::IPlayModule() {
    const TutorialModule &module = tutorialModules[static_cast<std::size_t>(CurrentModuleIndex)];
    if (module.isDone && module.isDone()) co_return;
    for (CurrentStepIndex = 0; CurrentStepIndex < std::ssize(module.steps);) {
        const TutorialStep &step = module.steps[static_cast<std::size_t>(CurrentStepIndex)];
        TutorialLog::Step(GetCurrentStepId(), true, step.spawnsMonster);
        const bool isDone = (step.isDone && step.isDone()) || co_await TutorialManager::IShow(step, GetCurrentStepId());
        if (!isDone) { // what the adviser only told is not told again
            CurrentStepIndex =
                static_cast<int>(std::ranges::find_if(module.steps, &TutorialStep::isDone) - module.steps.begin());
            continue;
        }
        TutorialLog::Step(GetCurrentStepId(), false);
        HandleStepCompleted(CurrentStepIndex++);
    }
}
