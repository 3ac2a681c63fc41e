#include "overlay/UIComponentResourcesDisplay.h"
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

using ResourcesTypes::OrderedResources;

static const Subscription leaving = Absence::Begins.Subscribe([](json::object &known) {
    json::array amounts;
    for (const int type : OrderedResources) amounts.emplace_back(Game::ResourceAmount(type));
    known["resources"] = std::move(amounts);
});

void UIComponentResourcesDisplay::OnEnable() {
    isWaiting_ = false;
    KeepFresh([this] { Show(false); }, Overlay::everySecond);
    WhileActive([this] { Show(true); }, GameManager::UpdateResources);
    WhileActive(GameManager::OnResetData.Subscribe([this] {
        StopRoutines(); // it may still wait with the harvest of the last session
        isWaiting_ = false;
    }));
    WhileActive(Absence::Ended.Subscribe([this](const JsonPtr &known) { StartRoutine(IShowHarvest(known)); }));
}

void UIComponentResourcesDisplay::Show(bool isGain) {
    if (!Game::GameLoaded || isWaiting_) return; // the amounts that the player knows stay until then
    for (std::size_t slot = 0; slot < OrderedResources.size(); ++slot)
        if (const Resource *resource = Game::getResource(OrderedResources[slot]))
            Show(slot, static_cast<std::int64_t>(resource->Amount()), isGain);
}

void UIComponentResourcesDisplay::Show(std::size_t slot, std::int64_t amount, bool isGain) {
    const auto draw = [button = Buttons()[slot]](std::int64_t shown) {
        button->setText(Utils::FormatRunningAmount(static_cast<std::uint64_t>(shown)));
    };
    amounts_[slot].Show(Game::m_User->Id, amount, draw, isGain);
}

// What has come in since the player left rises to the old amounts, which run up.
Routine<> UIComponentResourcesDisplay::IShowHarvest(JsonPtr known) {
    constexpr double fading = 0.8;               // of the loading screen
    constexpr double rising = 1.4, entering = 1; // of ResourceGain.qml
    std::array<std::int64_t, OrderedResources.size()> harvest{};
    for (std::size_t slot = 0; slot < harvest.size(); ++slot) {
        const std::int64_t before = ConvertJson::ToInt64(Node(known)["resources"].At(slot));
        const auto now = static_cast<std::int64_t>(Game::ResourceAmount(OrderedResources[slot]));
        harvest[slot] = now - before;
        Show(slot, std::min(before, now), false); // nobody should count on what is gone
    }
    isWaiting_ = true;
    co_await Seconds(fading);
    std::vector<std::unique_ptr<QQuickItem>> gains;
    for (std::size_t slot = 0; slot < harvest.size(); ++slot) {
        if (harvest[slot] <= 0 || GameManager::IsBehindScreen(*this)) continue; // nobody would see it there
        const QString gain = "+" + Utils::FormatRunningAmount(static_cast<std::uint64_t>(harvest[slot]));
        gains.emplace_back(SceneItems::Make("Client/Overlay/ResourceGain.qml", *Buttons()[slot],
                                            [&](QQuickItem &item) { dynamic_cast<Label &>(item).setText(gain); }));
    }
    if (!gains.empty()) {
        SoundManager::PlayRewardSound();
        co_await Seconds(rising);
    }
    isWaiting_ = false;
    Show(true);
    co_await Seconds(entering);
}

#include "moc_UIComponentResourcesDisplay.cpp"
