#include "tutorial/intro/UIModalChoosePlayerSideFullscreenIntro.h"
#include "core/utils/Enums.h"
#include "net/RequestManager.h"
#include "platform/Tween.h"
#include "tutorial/TutorialHandler.h"
#include "tutorial/TutorialLessons.h"
#include "tutorial/intro/GameIntroManager.h"

void UIModalChoosePlayerSideFullscreenIntro::Awake() {
    const auto log = [](const QString &state) {
        RequestManager::LogMetric("showChooseSide", {{"state", state.toStdString()}});
    };
    sides->OnTap = [log](PlayerSide side) { log("TapOnSetPlayerSide" + Extensions::NameOf(side)); };
    sides->OnChosen = [this, log](PlayerSide side) {
        GameManager::IntroPlayerSide = side;
        StartRoutine(IFadeOut());
        GameIntroManager::Instance()->PlayIntro();
        log(QString("Successfully changed player side to: %1").arg(static_cast<int>(side)));
    };
    outsideButton->SetButtonActions([this] {
        if (GameIntroManager::Instance()->Hurry()) return;
        RequestManager::LogMetric("chooseSideAction", {{"location", "tutorialAnimation"}, {"action", "outside"}});
        sides->PointOut();
    });
}

Routine<> UIModalChoosePlayerSideFullscreenIntro::IFadeOut() {
    co_await Tween(0.4, QEasingCurve::OutQuad, [this](double t) { setOpacity(1 - t); });
    setVisible(false);
}

void UIModalChoosePlayerSideFullscreenIntro::OnEnable() {
    RequestManager::LogMetric("showChooseSide", {{"location", "tutorialAnimation"}});
    TutorialLog::Step(GameTutorial::FullscreenChooseSide, true);
}

void UIModalChoosePlayerSideFullscreenIntro::OnDisable() {
    TutorialLog::Step(GameTutorial::FullscreenChooseSide, false);
}

#include "moc_UIModalChoosePlayerSideFullscreenIntro.cpp"
