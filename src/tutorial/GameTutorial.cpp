#include "tutorial/GameTutorial.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "core/utils/Constants.h"
#include "map/PlayerMap.h"
#include "platform/Preferences.h"

namespace GameTutorial {

Observable<bool> IsActive{false};

bool IsGameTutorialActive() { return Preferences::Plain().GetInt(Constants::NEWCITY_TUTORIAL_FINISHED) != 1; }

void StartGameTutorial() {
    using namespace BuildingsTypes;
    if (Game::GetBuildingLevel(CASTLE) < 2) return;
    if (!Game::HasMonsterSpawned() && !(Game::HasBuildingBuilt(FARM) && Game::HasBuildingBuilt(BARRACKS))) return;
    Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 1);
    Preferences::Plain().Save();
}

} // namespace GameTutorial
