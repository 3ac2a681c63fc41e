#include "quests/Achievements.h"
#include "account/AccountRequests.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "commanders/Hero.h"
#include "state/Game.h"
#include "state/User.h"

namespace GameManager {

void UnlockQuestAchievement(int questId) {
    static constexpr std::pair<int, const char *> achievements[] = {
        {31, "BiggerCastle"},       {47, "JoinAlliance"},          {55, "TrainYourTroops"}, {120, "Researches"},
        {147, "ResearchNewTroops"}, {509, "ImproveScoutingLevel"}, {578, "UpgradeCastle"},  {645, "RaiseYourArmy"}};
    for (const auto &[id, name] : achievements)
        if (id == questId) UnlockAchievement(name);
}

static Routine<> ICheckCompletedAchievments() {
    co_await Until(RequestManager::HasSession);
    const Response response = co_await RequestManager::GetCompletedQuests();
    if (response.IsOk())
        for (const json::value &quest : response.Message()["quests"].Elements())
            UnlockQuestAchievement(ConvertJson::ToInt32(Node(quest)["id"]));
    if (Game::m_User && Game::m_User->Power > 999) UnlockAchievement("IncreaseYourPower");
    if (Game::HeroHandler.Hero.Level > 2) UnlockAchievement("ExperiencedHero");
}

void CheckCompletedAchievments() { StartRoutine(ICheckCompletedAchievments()); }

} // namespace GameManager
