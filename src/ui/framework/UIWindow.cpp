#include "ui/framework/UIWindow.h"
#include "core/MetricsManager.h"
#include "platform/SceneItems.h"
#include "ui/framework/ScreenManager.h"

namespace UIWindow {

static QPointer<QQuickItem> active;
static std::vector<QPointer<QQuickItem>> history; // to go back to, the latest last

QQuickItem *Load(const char *qmlFile) {
    ScreenManager &screens = *ScreenManager::Instance();
    return SceneItems::Make(qmlFile, *screens.parentItem(), [&](QQuickItem &window) {
        window.setVisible(false); // Awake() runs when it is first shown
        window.stackBefore(&screens);
    });
}

QQuickItem *current() { return active; }

void SetCurrent(QQuickItem *window) {
    active = window;
    if (window) MetricsManager::LogScreen(window->objectName());
}

bool HasHistory() {
    std::erase(history, nullptr);
    return !history.empty();
}

void ClearHistory() { history.clear(); }

void Show(QQuickItem *window, bool hideLauncher) {
    if (!window || window == active) return;
    if (active) {
        history.push_back(active);
        if (hideLauncher) active->setVisible(false);
    }
    std::erase(history, window);
    active = window;
    window->setVisible(true);
    OpenWindow();
}

// Hides the current window and makes the one at this place in the history the current one.
static void ReturnTo(std::size_t place) {
    CloseWindow();
    if (active) active->setVisible(false);
    active = history[place];
    history.resize(place);
    active->setVisible(true);
}

void GoBack() {
    if (HasHistory()) ReturnTo(history.size() - 1);
}

void Hide(QQuickItem *window) {
    if (window == active) GoBack();
}

void ShowClean(QQuickItem *window, bool hideLauncher, bool hideScreens) {
    if (!window || window != active) {
        if (HasHistory()) ReturnTo(0);
        Show(window, hideLauncher);
    }
    if (hideScreens) ScreenManager::Instance()->HideAll();
}

} // namespace UIWindow
