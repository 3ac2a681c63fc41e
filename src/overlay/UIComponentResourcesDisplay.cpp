#include "overlay/UIComponentResourcesDisplay.h"
#include "core/ChangeEvents.h"
#include "localization/RunningAmount.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/OverlayActions.h"

void UIComponentResourcesDisplay::OnEnable() {
    KeepFresh([this] { Show(false); }, Overlay::everySecond);
    WhileActive([this] { Show(true); }, GameManager::UpdateResources);
}

void UIComponentResourcesDisplay::Show(bool isGain) {
    ResourceButton *buttons[] = {_resource1Button, _resource2Button, _resource3Button, _resource4Button,
                                 _resource5Button};
    const std::size_t player = Game::m_User ? Game::m_User->Id : 0;
    for (std::size_t slot = 0; slot < std::size(buttons); ++slot)
        if (const Resource *resource = Game::getResource(ResourcesTypes::OrderedResources[slot]))
            amounts_[slot].Show(
                player, static_cast<std::int64_t>(resource->Amount()),
                [button = buttons[slot]](std::int64_t amount) {
                    button->setText(Utils::FormatRunningAmount(static_cast<std::uint64_t>(amount)));
                },
                isGain);
}

#include "moc_UIComponentResourcesDisplay.cpp"
