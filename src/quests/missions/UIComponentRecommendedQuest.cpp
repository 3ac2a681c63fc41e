#include "quests/missions/UIComponentRecommendedQuest.h"
#include "core/ChangeEvents.h"
#include "net/RequestManager.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestDoors.h"
#include "quests/QuestEvents.h"
#include "quests/QuestGuide.h"
#include "quests/missions/UIWindowMissions.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"

static void LogMetric(const char *name) {
    const auto &quest = Game::Quests.recommendedQuest;
    RequestManager::LogMetric(name, {{"questId", quest ? quest->ID : 0}});
}

void UIComponentRecommendedQuest::Awake() {
    _adviserButton->SetButtonActions([] {
        QuestDoors::OpenMissions();
        LogMetric("tapAdvisorAvatar");
    });
    _titleButton->SetButtonActions([] {
        GameManager::GuideQuest(Game::Quests.recommendedQuest->Requirements);
        LogMetric("tapRecommendedQuest");
    });
}

void UIComponentRecommendedQuest::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { SetQuest(); }, OnUpdateTownMissions, UpdateChapterBookData, OnRefreshUser, OnResetData,
              GameLoadingHasFinished, GameTutorial::IsActive);
}

void UIComponentRecommendedQuest::SetQuest() {
    const auto &quest = Game::Quests.recommendedQuest;
    const bool isShown = quest && Game::m_User && !Game::IsChapterBookActive() && !GameTutorial::IsGameTutorialActive();
    _adviserButton->setVisible(isShown);
    _titleButton->setVisible(isShown);
    if (!isShown) return;
    _questTitle->setText(quest->GetShortDescription());
    _adviserButton->setIcon(Game::m_User->GetAdvisorSprite());
}

#include "moc_UIComponentRecommendedQuest.cpp"
