// Sprites that decorate the store for the season set by the servers; empty if it has none.
#pragma once
#include <QString>

namespace StoreSeason {

QString Background(); // behind the tabs
QString Decoration(); // on a card

} // namespace StoreSeason
