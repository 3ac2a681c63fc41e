#include "research/ResearchCommands.h"
#include "bonuses/Bonuses.h"
#include "city/construction/Requirements.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchEvents.h"
#include "research/ResearchRequests.h"
#include "research/ResearchTypes.h"
#include "store/Spending.h"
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
    UINotification::Show(ScriptLocalization::ResearchCompleted(),
                         Localization::WithLevel(ResearchTypes::names(type), level), "research_icon");
}

} // namespace

void StartResearch(int researchType, int level, Button *button) {
    StartRoutine(IStartResearch(researchType, level, button));
}

void StartInstantResearch(int researchType, int level, int goldCost, Button *button) {
    StartRoutine(IStartInstantResearch(researchType, level, goldCost, button));
}

} // namespace GameManager
