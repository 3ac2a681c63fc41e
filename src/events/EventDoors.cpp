#include "events/EventDoors.h"
#include "ava/AvADoors.h"
#include "core/utils/Enums.h"
#include "events/EventCommands.h"
#include "events/EventLook.h"
#include "events/EventRules.h"
#include "events/GameEvent.h"
#include "events/shop/UIWindowShopEvent.h"
#include "events/window/UIModalEventHowToScorePoints.h"
#include "events/window/UIWindowEvents.h"
#include "items/BlackMarket.h"
#include "items/ItemDoors.h"
#include "net/RequestManager.h"
#include "store/StoreDefinitions.h"
#include "store/StoreDoors.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UITooltip.h"

using enum EventType;

static const GameEvent *Find(int eventId) {
    const GameEvent *event = Game::FindEvent(eventId);
    return event ? event : Game::FindShopEvent(eventId);
}

static void LogOpenEventDetails(const GameEvent &event) {
    RequestManager::LogMetric("openEventDetails", {{"name", NameOf(TypeOf(event)).toStdString()},
                                                   {"scope", Extensions::NameOf(event.GameEventScope).toStdString()},
                                                   {"state", Extensions::NameOf(event.State()).toStdString()}});
}

// Announced events have no details, so this opens their rules or how to score points, if anything. Returns whether to
// log it.
static bool OpenAnnounced(const GameEvent &event) {
    const EventKind &kind = KindOf(event);
    if (kind.Has(EventKind::TellsNothing)) return false;
    if (kind.Has(EventKind::TellsRules))
        EventDoors::OpenHowItWorks(event);
    else
        UIModalEventHowToScorePoints::Open(event.Id);
    return kind.type != Immigrate;
}

static void OpenPiggyBank(int) {
    RequestManager::LogMetric("tapCityPiggyBankButton", {{"location", "events"}});
    ScreenManager::Instance()->OpenScreen("Piggybank Event Window");
}

// Event types with their own window instead of details. It opens above the list, which keeps its position.
static void (*WindowOf(EventType type))(int eventId) {
    constexpr std::pair<EventType, void (*)(int)> windows[] = {
        {PiggyBank, OpenPiggyBank},
        {VipShop, [](int) { StoreDoors::OpenVipShop(); }},
        {BlackMarket, [](int) { ItemDoors::OpenBlackMarket(); }},
        {AvA, [](int) { AvADoors::OpenEvent(); }},
        {ChainPromo, [](int) { StoreDoors::OpenEvent(StoreTab::ChainPromo); }},
        {RechargeRewards, [](int) { StoreDoors::OpenEvent(StoreTab::Event); }},
        {WebShopRewards, [](int) { StoreDoors::OpenWebShop(); }}};
    for (const auto &[kind, open] : windows)
        if (kind == type) return open;
    return IsShop(type) ? UIWindowShopEvent::Open : nullptr;
}

static const GameEvent *TakerOf(const Item &token) {
    if (const ShopEvent *shop = Game::FindShopFor(token.IntegerId())) return shop;
    return Game::FindEvent(
        [&](const GameEvent &event) { return event.IsRunning() && event.SpendTokenId == token.IntegerId(); });
}

bool EventDoors::IsTaken(const Item &token) { return TakerOf(token); }

void EventDoors::OpenFor(const Item &token) {
    if (const GameEvent *event = TakerOf(token)) OpenListed(event->Id);
}

void EventDoors::Open(int eventId) {
    const GameEvent *event = Find(eventId);
    if (!event) return; // no longer exists
    const EventKind &kind = KindOf(*event);
    if (const auto open = WindowOf(kind.type)) {
        if (kind.type != AvA) GameManager::MarkEventSeen(eventId);
        open(eventId);
    } else if (kind.Has(EventKind::OpenAtOnce) || event->State() != GameEvent::EventState::Announced) {
        UIWindowEvents::ShowEventDetails(eventId);
    } else if (!OpenAnnounced(*event)) {
        return;
    }
    LogOpenEventDetails(*event);
}

bool EventDoors::HasRankings(const GameEvent &event) { return KindOf(event).Has(EventKind::Rankings); }

void EventDoors::OpenRankings(int eventId) {
    if (const GameEvent *event = Game::FindEvent(eventId)) OpenRankings(*event);
}

bool EventDoors::HasInformation(const GameEvent &event) { return KindOf(event).Has(EventKind::Information); }

// Short rules are shown in a tooltip.
void EventDoors::ShowInformation(int eventId, const QQuickItem &pressed) {
    const GameEvent *event = Find(eventId);
    if (!event) return;
    const EventKind &kind = KindOf(*event);
    if (kind.type == WheelOfFortune) RequestManager::LogMetric("tapWheelOfFortuneListingInfoButton");
    if (kind.Has(EventKind::ShortRules))
        UITooltip::Show(pressed, EventLook::TitleOf(*event), RulesOf(*event).Paragraphs.join("\n\n"));
    else
        OpenHowItWorks(*event);
}
