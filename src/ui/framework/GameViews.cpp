#include "ui/framework/GameViews.h"
#include "core/GameManager.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "ui/controls/Control.h"
#include "ui/controls/Taps.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/PanAndZoom.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIWindow.h"
#include <QQuickItem>

namespace GameManager {

Observable<bool> inCityView(true);

static QPointer<QQuickItem> cityView, kingdomView;

void SetViews(QQuickItem *city, QQuickItem *kingdom) {
    cityView = city;
    kingdomView = kingdom;
}

QQuickItem *ActiveView() { return inCityView ? cityView : kingdomView; }

static const BaseScreen *CurrentScreen() {
    const ScreenManager *screens = ScreenManager::IfAny(); // null if the view is used by itself
    return screens ? screens->Current : nullptr;
}

bool IsViewCovered() { return CurrentScreen() || UIWindow::current() != ActiveView(); }

// Whether a window that meets the condition is open.
static bool HasWindow(const std::function<bool(const BaseScreen &screen, const QQuickItem &frame)> &condition) {
    return CurrentScreen() && std::ranges::any_of(ScreenManager::Instance()->Breadcrumbs(), [&](const auto *screen) {
               return screen->IsShown() && std::ranges::any_of(screen->childItems(), [&](const QQuickItem *part) {
                          return part->isVisible() && qobject_cast<const Control *>(part) && condition(*screen, *part);
                      });
           });
}

bool IsBehindLargeScreen() {
    return HasWindow([](const BaseScreen &screen, const QQuickItem &frame) {
        return frame.width() * frame.height() > screen.width() * screen.height() / 2;
    });
}

bool IsBehindScreen(const QQuickItem &item) {
    return HasWindow([middle = item.mapToScene(item.boundingRect().center())](const BaseScreen &, const auto &frame) {
        return frame.contains(frame.mapFromScene(middle));
    });
}

bool ShouldDrawStep(int step) {
    constexpr int behindScreens = 4; // shows one step out of this many
    if (!IsViewCovered()) return true;
    return UIWindow::current() == ActiveView() && step % behindScreens == 0 && !IsBehindLargeScreen();
}

Routine<> UntilIdle() {
    constexpr int calm = 5, shortest = 2; // seconds; after closing something, players usually go on with something else
    constexpr double sinceLastLook = 1.1;
    static FrameLoop::Pending opening; // another pop-up that has waited, too
    for (int idle = 0, waited = 0; idle < std::max(calm - waited / 60, shortest); ++idle, ++waited) {
        co_await Seconds(1);
        const bool isLed =
            GameTutorial::IsGameTutorialActive() || GameTutorial::IsActive || UIManager::IsGuideArrowVisible();
        const bool isTouching = FrameLoop::Now() - Taps::LastTouch() < sinceLastLook;
        if (!Game::GameLoaded || isLed || isTouching || opening.IsWaiting() || IsViewCovered() || Moment::IsAny())
            idle = -1;
    }
    opening = FrameLoop::After(sinceLastLook, [] {});
}

static Routine<> IOpenView(bool city) {
    co_await NextFrame();
    const bool isSwitch = inCityView != city;
    inCityView.Set(city);
    UIWindow::ShowClean(ActiveView(), true, !city);
    UIWindow::ClearHistory();
    UIWindow::SetCurrent(ActiveView());
    // Comes down from the map, or rises from the city.
    if (auto *view = qobject_cast<PanAndZoom *>(ActiveView()); view && isSwitch) view->Approach(city ? 0.8 : 1.35);
    co_await NextFrame();
    if (city) Overlay::IsVisible.Set(true); // the map may have hidden it
}

void OpenCityView() { StartRoutine(IOpenView(true)); }

void OpenKingdomView() {
    RequestManager::LogMetric("tapSwitchViewOpenMap");
    StartRoutine(IOpenView(false));
}

static Routine<> ISwitchGameView() {
    co_await EndOfFrame();
    if (isOnboardingActive) onboardingCellsSubscriptionNr = 0;
    if (IsViewCovered()) {
        UIWindow::ShowClean();
    } else if (inCityView) {
        OnSwitchToKingdom();
        OpenKingdomView();
    } else {
        RequestManager::LogMetric("tapSwitchViewCloseMap");
        OpenCityView();
    }
}

Routine<> GoToKingdomView() {
    if (!inCityView) co_return;
    RequestManager::LogMetric("tapSwitchViewOpenMap");
    co_await IOpenView(false);
}

void SwitchGameView() { StartRoutine(ISwitchGameView()); }

void CleanView() {
    if (inCityView)
        UIWindow::ShowClean();
    else
        OpenCityView();
}

} // namespace GameManager
