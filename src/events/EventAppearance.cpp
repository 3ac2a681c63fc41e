#include "events/EventAppearance.h"
#include "core/GameSwitcher.h"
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

// Types unknown to this version are called a challenge.
QString TextOfType(const GameEvent &event, const QString &part) {
    const QString text = Localization::Text(Utils::UppercaseFirst(event.Type) + part);
    return text.isEmpty() ? Localization::Text("Challenge" + part) : text;
}

} // namespace

// Events that count packs instead of gold, or are for returning players, have their own texts.
QString EventAppearance::TextOf(const GameEvent &event, const char *term) {
    QString text = term;
    if (TypeInfoOf(event).Has(EventTypeInfo::CountsPurchases) && event.GoldRushBuyPacksEventType) text += "AnyPack";
    if (event.IsWelcomeBackEvent) text.replace("FiveDay", "Return");
    return text.contains('*') ? SeasonText(text.section('*', 0, 0), event.EventTheme, text.section('*', 1))
                              : Localization::Text(text);
}

QString EventAppearance::TitleOf(const GameEvent &event) {
    const char *title = TypeInfoOf(event).appearance.title;
    return *title ? TextOf(event, title) : TextOfType(event, "EventTitle");
}

QString EventAppearance::DescriptionOf(const GameEvent &event) {
    const char *description = TypeInfoOf(event).appearance.description;
    return *description ? TextOf(event, description) : TextOfType(event, "EventDescription");
}

QString EventAppearance::CategoryOf(const GameEvent &event) {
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
        return TextOf(event, TypeInfoOf(event).appearance.category);
    }
}

QString EventAppearance::DifficultyOf(const GameEvent &event) {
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
    case EventTheme::Halloween:
        return "eventHalloween";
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

// Whether an event with a shop has the shop's icon instead of its own.
static bool SharesShopIcon(EventTheme theme) {
    using enum EventTheme;
    return theme == Halloween || theme == stPatrick || theme == supershop || theme == FathersDay;
}

static QString GeneralIcon(EventTheme theme) {
    switch (theme) {
    case EventTheme::chickamagua:
    case EventTheme::fisherBattle:
    case EventTheme::Wilderness:
        return "eventMightyGeneral" + TermOf(theme);
    case EventTheme::Christmas:
        return GameSwitcherSettings::IsZeph() ? "userEventChristmas" : "mightyGeneralEventWinter";
    default:
        return GameSwitcherSettings::IsZeph() ? "userEvent" : "mightyGeneralEvent";
    }
}

QString EventAppearance::IconOf(const GameEvent &event) {
    const EventTheme theme = event.EventTheme;
    if (event.GameEventScope == Scope::ShopEvent || (event.HasShopEvent && SharesShopIcon(theme)))
        return ShopIcon(theme);
    switch (TypeOf(event)) {
    case EventType::Login:
        if (theme == EventTheme::NewPlayer) return "loginNewPlayerEvent";
        if (theme == EventTheme::FathersDay) return "loginFathersDayEvent";
        if (theme == EventTheme::Anniversary) return "loginAnniversaryEvent";
        break;
    case EventType::Tasks:
        if (event.IsWelcomeBackEvent) return "returning-player-event-icon";
        break;
    case EventType::MiniWonders:
        if (theme == EventTheme::Christmas) return "miniWondersChristmasEvent";
        break;
    case EventType::SpecialFort:
        if (theme == EventTheme::Halloween) return "eventHalloween";
        break;
    case EventType::PiggyBank:
        return "PiggybankEvent" + Extensions::NameOf(Game::m_User->GetPlayerSide()) + "-" + TermOf(theme).toLower();
    case EventType::MightyGeneral:
        return GeneralIcon(theme);
    default:
        break;
    }
    if (const char *icon = TypeInfoOf(event).appearance.icon; *icon) return QString(icon).replace("*", TermOf(theme));
    switch (event.GameEventScope) {
    case Scope::AllianceEvent:
        return "allianceEvent";
    case Scope::KVKEvent:
        return "kvkEvent";
    case Scope::SuperWonder:
        return "superWonderEvent";
    case Scope::Immigrate:
        return "immigrateEvent";
    case Scope::AvA:
        return "avaEvent";
    default:
        return "userEvent";
    }
}

QString EventAppearance::PictureOfType(const GameEvent &event) {
    return QString("header_") + TypeInfoOf(event).picture;
}

QString EventAppearance::PictureOfSeason(EventTheme theme) {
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

// Shops have the picture of their season, others that of their type: in each season many run at once.
QString EventAppearance::PictureOf(const GameEvent &event) {
    const QString season = TypeInfoOf(event).Has(EventTypeInfo::Shop) ? PictureOfSeason(event.EventTheme) : QString();
    return season.isEmpty() ? PictureOfType(event) : season;
}
