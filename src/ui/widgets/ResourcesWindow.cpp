#include "ui/widgets/ResourcesWindow.h"
#include "ui/framework/ScreenManager.h"

static void OpenIt(const std::function<void(ResourcesWindow &)> &prepare) {
    ScreenManager::Instance()->OpenScreen<BaseScreen>("Resources Modal", [prepare](BaseScreen &screen) {
        if (auto *window = dynamic_cast<ResourcesWindow *>(&screen)) prepare(*window);
    });
}

void ResourcesWindow::Open(int resourceType, std::int64_t quantity, bool isMissing) {
    OpenIt([=](ResourcesWindow &window) { window.SetWindowForResources(resourceType, quantity, isMissing); });
}

void ResourcesWindow::Open(const QString &itemCategory, std::int64_t quantity) {
    OpenIt([=](ResourcesWindow &window) { window.SetWindowForItems(itemCategory, quantity); });
}
