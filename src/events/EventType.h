// The kinds of events as players see them: each has its pictures, its texts and its place to be played. The names build
// sprite names and metrics, and links name them.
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
    Misc, // one that this version doesn't know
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

// What all that shows events asks of a kind: one row of the table in EventType.cpp.
struct EventKind {
    enum Trait {
        Shop = 1,
        Rankings = 2,
        Information = 4,
        NoPoints = 8,
        OpenAtOnce = 16, // its details are there before it begins; before that the others show:
        TellsRules = 32, // how it works, rather than how to score points
        TellsNothing = 64,
        ShortRules = 128, // a tooltip tells them
        AlwaysOpen = 256, // as players see it
        CountsDays = 512, // since it began, as points: coming back is all that it asks for
        InStore = 1024,   // rather than among the events
        CountsPurchases = 2048,
        KnownByIcon = 4096, // players look for its own, whatever the season
    };
    // Terms of texts and a sprite, with a star where the season stands. What a kind leaves out is named after its type,
    // pictured after its scope, and told in the words that fit all. The calendar shows the description.
    struct Look {
        const char *title = "", *description = "", *category = "PlayerEventButton", *icon = "";
        const char *prize = "EventGainPoints"; // what it is given for
        const char *rulesTitle = "";
        std::array<const char *, 3> rules = {};
    };
    EventType type;
    const char *name;    // in metrics, links and sprites
    const char *wire;    // as the servers name it; none for those that a season makes
    const char *picture; // assets/pictures/headers
    int traits = 0;
    Look look = {};
    bool Has(Trait trait) const { return traits & trait; }
};
const EventKind &KindOf(const GameEvent &event);
const EventKind &KindOf(const QString &wire);

EventType TypeOf(const GameEvent &event);
QString NameOf(EventType type);
std::optional<EventType> TypeNamed(const QString &name); // as links name it, by its name or its number
bool IsShop(EventType type);
