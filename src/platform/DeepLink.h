// Links with the game's URL scheme that other apps open. A phone build registers the scheme and raises Activated for
// each, including the link that started the game.
#pragma once
#include "platform/Event.h"
#include <QString>

namespace DeepLink {
inline Event<const QString &> Activated; // "zephyrant://store?DailyDeals"
}
