#include "core/GameManager.h"
#include "account/AccountRequests.h"
#include "core/GameController.h"
#include "core/utils/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "messaging/UnreadMail.h"
#include "platform/Preferences.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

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

void ShowComingSoonNotification() {
    UINotification::Show(ScriptLocalization::FeatureUnavailable(), ScriptLocalization::ComingSoon(), "advisor_circle");
}

static Routine<> IShowGeneralModal(QString title, QString description) {
    co_await NextFrame();
    UIWindowGeneralPopup::ShowGeneral({}, {}, title, description);
}

void ShowGeneralModal(const QString &title, const QString &description) {
    StartRoutine(IShowGeneralModal(title, description));
}

static Routine<> IShowLimitResourcesConfirmationPopup(std::function<void()> teleport) {
    namespace Texts = ScriptLocalization;
    co_await EndOfFrame();
    co_await Seconds(0.1);
    const QString amount = Utils::FormatNumber(Game::m_LimitJumpersResources);
    const QString text = Texts::BeginnerTeleportResourcesErrorText1Bold().replace("{AMOUNT}", amount) + "\n\n"
                         + Texts::BeginnerTeleportResourcesErrorText2Bold();
    UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
        std::move(teleport), [] {}, Texts::BeginnerTeleportResourcesErrorTitle(), text,
        Texts::BeginnerTeleportResourcesErrorButtonContinue(), Texts::Cancel());
}

void ShowLimitResourcesConfirmationPopup(std::function<void()> teleport) {
    StartRoutine(IShowLimitResourcesConfirmationPopup(std::move(teleport)));
}

} // namespace GameManager
