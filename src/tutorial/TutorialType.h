// The variant of the tutorial that the servers have chosen for this player.
#pragma once
#include <cstdint>

enum class TutorialABTest : std::int32_t { AnimatedHand = 1, StaticHand = 2, NoIntro = 4, Intro = 5, NewTutorial = 6 };

namespace GameTutorial {
TutorialABTest ABTestType();
void SetTutorialType(int onboardingType); // an unknown number selects Intro
} // namespace GameTutorial

namespace Game {
extern int ChooseSideABTestType; // the variant of the choice of a side
} // namespace Game
