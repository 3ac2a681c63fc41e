#include "tutorial/intro/IntroTutorial.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "tutorial/intro/GameIntroManager.h"

namespace {

GameIntroManager &Scene() { return *GameIntroManager::Instance(); }

// The camera has come to the castle.
bool IsInSight() { return Scene().HasArrived(); }

QString MarchText() {
    return ScriptLocalization::OnboardingIntroMarch().replace("{NAME}", Scene()._castleOwner->text());
}
TutorialTarget Castle() { return {Scene()._castleTile}; }
bool IsCastleOpen() { return Scene().tileDetails->isVisible(); }

TutorialTarget AttackButton() { return {Scene().tileDetails->attackButton}; }
bool IsUnderAttack() { return Scene().IsUnderAttack(); }

bool HasFallen() { return Scene().CastleHealth() <= 0; }
bool IsOver() { return Scene().IsOver(); }

} // namespace

IntroTutorial::IntroTutorial()
    : RecordedTutorial(
        {{.steps = {{.text = MarchText, .isDone = IsInSight},
                    {.text = ScriptLocalization::OnboardingIntroCastle, .target = Castle, .isDone = IsCastleOpen}}},
         {.steps =
              {{.text = ScriptLocalization::OnboardingIntroAttack, .target = AttackButton, .isDone = IsUnderAttack}}},
         {.steps = {{.isDone = HasFallen}, {.isDone = IsOver}}}},
        {"tutorial_intro_completedStep", "tutorial_intro_completedModule", "finished_tutorial_intro"}) {}

PlayerSide IntroTutorial::Side() const { return GameManager::IntroPlayerSide; }

void IntroTutorial::OnBlockerClick() {
    if (!Scene().Hurry()) TutorialLog::Blocker(GetCurrentStepId(), GameManager::IntroUserId);
}

void IntroTutorial::OnFinish(bool safeMode) {
    if (!safeMode) {
        MarkAsFinished();
        Scene().ShowMainScene();
    }
    RequestManager::LogMetric("tutorialAnimation", {{"state", "finish"}});
}
