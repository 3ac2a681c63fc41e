#include "core/GameViews.h"
#include "core/GameController.h"
#include "core/GameManager.h"
#include "net/RequestManager.h"
#include "ui/framework/ScreenManager.h"

namespace GameManager {

Observable<bool> inCityView(true);

static Routine<> IOpenView(bool city) {
    co_await NextFrame();
    const GameController &scene = *Instance();
    (city ? scene._kingdomView : scene._cityView)->setVisible(false);
    (city ? scene._cityView : scene._kingdomView)->setVisible(true);
    inCityView.Set(city);
    if (!city) ScreenManager::Instance()->HideAll();
}

void OpenCityView() { Instance()->StartRoutine(IOpenView(true)); }

void OpenKingdomView() {
    Instance()->StartRoutine(RequestManager::LogMetric("tapSwitchViewOpenMap"));
    Instance()->StartRoutine(IOpenView(false));
}

void SwitchGameView() {
    if (isOnboardingActive) onboardingCellsSubscriptionNr = 0;
    ScreenManager &screens = *ScreenManager::Instance();
    if (screens.Current) {
        screens.HideAll();
    } else if (IsCityViewActive()) {
        OpenKingdomView();
    } else {
        Instance()->StartRoutine(RequestManager::LogMetric("tapSwitchViewCloseMap"));
        OpenCityView();
    }
}

} // namespace GameManager
