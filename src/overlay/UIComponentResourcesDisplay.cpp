#include "overlay/UIComponentResourcesDisplay.h"
#include "core/ChangeEvents.h"
#include "localization/RunningAmount.h"
#include "state/Resource.h"
#include "ui/framework/OverlayActions.h"

void UIComponentResourcesDisplay::OnEnable() {
    KeepFresh([this] { UpdateResourcesDisplay(); }, Overlay::everySecond, GameManager::UpdateResources);
}

void UIComponentResourcesDisplay::UpdateResourcesDisplay() {
    ResourceButton *buttons[] = {_resource1Button, _resource2Button, _resource3Button, _resource4Button,
                                 _resource5Button};
    for (std::size_t slot = 0; slot < std::size(buttons); ++slot)
        if (const Resource *resource = Game::getResource(ResourcesTypes::OrderedResources[slot]))
            buttons[slot]->setText(Utils::FormatRunningAmount(resource->Amount()));
}

#include "moc_UIComponentResourcesDisplay.cpp"
