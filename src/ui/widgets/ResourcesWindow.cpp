#include "ui/widgets/ResourcesWindow.h"
#include "ui/framework/ScreenManager.h"

static Routine<> OpenIt(int resourceType, int quantity) {
    const QString name = "Resources Modal";
    if (!ScreenAsset::All().contains(name)) co_return;
    BaseScreen *screen = co_await ScreenManager::Instance()->LoadAndShowScreen<BaseScreen>(name, false);
    if (auto *window = dynamic_cast<ResourcesWindow *>(screen)) window->SetWindowForResources(resourceType, quantity);
}

void ResourcesWindow::Open(int resourceType, int quantity) { StartRoutine(OpenIt(resourceType, quantity)); }
