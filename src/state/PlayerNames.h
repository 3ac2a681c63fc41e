// The names and flags of players and alliances in lists.
#pragma once
#include "core/utils/Text.h"

// The sprite of a country's flag; "XX" is for players who have chosen none.
inline QString FlagOf(const QString &countryCode) { return countryCode.isEmpty() ? "XX" : countryCode; }

// "<ABC> Rook", or only the name without an alliance. Each keeps its own reading direction.
inline QString WithAcronym(const QString &acronym, const QString &name) {
    if (acronym.isEmpty()) return name;
    return Utils::WithoutIdleIsolation(Utils::Isolated("<" + acronym + "> " + Utils::Isolated(name)));
}
