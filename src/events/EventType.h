// Event types as players see them, each with its own pictures and texts, and some with a panel or window of their own.
// Their names are part of sprite names, metrics and links.
#pragma once
#include <QString>
#include <array>
#include <optional>

class GameEvent;

enum class EventType : std::int32_t {
    Gather,
    Monsters,
    Train,
    Kill,
    Build,
    Research,
    Forts,
    SuperWonder,
    Misc, // unknown to this version
    SpecialFort,
    MultiPeaceful,
    MonstersAndForts,
    BuildResearch,
    Challenge,
    SuperShop,
    GenericShop,
    StPatrickShop,
    MultiAction,
    Grind,
    BattlePass,
    MightyGeneral, // played in stages, each an event of its own
    Permanent,
    Login,
    Immigrate,
    PiggyBank,
    BlackMarket,
    VipShop,
    MiniWonders,
    ChristmasShop,
    EasterShop,
    MonsterProgress,
    AvA,
    WelcomeBack,
    Tasks,
    FathersDayShop,
    WheelOfFortune,
    CrossPromo,
    HalloweenShop,
    ChainPromo,
    RechargeRewards, // "Gold Rush"
    WebShopRewards
};

// How the client shows and treats events of a type: one row of the table in EventType.cpp.
struct EventTypeInfo {
    enum Trait {
        Shop = 1,
        Rankings = 2,
        Information = 4,
        NoPoints = 8,
        OpenAtOnce = 16,   // has details even before it starts; until then others show:
        ShowsRules = 32,   // its rules, instead of how to score points
        ShowsNothing = 64, // nothing
        ShortRules = 128,  // its rules fit into a tooltip
        AlwaysOpen = 256,  // players see no end date
        CountsDays = 512,  // since its start, as points; players only have to come back
        InStore = 1024,    // listed in the store, not among the events
        CountsPurchases = 2048,
        KnownByIcon = 4096, // the events button shows its icon instead of the season's
    };
    // Localization terms and the name of a sprite; "*" stands for the season. By default, title and description follow
    // from the type, the icon from the scope, and the other texts are generic. The calendar shows the description.
    struct Appearance {
        const char *title = "", *description = "", *category = "PlayerEventButton", *icon = "";
        const char *prize = "EventGainPoints"; // what a prize requires
        const char *rulesTitle = "";
        std::array<const char *, 3> rules = {};
    };
    EventType type;
    const char *name;    // in metrics, links and sprites
    const char *wire;    // the servers' name; empty for event shops, Misc and MultiAction
    const char *picture; // assets/pictures/headers
    int traits = 0;
    Appearance appearance = {};
    bool Has(Trait trait) const { return traits & trait; }
};
const EventTypeInfo &TypeInfoOf(const GameEvent &event);
const EventTypeInfo &TypeInfoOf(const QString &wire);

EventType TypeOf(const GameEvent &event);
QString NameOf(EventType type);
std::optional<EventType> TypeNamed(const QString &name); // by its name or number, as in links
bool IsShop(EventType type);
