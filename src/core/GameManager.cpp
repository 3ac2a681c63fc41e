#include "core/GameManager.h"
#include "platform/Preferences.h"

namespace GameManager {

bool isShuttingDown = false, isInitialising = false, isOnboardingActive = false;
bool isKickedActive = false, isConnectionClosed = false;
DateTime currentUserLoggedInTime;
int onboardingCellsSubscriptionNr = 0;

void DeletePrefs() { Preferences::Plain().DeleteAll(); }

} // namespace GameManager
