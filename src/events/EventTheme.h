// The season of an event, which determines its pictures and texts.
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

// The season's name in sprite names, such as "Easter"; "Generic" for unknown seasons.
QString TermOf(EventTheme theme);
// The text whose term is `before` + season + `after`, or else the generic text. Terms spell a season as "easter" or
// "Easter", and Christmas also as "Winter".
QString SeasonText(const QString &before, EventTheme theme, const QString &after = {});

namespace GameManager {
extern ::EventTheme EventTheme; // the current season
}
