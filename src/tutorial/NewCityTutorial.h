// The tutorial of a new city: from the first farm to the chapter book. state/GameTutorial.h tells everybody else
// whether it is still to be done.
#pragma once
#include "state/GameTutorial.h"
#include "tutorial/TutorialLessons.h"

namespace GameTutorial {

// For the end of loading, and for players who have just chosen their side. Those who are past it never see it.
void StartGameTutorial();
void FinishGameTutorial();
void ForgetProgress(); // the next player on this device has another city

} // namespace GameTutorial
