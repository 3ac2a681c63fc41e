#include "overlay/UIComponentResourcesDisplay.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "state/Resource.h"
#include "ui/framework/OverlayActions.h"
#include <cmath>

// As wide a second later as now: one digit behind the point, a zero too.
static QString Steady(std::uint64_t amount) {
    constexpr std::pair<double, const char *> units[] = {{1e9, "B"}, {1e6, "M"}, {1e3, "k"}};
    for (const auto &[unit, letter] : units)
        if (amount >= 10'000 && static_cast<double>(amount) >= unit)
            return Utils::FormatNumberDecimal(std::floor(static_cast<double>(amount) / unit * 10) / 10, 1) + letter;
    return Utils::FormatNumber(amount);
}

void UIComponentResourcesDisplay::OnEnable() {
    KeepFresh([this] { UpdateResourcesDisplay(); }, Overlay::everySecond, GameManager::UpdateResources);
}

void UIComponentResourcesDisplay::UpdateResourcesDisplay() {
    ResourceButton *buttons[] = {_resource1Button, _resource2Button, _resource3Button, _resource4Button,
                                 _resource5Button};
    for (std::size_t slot = 0; slot < std::size(buttons); ++slot)
        if (const Resource *resource = Game::getResource(ResourcesTypes::OrderedResources[slot]))
            buttons[slot]->setText(Steady(resource->Amount()));
}

#include "moc_UIComponentResourcesDisplay.cpp"
