// The season that an event, its pictures and its texts belong to. The names build sprite names and text terms.
#pragma once
#include <QString>

enum class EventTheme : std::int32_t {
    Generic = 0,
    Halloween,
    Christmas,
    ThanksGiving,
    Chinese,
    stPatrick,
    easter,
    fourthofjuly,
    supershop,
    gettysburg,
    BlackFriday,
    Valentine = 12,
    Spring,
    chickamagua,
    NewPlayer,
    fisherBattle,
    Wilderness,
    MemorialDay,
    FathersDay,
    Anniversary,
    OregonTrail
};

QString NameOf(EventTheme theme); // that of Generic for one that there is not

namespace GameManager {
extern ::EventTheme EventTheme; // the season that it is
}
