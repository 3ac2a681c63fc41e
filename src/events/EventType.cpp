#include "events/EventType.h"
#include "events/GameEvent.h"
#include "localization/ScriptLocalization.h"

namespace Texts = ScriptLocalization;
using enum EventType;
using enum EventKind::Trait;

// In the order of the types.
static constexpr EventKind kinds[] = {
    {Gather, "Gather", "gatherResources", "gathering", Rankings},
    {Monsters, "Monsters", "defeatMonsters", "monsters", Rankings},
    {Train, "Train", "train", "training", Rankings},
    {Kill, "Kill", "killTroops", "war", Rankings},
    {Build, "Build", "build", "building", Rankings},
    {Research, "Research", "research", "research", Rankings},
    {Forts, "Forts", "rallyMonsters", "fort", Rankings},
    {SuperWonder, "SuperWonder", "superwonder", "wonder", Rankings},
    {Misc, "Misc", "", "victory", Rankings},
    {SpecialFort, "SpecialFort", "specialFort", "fort", NoPoints | TellsNothing},
    {MultiPeaceful, "MultiPeaceful", "multiPeaceful", "victory", Rankings},
    {MonstersAndForts, "MonstersAndForts", "monstersAndForts", "monsters", Rankings},
    {BuildResearch, "BuildResearch", "buildResearch", "building", Rankings},
    {Challenge, "Challenge", "challenge", "victory", Rankings},
    {SuperShop, "SuperShop", "", "royal-market", Shop},
    {GenericShop, "GenericShop", "", "market", Shop},
    {StPatrickShop, "StPatrickShop", "", "market", Shop},
    {MultiAction, "MultiAction", "", "victory", Rankings},
    {Grind, "Grind", "grind", "training", Information | NoPoints | TellsRules},
    {BattlePass, "BattlePass", "battlePass", "tasks", Information},
    {MightyGeneral, "MightyGeneral", "mightyGeneral", "victory", Rankings | TellsRules},
    {Permanent, "Permanent", "permanent", "castle", Information | NoPoints, Texts::PermanentEventInfoDescription},
    {Login, "Login", "login", "calendar", Information | NoPoints | TellsNothing, Texts::LoginEventDescription},
    {Immigrate, "Immigrate", "immigrate", "journey", Information | NoPoints | TellsRules},
    {PiggyBank, "PiggyBank", "piggyBank", "savings", KnownByPicture},
    {BlackMarket, "BlackMarket", "blackMarket", "black-market", Information | KnownByPicture,
     Texts::BlackMarketGenericEventInfo},
    {VipShop, "VipShop", "vipShop", "royal-market", Information | KnownByPicture, Texts::VipShopEventInfo},
    {MiniWonders, "MiniWonders", "miniWonders", "wonders", Rankings},
    {ChristmasShop, "ChristmasShop", "", "market", Shop},
    {EasterShop, "EasterShop", "", "market", Shop},
    {MonsterProgress, "MonsterProgress", "monsterProgress", "monsters", Information | NoPoints,
     Texts::MonsterProgressEventInfoDescription},
    {AvA, "AvA", "ava", "war", Information},
    {WelcomeBack, "WelcomeBack", "welcomeBack", "welcome", Information | NoPoints | TellsNothing,
     Texts::LoginEventDescription},
    {Tasks, "Tasks", "tasks", "tasks", Information | NoPoints | OpenAtOnce},
    {FathersDayShop, "FathersDayShop", "", "market", Shop},
    {WheelOfFortune, "WheelOfFortune", "wheelOfFortune", "wheel", Information | KnownByPicture},
    {CrossPromo, "CrossPromo", "cross-promo", "tasks", Information | NoPoints},
    {HalloweenShop, "HalloweenShop", "", "market", Shop},
};

static EventType ShopOf(EventTheme theme) {
    switch (theme) {
    case EventTheme::Halloween:
        return EventType::HalloweenShop;
    case EventTheme::Christmas:
        return EventType::ChristmasShop;
    case EventTheme::stPatrick:
        return EventType::StPatrickShop;
    case EventTheme::easter:
        return EventType::EasterShop;
    case EventTheme::supershop:
        return EventType::SuperShop;
    case EventTheme::FathersDay:
        return EventType::FathersDayShop;
    default:
        return EventType::GenericShop;
    }
}

static const EventKind &KindOf(EventType type) { return kinds[static_cast<std::size_t>(type)]; }
const EventKind &KindOf(const GameEvent &event) { return KindOf(TypeOf(event)); }
QString NameOf(EventType type) { return KindOf(type).name; }
bool IsShop(EventType type) { return KindOf(type).Has(Shop); }

EventType TypeOf(const GameEvent &event) {
    if (event.Type == "shop") return ShopOf(event.EventTheme);
    const auto kind = std::ranges::find_if(kinds, [&](const EventKind &k) { return *k.wire && event.Type == k.wire; });
    return kind == std::end(kinds) ? Misc : kind->type;
}
