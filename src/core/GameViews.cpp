#include "core/GameViews.h"
#include "core/GameController.h"
#include "core/GameManager.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomGridHandler.h"
#include "map/Kingdoms.h"
#include "net/RequestManager.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/overlay/MainUIView.h"

namespace GameManager {

Observable<bool> inCityView(true);

QQuickItem *ActiveView() {
    const GameController *scene = Instance();
    return !scene ? nullptr : inCityView ? scene->_cityView : scene->_kingdomView;
}

bool IsViewCovered() { return ScreenManager::Instance()->Current || UIWindow::current() != ActiveView(); }

static Routine<> IOpenView(bool city) {
    co_await NextFrame();
    inCityView.Set(city);
    UIWindow::ShowClean(ActiveView(), true, !city);
    UIWindow::ClearHistory();
    UIWindow::SetCurrent(ActiveView());
    co_await NextFrame();
    if (city) MainUIView::Instance()->Show(); // the map may have hidden it
}

void OpenCityView() { Instance()->StartRoutine(IOpenView(true)); }

void OpenKingdomView() {
    RequestManager::LogMetric("tapSwitchViewOpenMap");
    Instance()->StartRoutine(IOpenView(false));
}

static Routine<> ISwitchGameView() {
    co_await EndOfFrame();
    if (isOnboardingActive) onboardingCellsSubscriptionNr = 0;
    if (IsViewCovered()) {
        UIWindow::ShowClean();
    } else if (inCityView) {
        if (KingdomGridHandler *map = KingdomGridHandler::IfAny()) map->CenterOnCastle();
        OpenKingdomView();
    } else {
        RequestManager::LogMetric("tapSwitchViewCloseMap");
        OpenCityView();
    }
}

void SwitchGameView() { Instance()->StartRoutine(ISwitchGameView()); }

void CleanView() {
    if (inCityView)
        UIWindow::ShowClean();
    else
        OpenCityView();
}

static Routine<> IGoToMapCoordinates(int displayX, int displayY, int displayK) {
    co_await EndOfFrame();
    if (inCityView)
        OpenKingdomView();
    else
        UIWindow::ShowClean();
    co_await Until([] { return !inCityView && KingdomGridHandler::IfAny(); });
    KingdomGridHandler::Instance()->CenterGridPosition(displayX, displayY, displayK);
}

void GoToMapCoordinates(int displayX, int displayY, int displayK) {
    if (Game::m_Kingdoms.GetRealKingdomId(displayK) < 0)
        ShowGeneralModal(ScriptLocalization::KvkGoToKingdomButton().remove("{KINGDOM_NUMBER}"),
                         ScriptLocalization::TeleportToNonExistentKingdomErrorMessage());
    else
        Instance()->StartRoutine(IGoToMapCoordinates(displayX, displayY, displayK));
}

} // namespace GameManager
