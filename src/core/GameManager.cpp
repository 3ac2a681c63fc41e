#include "core/GameManager.h"
#include "account/AccountRequests.h"
#include "core/GameController.h"
#include "messaging/UnreadMail.h"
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
bool isKickedActive = false, isConnectionClosed = false, isGuideActive = false;
DateTime dateForDailyQuestsRefresh, dateForAllianceQuestsRefresh, dateForVipQuestsRefresh, eventFinishDate;
DateTime currentUserLoggedInTime;
int activeTileId = -1;
bool inCityView = true;
int onboardingCellsSubscriptionNr = 0;
std::vector<int> currentlyBuildingTileId;

GameController *Instance() { return GameController::Instance(); }

static const char snowKey[] = "isSnowFXOn";

bool IsSnowFXOn() {
    if (!Preferences::Plain().Has(snowKey)) SetSnowFXOn(true);
    return ConvertJson::ToBoolean(Preferences::Plain().GetText(snowKey));
}

void SetSnowFXOn(bool on) {
    Preferences::Plain().Set(snowKey, on ? "True" : "False");
    Preferences::Plain().Save();
}

void UpdateUnreadMessagesDelegates() {
    UpdateUnreadMessages(Game::m_UnreadConversations + Game::m_UnreadReports + Game::m_UnreadSystemMessages);
}

void DeletePrefs() { Preferences::Plain().DeleteAll(); }

static Routine<> IGetFrequentlyAskedQuestions() {
    const Response response = co_await RequestManager::GetFrequentlyAskedQuestions();
    const Node questions = response.Message()["faq"];
    if (response.Code() != Response::FAIL && questions) UpdateFrequentlyAskedQuestions(questions);
}

void GetFrequentlyAskedQuestions() { Instance()->StartRoutine(IGetFrequentlyAskedQuestions()); }

} // namespace GameManager
