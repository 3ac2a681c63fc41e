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

EventType TypeOf(const GameEvent &event);
QString NameOf(EventType type);
bool IsShop(EventType type);
