// The season that an event, its pictures and its texts belong to.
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

// As the names of sprites have it: "Easter", and "Generic" for a season that there is not.
QString TermOf(EventTheme theme);
// This season's text, else the general one: the season stands between the two parts of the term, spelt in either way.
QString SeasonText(const QString &before, EventTheme theme, const QString &after = {});

namespace GameManager {
extern ::EventTheme EventTheme; // the season that it is
}
