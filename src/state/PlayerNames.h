// How players and alliances are named where lists show them.
#pragma once
#include <QString>

// <ABC> Rook. Without an alliance the name alone.
inline QString WithAcronym(const QString &acronym, const QString &name) {
    return acronym.isEmpty() ? name : "<" + acronym + "> " + name;
}
