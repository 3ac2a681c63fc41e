#include "ui/widgets/ResourceButton.h"
#include "net/RequestManager.h"
#include "state/Resource.h"
#include "ui/framework/GameViews.h"
#include "ui/widgets/ResourcesWindow.h"

static int KindOf(ResourceButton::ResourceType type) {
    using namespace ResourcesTypes;
    static constexpr int kinds[] = {FOOD, FOOD, IRON, SILVER, STONE, WOOD};
    return kinds[type];
}

ResourceButton::ResourceButton(QQuickItem *parent) : Button(parent) {
    setFrame("plate");
    SetButtonActions([this] { Open(); });
}

void ResourceButton::setResourceType(ResourceType type) {
    Set(resourceType_, type, &ResourceButton::resourceTypeChanged);
    setIcon(ResourcesTypes::stringId[KindOf(type)]);
}

void ResourceButton::Open() const {
    ResourcesWindow::Open(KindOf(resourceType_), 0);
    RequestManager::LogMetric("tapCityResource", {{"resource", std::to_string(KindOf(resourceType_))},
                                                  {"location", GameManager::IsCityViewActive() ? "city" : "map"}});
}

#include "moc_ResourceButton.cpp"
