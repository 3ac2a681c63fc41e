#include "events/EventDoors.h"
#include "ava/AvADoors.h"
#include "core/utils/Constants.h"
#include "core/utils/Enums.h"
#include "events/EventCommands.h"
#include "events/EventLook.h"
#include "events/GameEvent.h"
#include "events/shop/UIWindowShopEvent.h"
#include "events/window/UIModalEventHowToScorePoints.h"
#include "events/window/UIWindowEvents.h"
#include "items/BlackMarket.h"
#include "items/ItemDoors.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "store/StoreDoors.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;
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

// One that is still to come has no details: its rules take their place. False where there is nothing to tell.
static bool OpenAnnounced(const GameEvent &event) {
    const EventType type = TypeOf(event);
    if (type == Login || type == SpecialFort || type == WelcomeBack) return false;
    if (type == Grind || type == MightyGeneral || type == Immigrate)
        EventDoors::OpenHowItWorks(event);
    else
        UIModalEventHowToScorePoints::Open(event.Id);
    return type != Immigrate;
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
    if (!event) return; // gone meanwhile
    const EventType type = TypeOf(*event);
    const bool hasDetails = type == Tasks || event->State() != GameEvent::EventState::Announced;
    if (type == PiggyBank) {
        RequestManager::LogMetric("tapCityPiggyBankButton", {{"location", "events"}});
        GameManager::MarkEventSeen(eventId);
        ScreenManager::Instance()->OpenScreen("Piggybank Event Window");
    } else if (type == VipShop) {
        GameManager::MarkEventSeen(eventId);
        StoreDoors::OpenVipShop();
    } else if (type == BlackMarket) {
        GameManager::MarkEventSeen(eventId);
        ItemDoors::OpenBlackMarket();
    } else if (type == AvA) {
        AvADoors::OpenEvent();
    } else if (IsShop(type)) {
        GameManager::MarkEventSeen(eventId);
        UIWindowShopEvent::Open(eventId);
    } else if (hasDetails) {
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

// Where the rules are short, a tooltip tells them.
void EventDoors::ShowInformation(int eventId, const QQuickItem &pressed) {
    const GameEvent *event = Find(eventId);
    if (!event) return;
    const EventType type = TypeOf(*event);
    if (type == WheelOfFortune) RequestManager::LogMetric("tapWheelOfFortuneListingInfoButton");
    const QString hint = type == Login || type == WelcomeBack ? Texts::LoginEventDescription()
                         : type == Permanent                  ? Texts::PermanentEventInfoDescription()
                         : type == MonsterProgress            ? Texts::MonsterProgressEventInfoDescription()
                         : type == BlackMarket                ? Texts::BlackMarketGenericEventInfo()
                         : type == VipShop                    ? Texts::VipShopEventInfo()
                                                              : QString();
    if (hint.isEmpty())
        EventDoors::OpenHowItWorks(*event);
    else
        UITooltip::Show(pressed, EventLook::TitleOf(*event), hint);
}
