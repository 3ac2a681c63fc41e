#include "quests/chapters/UIChapterBookWidget.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "net/RequestManager.h"
#include "quests/PlayerQuests.h"
#include "quests/QuestEvents.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "tutorial/Guides.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"

static void OpenBook() {
    ScreenManager::Instance()->OpenScreen("Modal - Chapter Book");
    RequestManager::LogMetric("chapterBook",
                              {{"chapterBookNumber", std::to_string(Game::Quests.CurrentChapterBookIndex)},
                               {"chapterBookTrigger", "chapterBookWidget"}});
}

void UIChapterBookWidget::Awake() {
    for (Button *button : {_adviserButton, _button}) button->SetButtonActions(OpenBook);
}

void UIChapterBookWidget::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { RefreshWidget(); }, UpdateChapterBookData, OnRefreshUser, OnResetData, GameLoadingHasFinished);
    StartRoutine(IPointAtBook());
}

void UIChapterBookWidget::RefreshWidget() {
    const ChapterBook *chapter = Game::CurrentChapter();
    const bool isShown = Game::GameLoaded && chapter && Game::IsChapterBookActive();
    _adviserButton->setVisible(isShown);
    _button->setVisible(isShown);
    _rewardDot->setVisible(isShown && chapter->HasCollectableTasks());
    const auto before = std::exchange(shown_, {});
    if (!isShown) return;
    const auto &tasks = chapter->ChapterBookTasks;
    const auto done = std::ranges::count_if(
        tasks, [](const ChapterBookTask &task) { return task.TaskIsCompleted || task.TaskIsClaimed; });
    shown_ = {chapter->ID, done};
    if (shown_.first == before.first && shown_.second > before.second) emit progressed();
    _chapterNumberLabel->setText(chapter->GetChapterBookNumber());
    _chapterTitleLabel->setText(QString("%1 [%2/%3]").arg(chapter->GetChapterBookTitle()).arg(done).arg(tasks.size()));
    _adviserButton->setIcon(Game::m_User->GetAdvisorSprite());
    PointAtReward();
}

// Unless something else guides the player, or the city is not in view.
void UIChapterBookWidget::PointAtBook() {
    const bool isBusy = GameManager::isOnboardingActive || GameManager::isGuideActive
                        || GameTutorial::IsGameTutorialActive() || !GameManager::IsCityViewActive()
                        || UIManager::IsGuideArrowVisible();
    if (!isBusy) UIManager::AddRepeatingGuideArrow(_button);
}

void UIChapterBookWidget::PointAtReward() {
    constexpr int beginners = 3; // no arrow from this chapter on
    const ChapterBook *chapter = Game::CurrentChapter();
    if (chapter && chapter->ID < beginners && chapter->HasCollectableTasks()) PointAtBook();
}

// Points at the book when a window closes and a reward waits there, and every 30 seconds while the castle is small.
Routine<> UIChapterBookWidget::IPointAtBook() {
    constexpr int largestCastle = 3;
    co_await Until([] { return Game::GameLoaded; }); // before that, every castle looks small
    // Most rewards are earned in a window, where no arrow can show the book.
    WhileActive(ScreenManager::Instance()->onScreenHide.Subscribe([this](const BaseScreen *) {
        check_ = FrameLoop::After(1, [this] { PointAtReward(); }); // if nothing else guides the player by then
    }));
    while (Game::GetBuildingLevel(BuildingsTypes::CASTLE) <= largestCastle) {
        co_await Seconds(30);
        PointAtBook();
    }
}

#include "moc_UIChapterBookWidget.cpp"
