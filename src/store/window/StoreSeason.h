// How the season that the servers have set dresses the store: names of sprites, empty where it doesn't.
#pragma once
#include <QString>

namespace StoreSeason {

QString Background(); // behind the tabs
QString Decoration(); // on a card

} // namespace StoreSeason
