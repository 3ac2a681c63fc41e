#include "ui/overlay/SideButtons.h"
#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "core/GameManager.h"
#include "core/GameViews.h"
#include "events/GameEvent.h"
#include "items/BoosterItems.h"
#include "localization/ScriptLocalization.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "net/RequestManager.h"
#include "state/Booster.h"
#include "state/Game.h"
#include "state/JobCommands.h"
#include "state/User.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UINotification.h"
#include "ui/overlay/OverlayActions.h"

void SideButton::OnClick(const char *metric, const char *screen) {
    connect(_button, &Button::clicked, this, [metric, screen] {
        if (metric) Overlay::LogMetric(metric);
        ScreenManager::Instance()->OpenScreen(screen);
    });
}

// ---- Help for all

void UIComponentHelpAllButton::Awake() { connect(_button, &Button::clicked, this, &UIComponentHelpAllButton::HelpAll); }

void UIComponentHelpAllButton::OnEnable() {
    KeepFresh([this] { UpdateButtonState(); }, GameManager::inCityView, Game::HelpRequests);
}

void UIComponentHelpAllButton::UpdateButtonState() {
    ShowButton(GameManager::inCityView && Game::HelpRequests > 0);
    _notification->ToggleVisibility(Game::HelpRequests);
}

void UIComponentHelpAllButton::HelpAll() {
    GameManager::HelpUsers(Game::AllianceHelpRequests);
    Game::SetAllianceHelpsRequested({});
    StartRoutine(RequestManager::LogMetric("tapOnHelpAll"));
    UINotification::Show(ScriptLocalization::HelpAll(), ScriptLocalization::HelpAllNotification(), "_empty");
}

// ---- Incoming marches

void UIComponentIncomingMarchesButton::Awake() {
    connect(_button, &Button::clicked, this, [] {
        const int tile = Game::GetWatchtowerTileId();
        if (tile == -1) return;
        Overlay::LogMetric("tapCityIncomingMarchesButton");
        GameManager::activeTileId = tile;
        ScreenManager::Instance()->OpenScreen("Building Details");
    });
}

void UIComponentIncomingMarchesButton::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdateView(); }, UpdateIncomingMarches, UpdateRally, UpdateReinforcements,
              GameLoadingHasFinished);
}

void UIComponentIncomingMarchesButton::UpdateView() {
    using enum March::Type;
    const auto &marches = GameManager::m_PlayerIncomingMarches;
    const bool isRallyTarget = Game::m_User && Game::DefensiveRalliesOnUser();
    ShowButton((!marches.empty() || isRallyTarget) && Game::hasWatchtowerBuilding);
    // The worst first.
    static constexpr std::pair<March::Type, const char *> icons[] = {{Attack, "watchtower_attack_icon"},
                                                                     {Rally, "watchtower_offensive_rally_icon"},
                                                                     {Scout, "watchtower_scout_icon"},
                                                                     {Reinforce, "watchtower_reinforcements"},
                                                                     {RallyJoin, "watchtower_defensive_rally_icon"},
                                                                     {Trade, "watchtower_trade_icon"}};
    if (isRallyTarget) return _button->setIcon("watchtower_offensive_rally_icon");
    for (const auto &[type, icon] : icons)
        if (std::any_of(marches.begin(), marches.end(), [t = type](const auto &march) { return march.MarchType == t; }))
            return _button->setIcon(icon);
    _button->setIcon("");
}

void IncomingMarchFrame::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdateView(); }, UpdateIncomingMarches, UpdateRally, UpdateReinforcements,
              GameLoadingHasFinished);
}

void IncomingMarchFrame::UpdateView() {
    isHostile_ = GameManager::IsUnderAttack();
    _frame->setVisible(isHostile_ || !GameManager::m_PlayerIncomingMarches.empty());
    emit isHostileChanged();
}

// ---- Own marches

void UIComponentMarchMenuButton::Awake() { OnClick(nullptr, "March Menu"); }

void UIComponentMarchMenuButton::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { UpdateButtonState(); }, UpdateMarchMenu, UpdateMarchCount, UpdateActiveMarchesViews,
              GameLoadingHasFinished);
}

void UIComponentMarchMenuButton::UpdateButtonState() {
    const auto count = GameManager::m_PlayerMarchesInfo.size() + GameManager::m_PlayerGatheringsInfo.size();
    ShowButton(count > 0);
    _label->setText(QString("%1 / %2").arg(count).arg(Game::m_ActiveMarchesCapacity));
}

// ---- Events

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
    if (event.GameEventScope == UserEvent && event.Type == "tasks") return "tasksEvent" + NameOf(theme);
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

// ---- Boosts

void UIComponentBoostsButton::Awake() { OnClick("tapCityBoostsButton", "Window - Boosters"); }

void UIComponentBoostsButton::OnEnable() {
    KeepFresh([this] { DisplayBoosters(); }, Overlay::everySecond);
}

void UIComponentBoostsButton::DisplayBoosters() {
    constexpr int switchDuration = 4;
    auto &boosts = Game::ActiveBoosts;
    std::erase_if(boosts, [](const Booster &boost) { return boost.Expired(); });
    _label->parentItem()->setVisible(!boosts.empty());
    if (boosts.empty()) return _button->setIcon("boostArrow");
    if (++seconds_ > switchDuration) {
        seconds_ = 1;
        ++shown_;
    }
    shown_ %= boosts.size();
    const Booster &boost = boosts[shown_];
    // Supplies have no picture of their own.
    const auto isNamed = [&boost](const BoosterItemData &kind) { return kind.Name == boost.BoosterName; };
    const bool hasPicture = boost.BoosterName.startsWith("expertise_")
                            || std::any_of(BoosterItemsData.begin(), BoosterItemsData.end(), isNamed);
    _button->setIcon(hasPicture ? boost.BoosterName : "boostArrow");
    _label->setText(boost.TimeLeftString());
}

// ---- City and kingdom

void UIComponentSwitchViewButton::Awake() {
    connect(_button, &Button::clicked, this, [] { GameManager::SwitchGameView(); });
}

void UIComponentSwitchViewButton::OnEnable() {
    WhileActive(GameManager::inCityView.Subscribe([this](bool) { CheckSwitchButtonState(); }));
    for (auto *event : {&GameManager::OnRefreshUser, &GameManager::GameLoadingHasFinished, &UIWindow::OpenWindow,
                        &UIWindow::CloseWindow})
        WhileActive(event->Subscribe([this] { CheckSwitchButtonState(); }));
    WhileActive(GameManager::BottomLoaders.Subscribe([this](int waits) { _button->setLoading(waits > 0); }));
}

void UIComponentSwitchViewButton::Start() {
    ScreenManager &screens = *ScreenManager::Instance();
    for (auto *event : {&screens.onScreenShow, &screens.onScreenHide})
        WhileAlive(event->Subscribe([this](BaseScreen *) { CheckSwitchButtonState(); }));
}

// At the next frame, when all that changes together has changed.
void UIComponentSwitchViewButton::CheckSwitchButtonState() {
    check_ = FrameLoop::OnNextFrame([this] { ShowWhereItLeads(); });
}

// Back to the view when something covers it, else to the other one.
void UIComponentSwitchViewButton::ShowWhereItLeads() {
    const bool toKingdom = GameManager::inCityView != GameManager::IsViewCovered();
    _button->setIcon(toKingdom ? "world_view_icon" : "kingdom_view_icon");
    const bool isOnBattlefield = Game::m_User && Game::m_User->IsInAvABattlefield();
    _button->setText(!toKingdom        ? ScriptLocalization::City()
                     : isOnBattlefield ? ScriptLocalization::AvADuelTown()
                                       : ScriptLocalization::Kingdom());
}

#include "moc_SideButtons.cpp"
