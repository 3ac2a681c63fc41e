// The tutorial of a new city: from the first farm to the chapter book. Other subsystems check in state/GameTutorial.h
// whether it is still to be done.
#pragma once
#include "state/GameTutorial.h"
#include "tutorial/TutorialLessons.h"

namespace GameTutorial {

// Call at the end of loading and after the choice of a side. Players who are already further than that skip it.
void StartGameTutorial();
void FinishGameTutorial();
void ForgetProgress(); // for another player on this device

} // namespace GameTutorial
