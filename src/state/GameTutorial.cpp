#include "state/GameTutorial.h"
#include "core/utils/Constants.h"
#include "platform/Preferences.h"

namespace GameTutorial {

Observable<bool> IsActive{false};
Event<> MonsterAttackStepDone;

bool IsGameTutorialActive() { return Preferences::Plain().GetInt(Constants::NEWCITY_TUTORIAL_FINISHED) != 1; }

void StartGameTutorial() {
    // Its steps are still to come: beginners who waited for their end would never be told anything.
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 1);
    Preferences::Plain().Save();
}

} // namespace GameTutorial
