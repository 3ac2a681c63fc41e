// Small panels in front of the city and the map, such as what a tile offers. They lie above each other in the order in
// which they were opened, and all close when the window behind them changes.
#pragma once
#include "platform/Observable.h"
#include <QQuickItem>

namespace UIModal {

extern Observable<bool> IsModalOpen;
inline bool HasDisplayedModals() { return IsModalOpen; }

// The delay leaves the tapped button time to move. HideAll meanwhile calls the modal off.
void Show(QQuickItem *modal, double delay = 0.6);
void Hide(QQuickItem *modal, double delay = 0.6);
void HideLast();
void HideAll(); // also calls off what ScreenManager::ExecuteAfterHideAll was given

} // namespace UIModal
