#include "ui/overlay/UIComponentEventsButton.h"
#include "core/GameManager.h"
#include "events/GameEvent.h"
#include "ui/overlay/OverlayActions.h"

void UIComponentEventsButton::Awake() { OnClick("tapCityEventsButton", "Events"); }

void UIComponentEventsButton::OnEnable() {
    KeepFresh([this] { CheckEvents(); }, GameManager::UpdateEventPoints, GameManager::GameLoadingHasFinished);
}

static QString IconOf(const GameEvent &event) {
    using enum GameEvent::EventScope;
    const EventTheme theme = event.EventTheme;
    const auto byTheme = [theme](std::initializer_list<std::pair<EventTheme, const char *>> icons, const char *other) {
        for (const auto &[season, icon] : icons)
            if (season == theme) return icon;
        return other;
    };
    if (event.GameEventScope == UserEvent && event.Type == "login")
        return byTheme({{EventTheme::Anniversary, "loginAnniversaryEvent"},
                        {EventTheme::FathersDay, "loginFathersDayEvent"},
                        {EventTheme::NewPlayer, "loginNewPlayerEvent"}},
                       "loginEvent");
    if (event.GameEventScope == UserEvent && event.Type == "welcomeBack") return "eventWelcomeBack";
    if (event.GameEventScope == UserEvent && event.Type == "tasks")
        return event.IsWelcomeBackEvent ? "returning-player-event-icon" : "tasksEvent" + NameOf(theme);
    if (event.GameEventScope == UserEvent && event.Type == "wheelOfFortune")
        return "eventWheelOfFortune" + NameOf(theme);
    if ((event.GameEventScope == UserEvent || event.GameEventScope == AllianceEvent) && event.Type == "miniWonders")
        return theme == EventTheme::Christmas ? "miniWondersChristmasEvent" : "miniWondersEvent";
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

void UIComponentEventsButton::CheckEvents() {
    using enum GameEvent::EventScope;
    const auto active = Game::ActiveGameEvents();
    if (active.empty()) return _button->setIcon("defaultEvent");
    const auto isOpen = [](const GameEvent &event) { return event.State() != GameEvent::EventState::Finished; };
    const auto ofUser = [](const char *type) {
        return [type](const GameEvent &e) { return e.GameEventScope == UserEvent && e.Type == QLatin1String(type); };
    };
    const auto inSeason = [](EventTheme theme) {
        return [theme](const GameEvent &e) { return e.GameEventScope == UserEvent && e.EventTheme == theme; };
    };
    const auto open = [isOpen](GameEvent::EventScope scope) {
        return [=](const GameEvent &e) { return e.GameEventScope == scope && isOpen(e); };
    };
    const auto openType = [isOpen](const char *type) {
        return [=](const GameEvent &e) { return e.Type == QLatin1String(type) && isOpen(e); };
    };
    const auto first = [&active](const std::function<bool(const GameEvent &)> &fits) -> const GameEvent * {
        for (const GameEvent *event : active)
            if (fits(*event)) return event;
        return nullptr;
    };
    const GameEvent *best = nullptr;
    // What the players must not miss goes first.
    for (const std::function<bool(const GameEvent &)> &fits :
         std::initializer_list<std::function<bool(const GameEvent &)>>{
             ofUser("welcomeBack"), open(AvA), open(Immigrate), inSeason(EventTheme::Christmas),
             inSeason(EventTheme::Halloween), inSeason(EventTheme::gettysburg), inSeason(EventTheme::easter),
             ofUser("login"), ofUser("mightyGeneral"), open(SuperWonder)})
        if ((best = first(fits))) break;
    if (!best)
        for (const auto &shop : Game::ShopEvents)
            if (isOpen(shop) && (!best || shop.StartDate < best->StartDate)) best = &shop;
    for (const char *type : {"miniWonders", "tasks", "wheelOfFortune"})
        if (!best) best = first(type == QLatin1String("miniWonders") ? std::function(ofUser(type)) : openType(type));
    _button->setIcon(IconOf(best ? *best : *active.front()));
}

#include "moc_UIComponentEventsButton.cpp"
