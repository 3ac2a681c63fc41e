#include "overlay/UIComponentEventsButton.h"
#include "core/ChangeEvents.h"
#include "core/GameSwitcher.h"
#include "events/EventDoors.h"
#include "events/EventNews.h"
#include "events/GameEvent.h"
#include "events/shop/ShopEvent.h"
#include <span>

void UIComponentEventsButton::Awake() { OnClick("tapCityEventsButton", EventDoors::OpenEvents); }

void UIComponentEventsButton::OnEnable() {
    KeepFresh([this] { CheckEvents(); }, GameManager::UpdateEventPoints, GameManager::GameLoadingHasFinished);
}

static bool IsOpen(const GameEvent &event) { return event.State() != GameEvent::EventState::Finished; }
static bool IsPlayers(const GameEvent &event, const char *type) {
    return event.GameEventScope == GameEvent::EventScope::UserEvent && event.Type == type;
}

static QString IconOf(const GameEvent &event) {
    using enum GameEvent::EventScope;
    const EventTheme theme = event.EventTheme;
    const auto byTheme = [theme](std::initializer_list<std::pair<EventTheme, const char *>> icons, const char *other) {
        for (const auto &[season, icon] : icons)
            if (season == theme) return icon;
        return other;
    };
    if (IsPlayers(event, "login"))
        return byTheme({{EventTheme::Anniversary, "loginAnniversaryEvent"},
                        {EventTheme::FathersDay, "loginFathersDayEvent"},
                        {EventTheme::NewPlayer, "loginNewPlayerEvent"}},
                       "loginEvent");
    if (IsPlayers(event, "welcomeBack")) return "eventWelcomeBack";
    if (IsPlayers(event, "tasks"))
        return event.IsWelcomeBackEvent ? "returning-player-event-icon" : "tasksEvent" + TermOf(theme);
    if (IsPlayers(event, "wheelOfFortune")) return "eventWheelOfFortune" + TermOf(theme);
    if ((event.GameEventScope == UserEvent || event.GameEventScope == AllianceEvent) && event.Type == "miniWonders")
        return theme == EventTheme::Christmas ? "miniWondersChristmasEvent" : "miniWondersEvent";
    if (GameSwitcherSettings::IsOrlu() && IsPlayers(event, "mightyGeneral"))
        return theme == EventTheme::Christmas ? "mightyGeneralEventWinter" : "mightyGeneralEvent";
    switch (event.GameEventScope) {
    case UserEvent:
        return byTheme({{EventTheme::Halloween, "eventHalloween"},
                        {EventTheme::Christmas, "userEventChristmas"},
                        {EventTheme::ThanksGiving, "eventGrindThanksGiving"},
                        {EventTheme::easter, "eventGrindEaster"},
                        {EventTheme::gettysburg, "eventGrindGettysburg"}},
                       "defaultEvent");
    case ShopEvent:
        return byTheme({{EventTheme::Christmas, "shopEventChristmas"},
                        {EventTheme::stPatrick, "eventStPatrick"},
                        {EventTheme::easter, "shopEventEaster"},
                        {EventTheme::supershop, "superWonderEvent"},
                        {EventTheme::FathersDay, "eventFathersDay"}},
                       "shopEvent");
    case SuperWonder:
        return "superWonderEvent";
    case Immigrate:
        return "immigrateEvent";
    case AvA:
        return "avaEvent";
    default:
        return "defaultEvent";
    }
}

template<EventTheme season> static bool IsPlayersIn(const GameEvent &event) {
    return event.GameEventScope == GameEvent::EventScope::UserEvent && event.EventTheme == season;
}
template<GameEvent::EventScope scope> static bool IsOpenAs(const GameEvent &event) {
    return event.GameEventScope == scope && IsOpen(event);
}

// What the players must not miss goes first. The event shops come in between.
using Choice = bool (*)(const GameEvent &event);
static constexpr Choice important[] = {[](const GameEvent &event) { return IsPlayers(event, "welcomeBack"); },
                                       IsOpenAs<GameEvent::EventScope::AvA>,
                                       IsOpenAs<GameEvent::EventScope::Immigrate>,
                                       IsPlayersIn<EventTheme::Christmas>,
                                       IsPlayersIn<EventTheme::Halloween>,
                                       IsPlayersIn<EventTheme::gettysburg>,
                                       IsPlayersIn<EventTheme::easter>,
                                       [](const GameEvent &event) { return IsPlayers(event, "login"); },
                                       [](const GameEvent &event) { return IsPlayers(event, "mightyGeneral"); },
                                       IsOpenAs<GameEvent::EventScope::SuperWonder>};
static constexpr Choice others[] = {
    [](const GameEvent &event) { return IsPlayers(event, "miniWonders"); },
    [](const GameEvent &event) { return event.Type == "tasks" && IsOpen(event); },
    [](const GameEvent &event) { return event.Type == "wheelOfFortune" && IsOpen(event); }};

static const GameEvent *First(const std::vector<const GameEvent *> &events, std::span<const Choice> choices) {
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

void UIComponentEventsButton::CheckEvents() {
    const auto active = Game::ActiveGameEvents();
    if (active.empty()) return _button->setIcon("defaultEvent");
    const GameEvent *best = First(active, important);
    if (!best) best = EarliestShop();
    if (!best) best = First(active, others);
    _button->setIcon(IconOf(best ? *best : *active.front()));
}

#include "moc_UIComponentEventsButton.cpp"
