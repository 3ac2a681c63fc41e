#include "overlay/UIComponentResourcesDisplay.h"
#include "core/ChangeEvents.h"
#include "localization/RunningAmount.h"
#include "platform/Tween.h"
#include "state/Resource.h"
#include "ui/framework/OverlayActions.h"

void UIComponentResourcesDisplay::OnEnable() {
    const auto update = [this] {
        if (gain_.IsIdle()) Show(shown_, 1);
    };
    const auto gain = [this] {
        gain_.StopAll();
        gain_.Start(Tween(0.8, QEasingCurve::OutCubic, [this, before = shown_](double t) { Show(before, t); }));
    };
    KeepFresh(update, Overlay::everySecond);
    WhileActive(gain, GameManager::UpdateResources);
}

void UIComponentResourcesDisplay::Show(const Amounts &before, double t) {
    ResourceButton *buttons[] = {_resource1Button, _resource2Button, _resource3Button, _resource4Button,
                                 _resource5Button};
    for (std::size_t slot = 0; slot < std::size(buttons); ++slot)
        if (const Resource *resource = Game::getResource(ResourcesTypes::OrderedResources[slot])) {
            const std::uint64_t amount = resource->Amount(), rest = amount - std::min(amount, before[slot]);
            shown_[slot] = amount - static_cast<std::uint64_t>(static_cast<double>(rest) * (1 - t));
            buttons[slot]->setText(Utils::FormatRunningAmount(shown_[slot]));
        }
}

#include "moc_UIComponentResourcesDisplay.cpp"
