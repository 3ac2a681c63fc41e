#include "state/NextAbsence.h"
#include "core/ServerClock.h"
#include "platform/Preferences.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/User.h"

static QString Key() { return QString("absence_%1").arg(Game::m_User->Id); } // the longest one: its seconds@its end

TimeSpan Absence::Next() {
    const QString longest = Preferences::Plain().GetText(Key());
    const DateTime end = Utils::FromUnixTime(longest.section('@', 1).toLongLong());
    // Half a day more, or it would be forgotten just when those who play once a day return.
    if (std::chrono::abs(Game::ServerNow() - end) > std::chrono::hours(3 * 24 + 12)) return std::chrono::hours(12);
    return std::chrono::seconds(longest.section('@', 0, 0).toLongLong());
}

void Absence::End(TimeSpan length) {
    // Players aren't always on time.
    const TimeSpan next = std::min<TimeSpan>(length, std::chrono::days(7)) + std::chrono::hours(1);
    if (next > Next())
        Preferences::Plain().Set(
            Key(), QString("%1@%2").arg(std::int64_t(ToSeconds(next))).arg(Utils::ToUnixTime(Game::ServerNow())));
    Ended();
}
