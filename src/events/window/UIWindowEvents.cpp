#include "events/window/UIWindowEvents.h"
#include "city/scene/SnowFX.h"
#include "core/device/PerformanceManager.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/EventDoors.h"
#include "events/EventRewards.h"
#include "events/shop/ShopEvent.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Events", "Client/Events/UIWindowEvents.qml");

namespace Texts = ScriptLocalization;
using State = GameEvent::EventState;

// ---- The listed events and their order

// Stages are part of their event, unless that is over or cancelled before them. Store events are listed in the store.
static bool IsListed(const GameEvent &event) {
    const GameEvent *whole = event.IsStage() ? Game::FindEvent(event.ParentEventId) : nullptr;
    return (!whole || whole->IsClaimOver()) && !event.IsStoreEvent() && !event.IsClaimOver();
}

static std::vector<const GameEvent *> ListedEvents() {
    std::vector<const GameEvent *> events;
    for (const GameEvent &event : Game::m_GameEvents)
        if (IsListed(event)) events.push_back(&event);
    for (const ShopEvent &shop : Game::ShopEvents) events.push_back(&shop);
    using Scope = GameEvent::EventScope;
    // Otherwise they stay in the order of the servers.
    std::ranges::stable_sort(events, {}, [](const GameEvent *event) {
        const State state = event->State();
        const Scope scope = event->GameEventScope;
        const int group = state == State::Active                   ? 0
                          : state == State::Announced              ? 3
                          : Game::CountNotificationsOf(*event) > 0 ? 1 // prizes that players would lose
                                                                   : 2;
        const int kind = scope == Scope::ShopEvent           ? 0
                         : scope == Scope::SuperWonder       ? 1
                         : event->Is(EventType::WelcomeBack) ? 2
                                                             : 3;
        return std::pair(group, kind);
    });
    return events;
}

static QString TitleOf(State state) {
    return state == State::Active     ? Texts::EventActiveState()
           : state == State::Finished ? Texts::EventFinishedState()
                                      : Texts::EventUpcomingState();
}

// ---- Opening the window

void EventDoors::OpenEvents() { ScreenManager::Instance()->OpenScreen("Events"); }

void EventDoors::OpenFirst(EventType type) {
    if (const GameEvent *sale = StoreGameEvents::Find(type); sale && sale->IsStoreEvent()) return Open(sale->Id, false);
    const auto events = ListedEvents();
    const auto found = std::ranges::find(events, type, [](const GameEvent *event) { return TypeOf(*event); });
    OpenListed(found == events.end() ? 0 : (*found)->Id, IsShop(type));
}

void EventDoors::OpenListed(int eventId, bool isShop) {
    const GameEvent *event = isShop ? nullptr : Game::FindEvent(eventId);
    if (event && event->IsStoreEvent()) return Open(eventId, false);
    ScreenManager::Instance()->OpenScreen<UIWindowEvents>("Events",
                                                          [=](UIWindowEvents &) { EventDoors::Open(eventId, isShop); });
}

void UIWindowEvents::ShowEventDetails(int eventId) {
    ScreenManager::Instance()->OpenScreen<UIWindowEvents>("Events", [eventId](UIWindowEvents &window) {
        if (window.IsShown() && window.isVisible())
            window.SetDetails(eventId);
        else
            window.eventToOpen_ = eventId;
    });
}

// ---- The window

void UIWindowEvents::Awake() {
    _backButton->SetButtonActions([this] { ShowEventList(); }); // the back key clicks it too
    _eventDetails->onEventGone = [this] { ShowEventList(); };
}

void UIWindowEvents::OnEnable() {
    using namespace GameManager;
    WhileActive(OnEventPrizeWon.Subscribe([this](int eventId) {
        const GameEvent *event = Game::FindEvent(eventId);
        if (!event || event->EventTheme != EventTheme::Anniversary) return;
        ++confetti_;
        emit confettiThrown();
    }));
    KeepFresh([this] { DisplayActiveEvents(); }, UpdateEventPoints, OnClaimedGameEventRewardsAction,
              OnUnlockEventPassAction, UpdateTasksEventTasks, UpdateStorePacks);
}

void UIWindowEvents::OnShow() {
    ShowEventList();
    ReturnToStart(*_eventDisplayScroller);
    if (const auto event = std::exchange(eventToOpen_, std::nullopt)) SetDetails(*event);
}

// It snows only if snow is switched on and the device is fast enough.
void UIWindowEvents::SetWinterTheme(bool isActive) {
    _winterThemedBackground->setVisible(isActive);
    _snowEffect->setVisible(isActive && PerformanceManager::CanUseParticles() && GameManager::IsSnowFXOn());
}

void UIWindowEvents::SetDetails(int eventId) {
    const GameEvent *event = Game::FindEvent(eventId);
    SetWinterTheme(event && event->EventTheme == EventTheme::Christmas);
    _eventDisplayScroller->setVisible(false);
    _emptyText->setVisible(false);
    _backButton->setVisible(true);
    _eventDetails->setVisible(true);
    FadeIn(*_eventDetails);
    _eventDetails->Set(eventId);
}

void UIWindowEvents::ShowEventList() {
    SetWinterTheme(false);
    _eventDetails->setVisible(false);
    _backButton->setVisible(false);
    _eventDisplayScroller->setVisible(true);
    FadeIn(*_eventDisplayScroller);
    DisplayActiveEvents();
}

void UIWindowEvents::FadeIn(QQuickItem &view) {
    const bool isOpening = IsTransitioning(); // the whole window fades in then
    fade_.StopAll();
    view.setOpacity(isOpening ? 1 : 0);
    if (!isOpening) fade_.Start(Tween(0.3, QEasingCurve::OutCubic, [&view](double t) { view.setOpacity(t); }));
}

void UIWindowEvents::DisplayActiveEvents() {
    data_.clear();
    std::optional<State> last;
    for (const GameEvent *event : ListedEvents()) {
        const State state = event->State();
        data_.push_back({event->Id, event->IsShop(), last == state ? QString() : TitleOf(state)});
        last = state;
    }
    _emptyText->setVisible(data_.empty() && _eventDisplayScroller->isVisible());
    const auto keyOf = [](const Entry &entry) { return std::pair(entry.isShop, entry.id); };
    _eventDisplayScroller->Fill<UIEventRow>(KeysOf(data_, keyOf), [this](UIEventRow &row, int i) {
        const Entry &entry = data_[static_cast<std::size_t>(i)];
        row._header->Set(entry.header);
        const GameEvent *event = entry.isShop ? Game::FindShopEvent(entry.id) : Game::FindEvent(entry.id);
        if (event) row._card->Set(*event, false, [this] { DisplayActiveEvents(); });
    });
}

#include "moc_UIWindowEvents.cpp"
