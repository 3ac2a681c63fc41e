#include "overlay/UIComponentResourcesDisplay.h"
#include "city/CityEvents.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "localization/RunningAmount.h"
#include "platform/SceneItems.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/controls/Label.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include "ui/notices/UINotification.h"
#include <ranges>

using ResourcesTypes::OrderedResources;

void UIComponentResourcesDisplay::OnEnable() {
    isWaiting_ = false;
    KeepFresh([this] { Show(false); }, Overlay::everySecond);
    WhileActive([this] { Show(true); }, GameManager::UpdateResources);
    WhileActive(GameManager::OnResetData.Subscribe([this] {
        StopRoutines(); // it may still wait with the harvest of the last session
        isWaiting_ = false;
    }));
    WhileActive(Overlay::ShowHarvest.Subscribe([this](Node known) { StartRoutine(IShowHarvest(known)); }));
}

void UIComponentResourcesDisplay::Show(bool isGain) {
    if (!Game::GameLoaded || isWaiting_) return; // the amounts that the player knows stay until then
    for (std::size_t slot = 0; slot < OrderedResources.size(); ++slot)
        if (const Resource *resource = Game::getResource(OrderedResources[slot])) {
            Show(slot, static_cast<std::int64_t>(resource->Amount()), isGain);
            Buttons()[slot]->SetRunningOut(resource->IsRunningOut());
        }
}

void UIComponentResourcesDisplay::Show(std::size_t slot, std::int64_t amount, bool isGain) {
    const auto draw = [button = Buttons()[slot]](std::int64_t shown) {
        button->setText(Utils::FormatRunningAmount(static_cast<std::uint64_t>(shown)));
    };
    amounts_[slot].Show(Game::m_User->Id, amount, draw, isGain);
}

// What has come in since the player left lies in front of the city, and flies to the old amounts, which run up.
Routine<> UIComponentResourcesDisplay::IShowHarvest(Node known) {
    constexpr double fading = 0.8;                // of the loading screen
    constexpr double lying = 1.2, entering = 0.7; // of ResourceGain.qml
    const GameManager::Moment moment;
    UINotification::HoldBack(fading + lying + entering);
    Absence::Unseen unseen = Absence::current;
    std::array<std::int64_t, OrderedResources.size()> harvest{};
    for (std::size_t slot = 0; slot < harvest.size(); ++slot) {
        const std::int64_t before = ConvertJson::ToInt64(known[std::to_string(OrderedResources[slot])]);
        const auto now = static_cast<std::int64_t>(Game::ResourceAmount(OrderedResources[slot]));
        harvest[slot] = now - before;
        Show(slot, std::min(before, now), false); // nobody should count on what is gone
    }
    isWaiting_ = true;
    // Except for food, which the troops eat, what is missing has been plundered: no time to celebrate. Where more has
    // come in than is gone, only the report of the attack tells.
    bool isPlundered = std::ranges::any_of(harvest | std::views::drop(1), [](auto gain) { return gain < 0; });
    const Subscription fallen = GameManager::CityFallen.Subscribe([&isPlundered] { isPlundered = true; });
    co_await Seconds(fading);
    std::vector<std::unique_ptr<QQuickItem>> gains;
    for (std::size_t slot = 0; slot < harvest.size(); ++slot) {
        if (harvest[slot] <= 0 || isPlundered || GameManager::IsViewCovered()) continue;
        // Not a part of the plate, which would take the taps on the city behind it.
        gains.emplace_back(SceneItems::Make("Client/Overlay/ResourceGain.qml", *this, [&](QQuickItem &item) {
            item.setProperty("plate", QVariant::fromValue(Buttons()[slot]));
            dynamic_cast<Label &>(item).setText(
                "+" + Utils::FormatRunningAmount(static_cast<std::uint64_t>(harvest[slot])));
        }));
    }
    if (!gains.empty()) {
        SoundManager::PlayRewardSound();
        co_await Seconds(lying);
    }
    unseen.reset();
    isWaiting_ = false;
    Show(true);
    if (!gains.empty()) co_await Seconds(entering);
}

#include "moc_UIComponentResourcesDisplay.cpp"
