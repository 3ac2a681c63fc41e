#include "core/GameManager.h"
#include "platform/Preferences.h"

namespace GameManager {

bool isShuttingDown = false, isInitialising = false, isOnboardingActive = false;
bool isMailOpen = false, shouldShowRateMyApp = false, playerHasGrowthFundPack = false,
     playerHasMonsterGrowthFundPack = false, isStoreLoaded = false, hasSeenPiggyWindow = false,
     isOnboardingTrainAvailable = false, isOnboardingResearchAvailable = false, shouldShowRateMyAppGift = true;
bool isResearchInProgress = false, isDailyQuestInProgress = false, isAllianceQuestInProgress = false,
     isVipQuestInProgress = false, isTrainingTroopsInProgress = false, isHealingTroopsInProgress = false,
     isAvAHealingTroopsInProgress = false, isLiberatingTroopsInProgress = false;
bool isEquipmentUpgradeInProgress = false, IsSupplyUpgradeInProgress = false, isTrainingTroopsInProgressFlag = false;
bool hospitalHasQueue = false, barracksHasQueue = false, collegeHasQueue = false;
bool onHelpRequest = false;
bool isKickedActive = false, isConnectionClosed = false, isGuideActive = false;
DateTime dateForDailyQuestsRefresh, dateForAllianceQuestsRefresh, dateForVipQuestsRefresh, eventFinishDate;
DateTime currentUserLoggedInTime;
int activeTileId = -1;
int onboardingCellsSubscriptionNr = 0;
std::vector<int> currentlyBuildingTileId;

static const char snowKey[] = "isSnowFXOn";

bool IsSnowFXOn() {
    if (!Preferences::Plain().Has(snowKey)) SetSnowFXOn(true);
    return ConvertJson::ToBoolean(Preferences::Plain().GetText(snowKey));
}

void SetSnowFXOn(bool on) {
    Preferences::Plain().Set(snowKey, on ? "True" : "False");
    Preferences::Plain().Save();
}

void DeletePrefs() { Preferences::Plain().DeleteAll(); }

} // namespace GameManager
