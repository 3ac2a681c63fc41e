#include "tutorial/MainTutorial.h"
#include "core/utils/Constants.h"
#include "localization/ScriptLocalization.h"
#include "platform/Attribution.h"
#include "platform/Preferences.h"
#include "quests/chapters/ChapterBook.h"
#include "tutorial/TutorialLessons.h"
#include "ui/framework/UIWindow.h"

using namespace TutorialLessons;

static TutorialModule Message(int id, QString (*text)()) { return {{{.id = id, .text = text}}}; }

// Modules 6 and 7 are for players without a chapter book, 8 and 9 for those with one.
MainTutorial::MainTutorial()
    : RecordedTutorial({Message(GameTutorial::AdvisorFirstMessage, Welcome), BuildFarm(), BuildBarracks(),
                        TrainTroops(), AttackMonster(), Research(), CollectQuests(),
                        Message(GameTutorial::FinalMessage1, ScriptLocalization::OnboardingFarewell1), CollectChapter(),
                        Message(GameTutorial::FinalMessage2, ScriptLocalization::OnboardingFarewell2)},
                       {"tutorial_completedStep", "tutorial_completedModule", "finished_tutorial_main"}) {}

MainTutorial &MainTutorial::Instance() {
    static MainTutorial tutorial;
    return tutorial;
}

std::vector<int> MainTutorial::ActiveSequence() const {
    return Game::IsChapterBookActive() ? std::vector{0, 1, 2, 3, 4, 5, 8, 9} : std::vector{0, 1, 2, 3, 4, 5, 6, 7};
}

void MainTutorial::OnFinish(bool safeMode) {
    if (!safeMode) {
        Preferences::Plain().Set(Constants::ONBOARDING_COMPLETED, 1);
        MarkAsFinished();
        Attribution::Log("onboardingCompleted");
    }
    UIWindow::ShowClean();
}
