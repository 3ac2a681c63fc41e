#include "tutorial/TutorialRequests.h"

namespace RequestManager {

static constexpr const char *onboarding = "city.trackingHandler.onboarding";

Routine<Response> LogOnboardingStep(int onboardingStep, TutorialABTest abTestType, bool skip, const QString &state,
                                    bool spawnMonster) {
    json::object body{{"onboardingType", ToWire(abTestType)}, {"onboardingStep", onboardingStep}};
    if (skip)
        body["skip"] = "True";
    else
        body["state"] = ToWire(state);
    if (spawnMonster) body["spawnMonster"] = true;
    return Request(onboarding, std::move(body));
}

Routine<Response> LogOnboardingStepNewTutorial(int onboardingStep, TutorialABTest abTestType, const QString &state,
                                               bool spawnMonster) {
    return LogOnboardingStep(onboardingStep, abTestType, false, state, spawnMonster);
}

Routine<Response> LogOnboardingBlocker(int userId, int onboardingStep, TutorialABTest abTestType) {
    return Request(onboarding, {{"onboardingType", ToWire(abTestType)},
                                {"onboardingStep", onboardingStep},
                                {"userId", userId},
                                {"blocker", "blocker"}});
}

} // namespace RequestManager
