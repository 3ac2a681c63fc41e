#include "events/EventLook.h"
#include "core/utils/Enums.h"
#include "events/GameEvent.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;
using Scope = GameEvent::EventScope;

namespace {

QString Capital(QString word) {
    if (!word.isEmpty()) word[0] = word[0].toUpper();
    return word;
}

// Not every season has words of its own.
QString FirstText(std::initializer_list<QString> terms) {
    for (const QString &term : terms)
        if (const QString text = Localization::Text(term); !text.isEmpty()) return text;
    return {};
}

QString TasksOf(const GameEvent &event) { return event.IsWelcomeBackEvent ? "ReturnTasks" : "FiveDayTasks"; }

} // namespace

QString EventLook::TitleOf(const GameEvent &event) {
    if (event.GameEventScope == Scope::SuperWonder) return Texts::SuperWonderEventTitle();
    const QString kind = Capital(event.Type), theme = NameOf(event.EventTheme),
                  season = event.EventTheme == EventTheme::Generic ? QString() : theme;
    switch (TypeOf(event)) {
    case EventType::WelcomeBack:
        return Localization::Text("LoginWelcomeBackEventTitle");
    case EventType::Grind:
        return FirstText({"Grind" + theme + "Title", "GrindGenericTitle"});
    case EventType::SpecialFort:
        return FirstText(
            {"SpecialFort" + Extensions::NameOf(event.EventTheme) + "EventTitle", "SpecialFortGenericEventTitle"});
    case EventType::PiggyBank:
        return FirstText({"PiggyBank" + theme, "PiggyBankGeneric"});
    case EventType::BlackMarket:
    case EventType::VipShop:
    case EventType::Monsters:
    case EventType::Forts:
        return FirstText({kind + theme + "EventTitle", kind + "GenericEventTitle"});
    case EventType::MightyGeneral:
        return FirstText({"MightyGeneral" + season + "EventTitle", "MightyGeneralEventTitle"});
    case EventType::BattlePass:
        return Localization::Text(event.EventTheme == EventTheme::NewPlayer ? "BattlePassEventTitleNewPlayer"
                                                                            : "BattlePassEventTitle");
    case EventType::CrossPromo:
        return Localization::Text("CrossPromoEventTitle");
    case EventType::Tasks:
        return FirstText({TasksOf(event) + "EventTitle" + season, TasksOf(event) + "EventTitle"});
    case EventType::WheelOfFortune:
    case EventType::Login:
        return FirstText({kind + "EventTitle" + season, kind + "EventTitle"});
    case EventType::GenericShop:
    case EventType::SuperShop:
    case EventType::StPatrickShop:
    case EventType::ChristmasShop:
    case EventType::EasterShop:
    case EventType::FathersDayShop:
    case EventType::HalloweenShop:
        return FirstText({"ShopEventTitle" + Extensions::NameOf(event.EventTheme), "ShopEventTitle"});
    default:
        return FirstText({kind + "EventTitle", "ChallengeEventTitle"});
    }
}

QString EventLook::DescriptionOf(const GameEvent &event) {
    const QString theme = NameOf(event.EventTheme);
    switch (TypeOf(event)) {
    case EventType::SpecialFort:
        return FirstText({"SpecialFort" + Extensions::NameOf(event.EventTheme) + "EventDescription",
                          "SpecialFortGenericEventDescription"});
    case EventType::Grind:
        return FirstText({"Grind" + theme + "Description", "GrindGenericDescription"});
    case EventType::PiggyBank:
        return FirstText({"PiggyBank" + theme + "Description", "PiggyBankGenericDescription"});
    case EventType::Tasks:
        return FirstText({TasksOf(event) + "EventDescription" + theme, TasksOf(event) + "EventDescription"});
    case EventType::CrossPromo:
        return Localization::Text("CrossPromoEventDescription");
    default:
        return FirstText({Capital(event.Type) + "EventDescription", "ChallengeEventDescription"});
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
        return "eventGrind" + NameOf(theme);
    case EventType::Login:
        return theme == EventTheme::NewPlayer     ? "loginNewPlayerEvent"
               : theme == EventTheme::FathersDay  ? "loginFathersDayEvent"
               : theme == EventTheme::Anniversary ? "loginAnniversaryEvent"
                                                  : "loginEvent";
    case EventType::WelcomeBack:
        return "eventWelcomeBack";
    case EventType::Tasks:
        return event.IsWelcomeBackEvent ? "returning-player-event-icon" : "tasksEvent" + NameOf(theme);
    case EventType::WheelOfFortune:
        return "eventWheelOfFortune" + NameOf(theme);
    case EventType::SpecialFort:
        return theme == EventTheme::Halloween ? "eventHalloween" : "eventFortsAssaultGeneric";
    case EventType::PiggyBank:
        return "PiggybankEvent" + Extensions::NameOf(Game::m_User->GetPlayerSide()) + "-" + NameOf(theme).toLower();
    case EventType::Permanent:
        return "permanentEvent";
    case EventType::BlackMarket:
        return "black_market_indicator";
    case EventType::VipShop:
        return "eventVipShop";
    case EventType::MiniWonders:
        return "miniWondersEvent";
    case EventType::BattlePass:
        return "eventBattlePass" + NameOf(theme);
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

// A season goes before the kind, but for what players look for by its own picture.
QString EventLook::PictureOf(const GameEvent &event) {
    const auto ofSeason = [&event]() -> const char * {
        switch (event.EventTheme) {
        case EventTheme::Halloween:
            return "halloween";
        case EventTheme::Christmas:
            return "winter";
        case EventTheme::easter:
        case EventTheme::Spring:
            return "spring";
        case EventTheme::ThanksGiving:
            return "harvest";
        case EventTheme::Chinese:
            return "lanterns";
        case EventTheme::stPatrick:
            return "luck";
        case EventTheme::Valentine:
            return "hearts";
        case EventTheme::fourthofjuly:
        case EventTheme::Anniversary:
            return "fireworks";
        case EventTheme::OregonTrail:
            return "journey";
        default:
            return nullptr;
        }
    };
    const EventKind &kind = KindOf(event);
    const char *season = kind.Has(EventKind::KnownByPicture) ? nullptr : ofSeason();
    return QString("header_") + (season ? season : kind.picture);
}
