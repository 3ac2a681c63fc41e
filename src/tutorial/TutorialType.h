// Which form of the tutorial this player gets, as the servers decide.
#pragma once
#include <cstdint>

enum class TutorialABTest : std::int32_t { AnimatedHand = 1, StaticHand = 2, NoIntro = 4, Intro = 5, NewTutorial = 6 };

namespace GameTutorial {
TutorialABTest ABTestType();
void SetTutorialType(int onboardingType); // an unknown number means the one with the intro
} // namespace GameTutorial

namespace Game {
extern int ChooseSideABTestType; // the same for the choice of a side
} // namespace Game
