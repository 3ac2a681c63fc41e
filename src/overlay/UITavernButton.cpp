#include "overlay/UITavernButton.h"
#include "core/ServerClock.h"
#include "net/RequestManager.h"
#include "research/ResearchDoors.h"
#include "research/tavern/TavernState.h"
#include "state/GameTutorial.h"
#include "ui/framework/OverlayActions.h"

void UITavernButton::Awake() {
    _button->SetButtonActions([] {
        RequestManager::LogMetric("tapCityTavernButton");
        ResearchDoors::OpenTavern();
    });
}

void UITavernButton::OnEnable() {
    animation_.StopAll();
    KeepFresh([this] { UpdateTimer(); }, Overlay::everySecond);
    WhileActive(GameTutorial::IsActive.Subscribe([this](bool) { ShowButton(!GameTutorial::IsGameTutorialActive()); }));
}

void UITavernButton::UpdateTimer() {
    bool isFree = false;
    std::optional<DateTime> next;
    for (std::size_t kind = 0; kind < Game::TavernState.Chests.size(); ++kind) {
        const auto &chest = Game::TavernState.Chests[kind];
        if (!chest) continue;
        isFree |= chest->IsAvailableFree();
        // The number of secret chests per day is limited.
        const bool comesBack =
            kind == static_cast<std::size_t>(TavernState::ChestKind::Mystery) || chest->OpenedCount < chest->DailyCount;
        if (comesBack && chest->AvailableDate > Game::ServerNow() && (!next || chest->AvailableDate < *next))
            next = chest->AvailableDate;
    }
    _timer->setText(next ? Overlay::FormatCompactTime(ToSeconds(*next - Game::ServerNow())) : QString());
    _freeIndicator->ToggleVisibility(isFree, "!", true);
    if (!isFree)
        animation_.StopAll();
    else if (animation_.IsIdle())
        animation_.Start(IAnimate());
}

Routine<> UITavernButton::IAnimate() {
    co_await Overlay::UntilNextWiggle();
    co_await Overlay::Wiggle(_button);
}

#include "moc_UITavernButton.cpp"
