#include "events/EventLook.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "events/GameEvent.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;
using Scope = GameEvent::EventScope;

namespace {

QString TasksOf(const GameEvent &event) { return event.IsWelcomeBackEvent ? "ReturnTasks" : "FiveDayTasks"; }

// One that this version doesn't know is called a challenge.
QString TextOfKind(const GameEvent &event, const QString &part) {
    const QString text = Localization::Text(Utils::UppercaseFirst(event.Type) + part);
    return text.isEmpty() ? Localization::Text("Challenge" + part) : text;
}

// Those that count purchases, here or in the web shop. The store calls Christmas the winter.
QString PurchaseTitle(const GameEvent &event) {
    const QString title = event.Type.endsWith("webshop") ? "RechargeRewardsWebshopTitle" : "RechargeRewardsTitle",
                  kind = event.GoldRushBuyPacksEventType ? "AnyPack" : "";
    const QString ofWinter =
        event.EventTheme == EventTheme::Christmas ? Localization::Text(title + "Winter" + kind) : QString();
    return ofWinter.isEmpty() ? SeasonText(title, event.EventTheme, kind) : ofWinter;
}

} // namespace

QString EventLook::TitleOf(const GameEvent &event) {
    if (event.Type == "chainPromo") return Texts::ChainDealTitle();
    if (event.Type.startsWith("recharge-rewards")) return PurchaseTitle(event);
    if (event.GameEventScope == Scope::SuperWonder) return Texts::SuperWonderEventTitle();
    const EventTheme theme = event.EventTheme;
    switch (TypeOf(event)) {
    case EventType::WelcomeBack:
        return Localization::Text("LoginWelcomeBackEventTitle");
    case EventType::Grind:
        return SeasonText("Grind", theme, "Title");
    case EventType::PiggyBank:
        return SeasonText("PiggyBank", theme);
    case EventType::SpecialFort:
    case EventType::BlackMarket:
    case EventType::VipShop:
    case EventType::Monsters:
    case EventType::Forts:
    case EventType::MightyGeneral:
        return SeasonText(Utils::UppercaseFirst(event.Type), theme, "EventTitle");
    case EventType::BattlePass:
        return Localization::Text(theme == EventTheme::NewPlayer ? "BattlePassEventTitleNewPlayer"
                                                                 : "BattlePassEventTitle");
    case EventType::CrossPromo:
        return Localization::Text("CrossPromoEventTitle");
    case EventType::Tasks:
        return SeasonText(TasksOf(event) + "EventTitle", theme);
    case EventType::WheelOfFortune:
    case EventType::Login:
        return SeasonText(Utils::UppercaseFirst(event.Type) + "EventTitle", theme);
    case EventType::GenericShop:
    case EventType::SuperShop:
    case EventType::StPatrickShop:
    case EventType::ChristmasShop:
    case EventType::EasterShop:
    case EventType::FathersDayShop:
    case EventType::HalloweenShop:
        return SeasonText("ShopEventTitle", theme);
    default:
        return TextOfKind(event, "EventTitle");
    }
}

QString EventLook::DescriptionOf(const GameEvent &event) {
    const EventTheme theme = event.EventTheme;
    switch (TypeOf(event)) {
    case EventType::SpecialFort:
        return SeasonText("SpecialFort", theme, "EventDescription");
    case EventType::Grind:
        return SeasonText("Grind", theme, "Description");
    case EventType::PiggyBank:
        return SeasonText("PiggyBank", theme, "Description");
    case EventType::Tasks:
        return SeasonText(TasksOf(event), theme, "EventDescription");
    case EventType::CrossPromo:
        return Localization::Text("CrossPromoEventDescription");
    default:
        return TextOfKind(event, "EventDescription");
    }
}

QString EventLook::CategoryOf(const GameEvent &event) {
    switch (event.GameEventScope) {
    case Scope::AllianceEvent:
        return Texts::AllianceEventTitle();
    case Scope::KVKEvent:
        return Texts::KvkEventTitle();
    case Scope::AvA:
        return Texts::AvaEventType();
    case Scope::ShopEvent:
        return Texts::ShopEvent();
    case Scope::SuperWonder:
        return {};
    default:
        break;
    }
    switch (TypeOf(event)) {
    case EventType::BlackMarket:
        return Texts::BlackMarketEventDescription();
    case EventType::VipShop:
        return Texts::VipShopEventDescription();
    case EventType::MightyGeneral:
        return Texts::MightyGeneralEventTitle();
    default:
        return Texts::PlayerEventButton();
    }
}

QString EventLook::DifficultyOf(const GameEvent &event) {
    const QString difficulty = event.Difficulty == "easy"         ? Texts::EventsDifficultyEasy()
                               : event.Difficulty == "normal"     ? Texts::EventsDifficultyNormal()
                               : event.Difficulty == "hard"       ? Texts::EventsDifficultyHard()
                               : event.Difficulty == "impossible" ? Texts::EventsDifficultyImpossible()
                                                                  : QString();
    return difficulty.isEmpty() ? difficulty : Texts::EventsDifficulty().replace("{DIFFICULTY}", difficulty);
}

// ---- Pictures

static QString ShopIcon(EventTheme theme) {
    switch (theme) {
    case EventTheme::stPatrick:
        return "eventStPatrick";
    case EventTheme::FathersDay:
        return "eventFathersDay";
    case EventTheme::supershop:
        return "superWonderEvent";
    case EventTheme::Christmas:
        return "shopEventChristmas";
    case EventTheme::easter:
        return "shopEventEaster";
    default:
        return "shopEvent";
    }
}

QString EventLook::IconOf(const GameEvent &event) {
    const EventTheme theme = event.EventTheme;
    if (event.HasShopEvent || event.GameEventScope == Scope::ShopEvent) return ShopIcon(theme);
    switch (TypeOf(event)) {
    case EventType::Grind:
        return "eventGrind" + TermOf(theme);
    case EventType::Login:
        return theme == EventTheme::NewPlayer     ? "loginNewPlayerEvent"
               : theme == EventTheme::FathersDay  ? "loginFathersDayEvent"
               : theme == EventTheme::Anniversary ? "loginAnniversaryEvent"
                                                  : "loginEvent";
    case EventType::WelcomeBack:
        return "eventWelcomeBack";
    case EventType::Tasks:
        return event.IsWelcomeBackEvent ? "returning-player-event-icon" : "tasksEvent" + TermOf(theme);
    case EventType::WheelOfFortune:
        return "eventWheelOfFortune" + TermOf(theme);
    case EventType::SpecialFort:
        return theme == EventTheme::Halloween ? "eventHalloween" : "eventFortsAssaultGeneric";
    case EventType::PiggyBank:
        return "PiggybankEvent" + Extensions::NameOf(Game::m_User->GetPlayerSide()) + "-" + TermOf(theme).toLower();
    case EventType::Permanent:
        return "permanentEvent";
    case EventType::BlackMarket:
        return "black_market_indicator";
    case EventType::VipShop:
        return "eventVipShop";
    case EventType::MiniWonders:
        return "miniWondersEvent";
    case EventType::BattlePass:
        return "eventBattlePass" + TermOf(theme);
    case EventType::Immigrate:
        return "immigrateEvent";
    default:
        break;
    }
    switch (event.GameEventScope) {
    case Scope::AllianceEvent:
        return "allianceEvent";
    case Scope::KVKEvent:
        return "kvkEvent";
    case Scope::SuperWonder:
        return "superWonderEvent";
    case Scope::AvA:
        return "avaEvent";
    default:
        return "userEvent";
    }
}

QString EventLook::PictureOfKind(const GameEvent &event) { return QString("header_") + KindOf(event).picture; }

QString EventLook::PictureOfSeason(EventTheme theme) {
    switch (theme) {
    case EventTheme::Halloween:
        return "header_halloween";
    case EventTheme::Christmas:
        return "header_winter";
    case EventTheme::easter:
    case EventTheme::Spring:
        return "header_spring";
    case EventTheme::ThanksGiving:
        return "header_harvest";
    case EventTheme::Chinese:
        return "header_lanterns";
    case EventTheme::stPatrick:
        return "header_luck";
    case EventTheme::Valentine:
        return "header_hearts";
    case EventTheme::fourthofjuly:
    case EventTheme::Anniversary:
        return "header_fireworks";
    case EventTheme::OregonTrail:
        return "header_journey";
    default:
        return {};
    }
}

// A season goes before the kind, but for what players look for by its own picture.
QString EventLook::PictureOf(const GameEvent &event) {
    const QString season = KindOf(event).Has(EventKind::KnownByPicture) ? QString() : PictureOfSeason(event.EventTheme);
    return season.isEmpty() ? PictureOfKind(event) : season;
}
