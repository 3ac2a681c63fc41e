// How players and alliances are named where lists show them.
#pragma once
#include <QString>

// The sprite of a country's flag. Who has chosen none has one with a question mark.
inline QString FlagOf(const QString &countryCode) { return countryCode.isEmpty() ? "XX" : countryCode; }

// <ABC> Rook. Without an alliance the name alone.
inline QString WithAcronym(const QString &acronym, const QString &name) {
    return acronym.isEmpty() ? name : "<" + acronym + "> " + name;
}
