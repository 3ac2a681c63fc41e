#include "tutorial/NewCityTutorial.h"
#include "city/City.h"
#include "core/utils/Constants.h"
#include "map/PlayerMap.h"
#include "platform/Attribution.h"
#include "platform/Preferences.h"
#include "quests/chapters/ChapterBook.h"
#include "tutorial/TutorialHandler.h"
#include "ui/notices/UITooltip.h"

namespace GameTutorial {

namespace {

class NewCityTutorial : public TutorialHandler {
  public:
    NewCityTutorial()
        : TutorialHandler({TutorialLessons::BuildFarm(), TutorialLessons::BuildBarracks(),
                           TutorialLessons::TrainTroops(), TutorialLessons::AttackMonster(),
                           TutorialLessons::CollectChapter(), TutorialLessons::CollectQuests()}) {}

    bool IsTutorialCompleted() const override { return !IsGameTutorialActive(); }
    int GetCurrentStepId() const override {
        return tutorialModules[static_cast<std::size_t>(CurrentModuleIndex)]
            .steps[static_cast<std::size_t>(CurrentStepIndex)]
            .id;
    }

    void ForgetProgress() {
        for (int module = 0; module <= lastModule; ++module) Preferences::Plain().Delete(KeyOf(module));
    }

  protected:
    static constexpr int lastModule = 4, withoutChapterBook = 5; // instead of the last one
    static QString KeyOf(int module) {
        static constexpr const char *names[] = {"BuildFarm",     "BuildBarrack",       "TrainTroops",
                                                "MonsterAttack", "ChapterBookCollect", "ChapterBookCollect"};
        return QString("GameTutorial") + names[module];
    }

    int NextModule() const override {
        for (int module = 0; module <= lastModule; ++module)
            if (Preferences::Plain().GetInt(KeyOf(module)) != 1)
                return module == lastModule && !Game::IsChapterBookActive() ? withoutChapterBook : module;
        return -1;
    }
    void SetModuleAsCompleted(int module) override {
        Preferences::Plain().Set(KeyOf(module), 1);
        Preferences::Plain().Save();
    }
    void OnFinish(bool safeMode) override {
        if (safeMode) return;
        Preferences::Plain().Set(Constants::NEWCITY_TUTORIAL_FINISHED, 1);
        Preferences::Plain().Save();
        UITooltip::Hide();
        Attribution::Log("onboardingCompleted");
    }
};

NewCityTutorial &Tutorial() {
    static NewCityTutorial tutorial;
    return tutorial;
}

} // namespace

void StartGameTutorial() {
    if (!IsGameTutorialActive()) return;
    const bool isBeyond =
        Game::GetBuildingLevel(BuildingsTypes::CASTLE) >= 2
        && (Game::HasMonsterSpawned()
            || (Game::HasBuildingBuilt(BuildingsTypes::FARM) && Game::HasBuildingBuilt(BuildingsTypes::BARRACKS)));
    if (isBeyond)
        FinishGameTutorial();
    else
        Tutorial().PlayTutorial();
}

void FinishGameTutorial() { Tutorial().FinishTutorial(false); }

void ForgetProgress() {
    Tutorial().ForgetProgress();
    Game::ForgetSpawnedMonster();
}

} // namespace GameTutorial
