// Requests that report the player's progress in the tutorial.
#pragma once
#include "net/RequestManager.h"
#include "tutorial/TutorialType.h"

namespace RequestManager {

// The state is "start" or "stop"; a skipped step has none.
Routine<Response> LogOnboardingStep(int onboardingStep, TutorialABTest abTestType, bool skip, const QString &state,
                                    bool spawnMonster);
Routine<Response> LogOnboardingStepNewTutorial(int onboardingStep, TutorialABTest abTestType, const QString &state,
                                               bool spawnMonster);
Routine<Response> LogOnboardingBlocker(int userId, int onboardingStep, TutorialABTest abTestType);

} // namespace RequestManager
