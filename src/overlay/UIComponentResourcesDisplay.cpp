#include "overlay/UIComponentResourcesDisplay.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "core/device/SoundManager.h"
#include "localization/RunningAmount.h"
#include "platform/Preferences.h"
#include "platform/SceneItems.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/controls/Label.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"

using ResourcesTypes::OrderedResources;

static const char lastSeen[] = "resourcesLastSeen";

static const Subscription leaving = GameManager::BeforeSessionEnds.Subscribe([] {
    if (!Game::GameLoaded) return;
    json::array amounts;
    for (const int type : OrderedResources) amounts.emplace_back(Game::ResourceAmount(type));
    const json::object seen{
        {"player", Game::m_User->Id}, {"time", Utils::ToUnixTime(Game::ServerNow())}, {"amounts", amounts}};
    Preferences::Plain().Set(lastSeen, QString::fromStdString(ToText(seen)));
    Preferences::Plain().Save(); // the game may end here
});

void UIComponentResourcesDisplay::OnEnable() {
    isWaiting_ = false;
    KeepFresh([this] { Show(false); }, Overlay::everySecond);
    WhileActive([this] { Show(true); }, GameManager::UpdateResources);
    const auto greet = [this] {
        StopRoutines(); // it may still wait with the harvest of an earlier session, or of another player
        isWaiting_ = false;
        StartRoutine(IShowHarvest());
    };
    WhileActive(greet, GameManager::GameLoadingHasFinished);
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

// After an hour or more, what has come in since the player left rises to the old amounts, which run up.
Routine<> UIComponentResourcesDisplay::IShowHarvest() {
    constexpr int absence = 3600;                // seconds
    constexpr double fading = 0.8;               // of the loading screen
    constexpr double rising = 1.4, entering = 1; // of ResourceGain.qml
    const JsonPtr saved = ParseJson(Preferences::Plain().GetText(lastSeen).toStdString());
    Preferences::Plain().Delete(lastSeen);
    const Node seen(saved);
    const bool isOwn = ConvertJson::ToInt32(seen["player"]) == Game::m_User->Id;
    const std::int64_t away = Utils::ToUnixTime(Game::ServerNow()) - ConvertJson::ToInt64(seen["time"]);
    if (!isOwn || away < absence) co_return;
    std::array<std::int64_t, OrderedResources.size()> harvest{};
    for (std::size_t slot = 0; slot < harvest.size(); ++slot) {
        const std::int64_t before = ConvertJson::ToInt64(seen["amounts"].At(slot));
        const auto now = static_cast<std::int64_t>(Game::ResourceAmount(OrderedResources[slot]));
        harvest[slot] = now - before;
        Show(slot, std::min(before, now), false); // nobody should count on what is gone
    }
    isWaiting_ = true;
    do co_await Seconds(fading);
    while (GameManager::IsBehindScreen(*this));
    std::vector<std::unique_ptr<QQuickItem>> gains;
    for (std::size_t slot = 0; slot < harvest.size(); ++slot) {
        if (harvest[slot] <= 0) continue;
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
