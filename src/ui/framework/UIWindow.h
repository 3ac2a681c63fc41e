// The large views behind the screens, of which one is shown at a time: the city, the kingdom map, and windows that take
// their place for a while. Knows the way back. Every change closes the modals in front of them.
//
//     UIWindow::Show(window);      // GoBack returns from it
//
// A window is any item. One that covers the overlay is made when it is first needed: Load puts it between the overlay
// and the screens.
#pragma once
#include "platform/Event.h"
#include <QQuickItem>

namespace UIWindow {

extern Event<> OpenWindow, CloseWindow; // after a window has appeared; before one is left

QQuickItem *Load(const char *qmlFile); // "Client/Messaging/ChatFullWindow.qml"

QQuickItem *current();
void SetCurrent(QQuickItem *window); // for views that show themselves

// The window before it hides, or stays in sight below.
void Show(QQuickItem *window, bool hideLauncher = true);
void GoBack(); // with no window to go back to, only closes the modals
void Hide(QQuickItem *window);
// Back to the view at the bottom, or on from there to another window. Closes the screens too, unless they are to stay.
void ShowClean(QQuickItem *window = nullptr, bool hideLauncher = true, bool hideScreens = true);
void ClearHistory();
bool HasHistory();

} // namespace UIWindow
