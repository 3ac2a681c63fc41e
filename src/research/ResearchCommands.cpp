#include "research/ResearchCommands.h"
#include "bonuses/Bonuses.h"
#include "city/construction/Requirements.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchEvents.h"
#include "research/ResearchRequests.h"
#include "research/ResearchTypes.h"
#include "research/Troop.h"
#include "research/TroopCounts.h"
#include "store/Spending.h"
#include "ui/celebration/UITriumph.h"
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace GameManager {

namespace {

Routine<> IStartResearch(int type, int level, QPointer<Button> button) {
    const Waiting waiting(button);
    const OpenScreens own;
    const Response response = co_await RequestManager::Research(type, level);
    if (!response.IsOk()) co_return ShowFailure(response);
    if (own.AreLast() && button) BaseScreen::CloseAround(*button); // back to the university
    UpdateResearchTree();
}

Routine<> IStartInstantResearch(int type, int level, int goldCost, QPointer<Button> button) {
    const Waiting waiting(button);
    const OpenScreens own;
    const ResearchRequirementsData &levels = Game::m_Requirements.ResearchRequirementsData;
    const int seconds = Game::m_Bonuses.GetNewResearchRealTime(levels.GetTimeNeeded(type, level));
    const Response response =
        co_await ForGold(goldCost, RequestManager::InstantResearch(type, level, seconds, goldCost));
    if (!response.IsOk()) co_return ShowFailure(response);
    if (own.AreLast() && button && !levels.HasResearchOfLevel(type, level + 1))
        BaseScreen::CloseAround(*button); // otherwise the player can start the next level at once
    UpdateResearchTree();
    CelebrateResearch(type, level);
}

} // namespace

void StartResearch(int researchType, int level, Button *button) {
    StartRoutine(IStartResearch(researchType, level, button));
}

void StartInstantResearch(int researchType, int level, int goldCost, Button *button) {
    StartRoutine(IStartInstantResearch(researchType, level, goldCost, button));
}

bool CelebrateNewTroops(int researchType) {
    constexpr std::uint32_t greatTier = 3; // the troops below it come within days
    const auto troop = std::ranges::find_if(troops, [researchType](const Troop &one) {
        return Troop::GetResearchTypeForTier(one.Tier, one.Type) == researchType;
    });
    if (troop == troops.end() || troop->Tier < greatTier) return false;
    UITriumph::Show({troop->Name(), ScriptLocalization::NewTroopsUnlocked(), troop->Sprite()});
    return true;
}

void CelebrateResearch(int researchType, int level, const QString &text) {
    if (CelebrateNewTroops(researchType)) return;
    const ResearchRequirementsData &levels = Game::m_Requirements.ResearchRequirementsData;
    const bool isFeat = levels.GetBenefits(researchType, level) > 0; // such as one more army on the map
    const QString name = Localization::WithLevel(ResearchTypes::names(researchType), level),
                  words = isFeat           ? name + '\n' + ResearchTypes::details(researchType)
                          : text.isEmpty() ? name
                                           : text + '\n' + name;
    UINotification::Show(ScriptLocalization::ResearchCompleted(), words, "research_icon", isFeat);
}

void CelebrateTroops(std::uint32_t tier, std::uint32_t type, std::uint32_t amount, bool isUpgrade) {
    using namespace ScriptLocalization;
    const QString title = isUpgrade ? UpgradeTroopsMenuTitle() : PushTitle14(),
                  icon = isUpgrade ? "upgrade_troops_icon" : "train_icon",
                  name = TroopTypes::GetNameFromTierAndType(static_cast<int>(tier), static_cast<int>(type));
    QString text = isUpgrade ? UpgradeTroopCompleted() : TrainCompleted();
    if (amount) text += '\n' + name + ": " + Utils::FormatNumber(amount);
    const bool areFirst = amount && Game::CalculateTotalTroops(tier, type, false) == amount;
    UINotification::Show(title, text, icon, areFirst);
}

} // namespace GameManager
