// Links of the game's own scheme that other programs open. A phone's build registers the scheme and tells of them here,
// also of the one that started the game.
#pragma once
#include "platform/Event.h"
#include <QString>

namespace DeepLink {
inline Event<const QString &> Activated; // "zephyrant://store?DailyDeals"
}
