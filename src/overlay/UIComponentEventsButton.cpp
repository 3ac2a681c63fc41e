#include "overlay/UIComponentEventsButton.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "events/GameEvent.h"
#include "events/shop/ShopEvent.h"
#include "ui/framework/OverlayActions.h"
#include <span>

// The battle of alliances that the player can join now or within the hour.
static const AvAGameEvent *CallingBattle() {
    for (const AvAGameEvent &battle : Game::AvAEvents())
        if (battle.IsNear() || battle.CanBeJoined()) return &battle;
    return nullptr;
}

void UIComponentEventsButton::Awake() {
    OnClick("tapCityEventsButton", [] {
        if (const AvAGameEvent *battle = CallingBattle())
            EventDoors::OpenListed(battle->EventId, false);
        else
            EventDoors::OpenEvents();
    });
}

void UIComponentEventsButton::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { CheckEvents(); }, UpdateEventPoints, GameLoadingHasFinished, OnRefreshUser,
              OnUpdateAvABattlefieldButton);
    WhileActive(Overlay::everySecond.Subscribe([this] { ShowTimeLeft(); }));
}

static bool IsOpen(const GameEvent &event) { return event.State() != GameEvent::EventState::Finished; }
static bool IsPersonal(const GameEvent &event, EventType type) {
    return event.GameEventScope == GameEvent::EventScope::UserEvent && event.Is(type);
}

// The player's own events have their season's icon, except those known by their own.
static QString IconOf(const GameEvent &event) {
    using enum GameEvent::EventScope;
    if (TypeInfoOf(event).Has(EventTypeInfo::KnownByIcon)
        || (event.Is(EventType::MightyGeneral) && GameSwitcherSettings::IsOrlu()))
        return EventAppearance::IconOf(event);
    if (event.GameEventScope == AllianceEvent || event.GameEventScope == KVKEvent) return "defaultEvent";
    if (event.GameEventScope != UserEvent) return EventAppearance::IconOf(event);
    switch (event.EventTheme) {
    case EventTheme::Halloween:
        return "eventHalloween";
    case EventTheme::Christmas:
        return "userEventChristmas";
    case EventTheme::ThanksGiving:
        return "eventGrindThanksGiving";
    case EventTheme::easter:
        return "eventGrindEaster";
    case EventTheme::gettysburg:
        return "eventGrindGettysburg";
    default:
        return "defaultEvent";
    }
}

template<EventTheme season> static bool IsPersonalInSeason(const GameEvent &event) {
    return event.GameEventScope == GameEvent::EventScope::UserEvent && event.EventTheme == season;
}
template<GameEvent::EventScope scope> static bool IsOpenOfScope(const GameEvent &event) {
    return event.GameEventScope == scope && IsOpen(event);
}

// The order in which an event is chosen for the button's icon: important ones, then event shops, then others.
using Choice = bool (*)(const GameEvent &event);
static constexpr Choice important[] = {
    [](const GameEvent &event) { return IsPersonal(event, EventType::WelcomeBack); },
    IsOpenOfScope<GameEvent::EventScope::AvA>,
    IsOpenOfScope<GameEvent::EventScope::Immigrate>,
    IsPersonalInSeason<EventTheme::Christmas>,
    IsPersonalInSeason<EventTheme::Halloween>,
    IsPersonalInSeason<EventTheme::gettysburg>,
    IsPersonalInSeason<EventTheme::easter>,
    [](const GameEvent &event) { return IsPersonal(event, EventType::Login); },
    [](const GameEvent &event) { return IsPersonal(event, EventType::MightyGeneral); },
    IsOpenOfScope<GameEvent::EventScope::SuperWonder>};
static constexpr Choice others[] = {
    [](const GameEvent &event) { return IsPersonal(event, EventType::MiniWonders); },
    [](const GameEvent &event) { return event.Is(EventType::Tasks) && IsOpen(event); },
    [](const GameEvent &event) { return event.Is(EventType::WheelOfFortune) && IsOpen(event); }};

static const GameEvent *FirstByPriority(const std::vector<const GameEvent *> &events, std::span<const Choice> choices) {
    for (const Choice isChosen : choices)
        for (const GameEvent *event : events)
            if (isChosen(*event)) return event;
    return nullptr;
}

static const GameEvent *EarliestShop() {
    const GameEvent *earliest = nullptr;
    for (const ShopEvent &shop : Game::ShopEvents)
        if (IsOpen(shop) && (!earliest || shop.StartDate < earliest->StartDate)) earliest = &shop;
    return earliest;
}

void UIComponentEventsButton::ShowTimeLeft() {
    const AvAGameEvent *battle = CallingBattle();
    const double left = battle ? ToSeconds(battle->StageEnd(battle->CurrentStage()) - Game::ServerNow()) : 0;
    _label->setText(battle ? Overlay::FormatCompactTime(left) : QString());
}

void UIComponentEventsButton::CheckEvents() {
    ShowTimeLeft();
    if (const AvAGameEvent *battle = CallingBattle()) {
        _button->setKind(battle->IsNear() ? Button::Plain : Button::Red);
        return _button->setIcon("avaEvent");
    }
    _button->setKind(Button::Plain);
    const auto active = Game::ActiveGameEvents();
    if (active.empty()) return _button->setIcon("defaultEvent");
    const GameEvent *best = FirstByPriority(active, important);
    if (!best) best = EarliestShop();
    if (!best) best = FirstByPriority(active, others);
    _button->setIcon(IconOf(best ? *best : *active.front()));
}

#include "moc_UIComponentEventsButton.cpp"
