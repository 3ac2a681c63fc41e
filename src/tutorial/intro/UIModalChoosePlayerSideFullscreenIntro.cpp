#include "tutorial/intro/UIModalChoosePlayerSideFullscreenIntro.h"
#include "core/MetricsManager.h"
#include "core/utils/Enums.h"
#include "tutorial/TutorialRequests.h"
#include "tutorial/intro/GameIntroManager.h"

static void LogStep(const char *state) {
    StartRoutine([](const char *of) -> Routine<> {
        co_await RequestManager::LogOnboardingStep(0, TutorialABTest::NewTutorial, false, of, false);
    }(state));
}

void UIModalChoosePlayerSideFullscreenIntro::Awake() {
    const auto log = [](const QString &state) { MetricsManager::LogEvent("showChooseSide", {{"state", state}}); };
    sides->OnTap = [log](PlayerSide side) { log("TapOnSetPlayerSide" + Extensions::NameOf(side)); };
    sides->OnChosen = [this, log](PlayerSide side) {
        GameManager::IntroPlayerSide = side;
        setVisible(false);
        GameIntroManager::Instance()->PlayIntro();
        log(QString("Successfully changed player side to: %1").arg(static_cast<int>(side)));
    };
    outsideButton->SetButtonActions([this] {
        MetricsManager::LogEvent("chooseSideAction", {{"location", "tutorialAnimation"}, {"action", "outside"}});
        sides->PointOut();
    });
}

void UIModalChoosePlayerSideFullscreenIntro::OnEnable() {
    MetricsManager::LogEvent("showChooseSide", {{"location", "tutorialAnimation"}});
    LogStep("start");
}

void UIModalChoosePlayerSideFullscreenIntro::OnDisable() { LogStep("stop"); }

#include "moc_UIModalChoosePlayerSideFullscreenIntro.cpp"
