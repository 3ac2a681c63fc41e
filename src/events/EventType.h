// The kinds of events as players see them: each has its pictures, its texts and its place to be played. The names build
// sprite names and metrics, and links name them.
#pragma once
#include <QString>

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
    HalloweenShop
};

// What all that shows events asks of a kind: one row of the table in EventType.cpp.
struct EventKind {
    enum Trait {
        Shop = 1,
        Rankings = 2,
        Information = 4,
        NoPoints = 8,
        KnownByPicture = 16, // rather than by its season
        OpenAtOnce = 32,     // its details are there before it begins; before that the others show:
        TellsRules = 64,     // how it works, rather than how to score points
        TellsNothing = 128
    };
    EventType type;
    const char *name;    // in metrics, links and sprites
    const char *wire;    // as the servers name it; none for those that a season makes
    const char *picture; // assets/pictures/headers
    int traits = 0;
    QString (*hint)() = nullptr; // its rules, where they are so short that a tooltip tells them
    bool Has(Trait trait) const { return traits & trait; }
};
const EventKind &KindOf(const GameEvent &event);

EventType TypeOf(const GameEvent &event);
QString NameOf(EventType type);
bool IsShop(EventType type);
