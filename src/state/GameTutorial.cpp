#include "state/GameTutorial.h"
#include "core/utils/Constants.h"
#include "platform/Preferences.h"

namespace GameTutorial {

Observable<bool> IsActive{false};

bool IsGameTutorialActive() { return Preferences::Plain().GetInt(Constants::NEWCITY_TUTORIAL_FINISHED) != 1; }

} // namespace GameTutorial
