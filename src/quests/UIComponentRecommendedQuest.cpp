#include "quests/UIComponentRecommendedQuest.h"
#include "core/ChangeEvents.h"
#include "net/RequestManager.h"
#include "quests/CityQuests.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestGuide.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static void LogMetric(const char *name) {
    const auto &quest = GameManager::recommendedQuest;
    RequestManager::LogMetric(name, {{"questId", quest ? quest->ID : 0}});
}

void UIComponentRecommendedQuest::Awake() {
    connect(_adviserButton, &Button::clicked, this, [] {
        ScreenManager::Instance()->OpenScreen("Window - Missions");
        LogMetric("tapAdvisorAvatar");
    });
    connect(_titleButton, &Button::clicked, this, [] {
        GameManager::GuideQuest(GameManager::recommendedQuest->Requirements);
        LogMetric("tapRecommendedQuest");
    });
}

void UIComponentRecommendedQuest::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { SetQuest(); }, OnUpdateTownMissions, UpdateChapterBookData, OnRefreshUser,
              GameLoadingHasFinished);
}

void UIComponentRecommendedQuest::SetQuest() {
    const auto &quest = GameManager::recommendedQuest;
    const bool isShown = quest && Game::m_User && !Game::IsChapterBookActive() && !GameTutorial::IsGameTutorialActive();
    _adviserButton->setVisible(isShown);
    _titleButton->setVisible(isShown);
    if (!isShown) return;
    _questTitle->setText(quest->GetShortDescription());
    _adviserButton->setIcon(Game::m_User->GetAdvisorSprite());
}

#include "moc_UIComponentRecommendedQuest.cpp"
