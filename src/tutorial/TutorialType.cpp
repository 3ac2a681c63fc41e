#include "tutorial/TutorialType.h"
#include "core/GameSwitcher.h"

int Game::ChooseSideABTestType = 1;

namespace GameTutorial {

static TutorialABTest chosen = TutorialABTest::Intro;

// One of the sibling games has no intro, whatever the servers choose.
TutorialABTest ABTestType() { return GameSwitcherSettings::IsOrlu() ? TutorialABTest::NoIntro : chosen; }

void SetTutorialType(int onboardingType) {
    const bool isKnown = onboardingType >= 1 && onboardingType <= 6 && onboardingType != 3;
    chosen = isKnown ? static_cast<TutorialABTest>(onboardingType) : TutorialABTest::Intro;
}

} // namespace GameTutorial
