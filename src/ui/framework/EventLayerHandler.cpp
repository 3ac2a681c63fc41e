#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/ScreenManager.h"

namespace EventLayerHandler {

Observable<bool> IsEngineUiOpen(false), IsGoldButtonInFront(false);

void OnOpenEngineUi() {
    ScreenManager &screens = *ScreenManager::Instance();
    const BaseScreen &screen = *screens.Current;
    IsEngineUiOpen.Set(true);
    IsGoldButtonInFront.Set(screen.showGoldButton);
    if (screen.showChat || screen.layerPriority < ScreenManager::Normal)
        screens.HideOverlay();
    else
        screens.ShowOverlay();
}

void OnCloseEngineUi() {
    IsEngineUiOpen.Set(false);
    IsGoldButtonInFront.Set(false);
    ScreenManager::Instance()->HideOverlay();
}

} // namespace EventLayerHandler
