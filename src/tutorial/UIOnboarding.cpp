#include "tutorial/UIOnboarding.h"
#include "city/City.h"
#include "core/utils/Constants.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/Resource.h"
#include "tutorial/TutorialHandler.h"
#include "tutorial/TutorialLessons.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"

bool GameManager::isOnboardingTrainAvailable = false, GameManager::isOnboardingResearchAvailable = false;

namespace UIOnboarding {

namespace {

class Panel : public TutorialHandler {
  public:
    struct Feature {
        const char *completed; // preference key
        const bool &isChosen;  // by the servers
        int building;
        bool (*hasResources)();
    };
    Panel(TutorialModule lesson, Feature feature) : TutorialHandler({std::move(lesson)}), feature_(feature) {}

    bool IsTutorialCompleted() const override { return Preferences::Plain().Has(feature_.completed); }
    bool IsDue() const {
        return feature_.isChosen && !IsTutorialCompleted() && Game::HasBuildingBuilt(feature_.building)
               && feature_.hasResources();
    }
    void OnBlockerClick() override {
        constexpr double tapSpeed = 0.5;
        const double now = FrameLoop::Now();
        clickCount_ = now - std::exchange(lastTapTime_, now) > tapSpeed ? 1 : clickCount_ + 1;
        if (clickCount_ == 3) FinishTutorial(false);
    }

  protected:
    int NextModule() const override { return IsTutorialCompleted() ? -1 : 0; }
    void SetModuleAsCompleted(int) override { Preferences::Plain().Set(feature_.completed, 1); }
    void OnFinish(bool safeMode) override {
        if (!safeMode) SetModuleAsCompleted(0);
    }
    void LogStep(bool, bool) override {} // the servers only track new players

  private:
    const Feature feature_;
    int clickCount_ = 0;
    double lastTapTime_ = -10;
};

Panel &Train() {
    static Panel panel(TutorialLessons::TrainTroops(),
                       {"onboardingTrainCompleted", GameManager::isOnboardingTrainAvailable, BuildingsTypes::BARRACKS,
                        HasResourcesTrain});
    return panel;
}
Panel &Research() {
    static Panel panel(TutorialLessons::Research(),
                       {"onboardingResearchCompleted", GameManager::isOnboardingResearchAvailable,
                        BuildingsTypes::UNIVERSITY, HasResourcesResearch});
    return panel;
}

void Offer() {
    const bool isBusy = !ScreenManager::IfAny() || !Game::GameLoaded || GameTutorial::IsGameTutorialActive()
                        || GameTutorial::IsActive || !GameManager::IsCityViewActive() || GameManager::IsViewCovered();
    if (isBusy) return;
    for (Panel *panel : {&Train(), &Research()})
        if (panel->IsDue()) return panel->PlayTutorial();
}

} // namespace

void Watch() {
    static FrameLoop::Pending soon; // a change of the city raises many events
    static Subscription city, screens;
    soon.Cancel();
    const auto wait = [] {
        if (!soon.IsWaiting()) soon = FrameLoop::After(1, Offer);
    };
    city = GameManager::OnRefreshCity.Subscribe(wait);
    screens = ScreenManager::Instance()->ActiveWindows.Subscribe([wait](int) { wait(); }); // after greetings are closed
}

void CloseOnboarding() {
    for (Panel *panel : {&Train(), &Research()})
        if (panel->TutorialActive) panel->FinishTutorial(false);
}

bool IsOnboardCompleted() {
    const Preferences &preferences = Preferences::Plain();
    return preferences.Has(Constants::ONBOARDING_COMPLETED) || Train().IsTutorialCompleted()
           || Research().IsTutorialCompleted();
}

bool HasResourcesTrain() {
    return Game::ResourceAmount(ResourcesTypes::WOOD) > 100 && Game::ResourceAmount(ResourcesTypes::IRON) > 76
           && Game::ResourceAmount(ResourcesTypes::FOOD) > 100;
}

bool HasResourcesResearch() { return Game::ResourceAmount(ResourcesTypes::SILVER) > 450; }

} // namespace UIOnboarding
