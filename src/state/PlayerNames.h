// The names and flags of players and alliances in lists.
#pragma once
#include <QString>

// The sprite of a country's flag; "XX" is for players who have chosen none.
inline QString FlagOf(const QString &countryCode) { return countryCode.isEmpty() ? "XX" : countryCode; }

// "<ABC> Rook", or only the name without an alliance.
inline QString WithAcronym(const QString &acronym, const QString &name) {
    return acronym.isEmpty() ? name : "<" + acronym + "> " + name;
}
