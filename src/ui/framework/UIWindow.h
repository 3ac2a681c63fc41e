// The large views behind the screens, of which one is shown at a time: the city, the kingdom map, and windows that
// replace them for a while. Keeps a history to go back.
//
//     UIWindow::Show(window);      // GoBack returns from it
//
// A window can be any item. One that covers the overlay is created when first needed: Load() places it between the
// overlay and the screens.
#pragma once
#include "platform/Event.h"
#include <QQuickItem>

namespace UIWindow {

inline Event<> OpenWindow, CloseWindow; // after a window has appeared; before one is left

QQuickItem *Load(const char *qmlFile); // "Client/Messaging/ChatFullWindow.qml"

QQuickItem *current();
void SetCurrent(QQuickItem *window); // for views that show themselves

// Hides the previous window, or leaves it visible below if hideLauncher is false.
void Show(QQuickItem *window, bool hideLauncher = true);
void GoBack(); // does nothing without a previous window
void Hide(QQuickItem *window);
// Returns to the city or map, and opens the given window from there. Also closes all screens, unless hideScreens is
// false.
void ShowClean(QQuickItem *window = nullptr, bool hideLauncher = true, bool hideScreens = true);
void ClearHistory();
bool HasHistory();

} // namespace UIWindow
