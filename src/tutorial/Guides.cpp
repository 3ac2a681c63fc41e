#include "tutorial/Guides.h"
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "items/speedups/UIWindowSpeedup.h"
#include "research/tavern/UIWindowTavern.h"
#include "tutorial/TutorialStep.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/UIManager.h"

namespace GameManager {

bool isGuideActive = false;

namespace {

template<class T> bool IsShown() { return Component::FindFirst<T>() != nullptr; }

TutorialTarget SpeedUpButton() {
    const auto *status = Component::FindFirst<UIBuildingsStatusHelper>();
    return {status && status->_speedupButton->isVisible() ? status->_speedupButton : nullptr};
}
TutorialTarget TavernButton() {
    auto *button = Overlay::view ? Overlay::view->findChild<QQuickItem *>("tavern") : nullptr;
    return {button && button->isVisible() ? button : nullptr};
}

// Where each arrow points, and when the player has got there. The building itself is already highlighted.
const std::vector<TutorialStep> speedUp{{.isDone = IsShown<UIBuildingsStatusHelper>},
                                        {.target = SpeedUpButton, .isDone = IsShown<UIWindowSpeedup>}},
    tavern{{.target = TavernButton, .isDone = IsShown<UIWindowTavern>}};

routine::Owner currentGuide;

Routine<> IGuide(const std::vector<TutorialStep> &steps) {
    constexpr double interval = 0.2, patience = 10;
    for (const TutorialStep &step : steps) {
        QQuickItem *pointed = nullptr;
        for (double waited = 0; !step.isDone(); waited += interval) {
            if (waited > patience) co_return CloseGuide();
            QQuickItem *target = step.target ? step.target().item : nullptr;
            if (target && target != std::exchange(pointed, target)) UIManager::AddGuideArrow(target);
            co_await Seconds(interval);
        }
    }
    CloseGuide();
}

} // namespace

void SetQuestGuide(GuideType guideType) {
    if (guideType == GuideType::None || !IsCityViewActive()) return;
    CloseGuide();
    isGuideActive = true;
    currentGuide.Start(IGuide(guideType == GuideType::SpeedUp ? speedUp : tavern));
}

void CloseGuide() {
    isGuideActive = false;
    currentGuide.StopAll();
}

} // namespace GameManager
