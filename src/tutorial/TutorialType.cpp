#include "tutorial/TutorialType.h"
#include "core/GameSwitcher.h"

namespace GameTutorial {

TutorialABTest ABTestType = TutorialABTest::Intro;

void SetTutorialType(int onboardingType) {
    const bool isKnown = onboardingType >= 1 && onboardingType <= 6 && onboardingType != 3;
    ABTestType = GameSwitcherSettings::IsOrlu() ? TutorialABTest::NoIntro
                 : isKnown                      ? static_cast<TutorialABTest>(onboardingType)
                                                : TutorialABTest::Intro;
}

} // namespace GameTutorial
