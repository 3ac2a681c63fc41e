#include "events/EventDoors.h"
#include "ava/AvADoors.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "events/EventAppearance.h"
#include "events/EventCommands.h"
#include "events/EventRewards.h"
#include "events/EventRules.h"
#include "events/GameEvent.h"
#include "events/savings/UIWindowPiggyBankEvent.h"
#include "events/shop/UIWindowShopEvent.h"
#include "events/window/UIModalEventHowToScorePoints.h"
#include "events/window/UIWindowEvents.h"
#include "items/BlackMarket.h"
#include "items/ItemDoors.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "store/StoreDefinitions.h"
#include "store/StoreDoors.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;
using enum EventType;

static void LogOpenEventDetails(const GameEvent &event) {
    RequestManager::LogMetric("openEventDetails", {{"name", NameOf(TypeOf(event)).toStdString()},
                                                   {"scope", Extensions::NameOf(event.GameEventScope).toStdString()},
                                                   {"state", Extensions::NameOf(event.State()).toStdString()}});
}

// Announced events have no details, so this opens their rules or how to score points, or says that there is nothing to
// see yet. Returns whether to log it.
static bool OpenAnnounced(const GameEvent &event) {
    const EventTypeInfo &info = TypeInfoOf(event);
    const bool hasActions = UIModalEventHowToScorePoints::HasActions(event);
    if (info.Has(EventTypeInfo::ShowsNothing) || (!hasActions && RulesOf(event).Paragraphs.isEmpty())) {
        UINotification::ShowFailure(Texts::Notice(), Texts::EventCalendarGoToUpcomingButton());
        return false;
    }
    if (info.Has(EventTypeInfo::ShowsRules) || !hasActions)
        EventDoors::OpenHowItWorks(event);
    else
        UIModalEventHowToScorePoints::Open(event.Id);
    return info.type != Immigrate;
}

static void OpenPiggyBank(int eventId) {
    RequestManager::LogMetric("tapCityPiggyBankButton", {{"location", "events"}});
    UIWindowPiggyBankEvent::Open(eventId);
}

// Event types with their own window instead of details. It opens above the list, which keeps its position.
static void (*WindowOf(EventType type))(int eventId) {
    constexpr std::pair<EventType, void (*)(int)> windows[] = {
        {PiggyBank, OpenPiggyBank},
        {VipShop, [](int) { StoreDoors::OpenVipShop(); }},
        {BlackMarket, [](int) { ItemDoors::OpenBlackMarket(); }},
        {AvA, AvADoors::OpenEvent},
        {ChainPromo, [](int) { StoreDoors::OpenTab(StoreTab::ChainPromo); }},
        {RechargeRewards, [](int) { StoreDoors::OpenTab(StoreTab::Event); }},
        {WebShopRewards, [](int) { StoreDoors::OpenWebShop(); }}};
    for (const auto &[of, open] : windows)
        if (of == type) return open;
    return IsShop(type) ? UIWindowShopEvent::Open : nullptr;
}

static const GameEvent *FindEventFor(const Item &token) {
    if (const ShopEvent *shop = Game::FindShopFor(token.IntegerId())) return shop;
    const auto *data = token.As<BaseItemToken>();
    const bool isPassport = data && data->TokenType == TokenType::Immigrate;
    return Game::FindEvent([&](const GameEvent &event) {
        if (isPassport) return event.IsRunning() && event.Is(Immigrate);
        return event.SpendTokenId == token.IntegerId() && event.State() != GameEvent::EventState::Announced
               && !event.IsClaimOver(); // until then, its window takes tokens
    });
}

bool EventDoors::IsAccepted(const Item &token) { return FindEventFor(token); }

void EventDoors::OpenForToken(const Item &token) {
    if (const GameEvent *event = FindEventFor(token)) OpenListed(event->Id, event->IsShop());
}

void EventDoors::Open(int eventId, bool isShop) {
    const GameEvent *event = isShop ? Game::FindShopEvent(eventId) : Game::FindEvent(eventId);
    if (!event || (!isShop && event->IsClaimOver())) // the calendar still shows it
        return UINotification::ShowFailure(Texts::Notice(), Texts::EventCalendarGoToFinishedButton());
    GameManager::MarkEventSeen(eventId);
    const EventTypeInfo &info = TypeInfoOf(*event);
    if (const auto open = WindowOf(info.type)) {
        open(eventId);
    } else if (info.Has(EventTypeInfo::OpenAtOnce) || event->State() != GameEvent::EventState::Announced) {
        UIWindowEvents::ShowEventDetails(eventId);
    } else if (!OpenAnnounced(*event)) {
        return;
    }
    LogOpenEventDetails(*event);
}

bool EventDoors::HasRankings(const GameEvent &event) { return TypeInfoOf(event).Has(EventTypeInfo::Rankings); }

void EventDoors::OpenRankings(int eventId) {
    if (const GameEvent *event = Game::FindEvent(eventId)) OpenRankings(*event);
}

bool EventDoors::HasInformation(const GameEvent &event) { return TypeInfoOf(event).Has(EventTypeInfo::Information); }

// Short rules are shown in a tooltip.
void EventDoors::ShowInformation(int eventId, const QQuickItem &pressed) {
    const GameEvent *event = Game::FindEvent(eventId);
    if (!event) return;
    const EventTypeInfo &info = TypeInfoOf(*event);
    if (info.type == WheelOfFortune) RequestManager::LogMetric("tapWheelOfFortuneListingInfoButton");
    if (info.Has(EventTypeInfo::ShortRules))
        UITooltip::Show(pressed, EventAppearance::TitleOf(*event), RulesOf(*event).Paragraphs.join("\n\n"));
    else
        OpenHowItWorks(*event);
}

// ---- What players would lose

// Those of a collection bring prizes until the last one is reached.
static bool HasUsefulTokens(const GameEvent &event) {
    const auto &progress = event.MainDetails();
    return event.Is(Grind) && progress && !progress->HasGotAllRewards()
           && Game::m_Items.GetItemsNoOwned(event.SpendTokenId) > 0;
}

static Unclaimed LeftIn(const GameEvent &event, DateTime end) {
    return {.id = QString("%1%2.%3").arg(event.IsShop() ? "shop" : "event").arg(event.Id).arg(int(event.State())),
            .title = EventAppearance::TitleOf(event),
            .icon = EventAppearance::IconOf(event),
            .end = end,
            .open = [id = event.Id, isShop = event.IsShop()] { EventDoors::OpenListed(id, isShop); }};
}

// The free spins of a wheel are for today only.
static DateTime EndOf(const GameEvent &event) {
    const auto &wheel = event.WheelOfFortuneData;
    const bool hasSpins = wheel && wheel->Spins.FreeSpins > 0 && event.State() == GameEvent::EventState::Active;
    if (hasSpins) return std::min<DateTime>(Game::NextDay(), event.FinishDate);
    return std::max(event.FinishDate, event.ClaimByDate); // the servers may name no time for claiming
}

std::vector<Unclaimed> EventDoors::UnclaimedPrizes() {
    std::vector<Unclaimed> prizes;
    for (const GameEvent &event : Game::m_GameEvents) {
        // A whole event leads to the prizes of its stages, and a running battle counts the call to join it.
        const bool isRunningBattle = event.Is(AvA) && event.IsRunning();
        if (event.IsStoreEvent() || event.Is(PiggyBank) || event.IsStage() || isRunningBattle) continue;
        const bool isAnnounced = event.State() == GameEvent::EventState::Announced;
        if (!isAnnounced && (Game::CountNotificationsOf(event) > 0 || HasUsefulTokens(event)))
            prizes.push_back(LeftIn(event, EndOf(event)));
    }
    return prizes;
}

std::vector<Unclaimed> EventDoors::UnclaimedTokens() {
    std::vector<Unclaimed> tokens;
    for (const ShopEvent &shop : Game::ShopEvents)
        if (shop.IsRunning() && shop.CanTrade()) tokens.push_back(LeftIn(shop, shop.FinishDate));
    return tokens;
}
