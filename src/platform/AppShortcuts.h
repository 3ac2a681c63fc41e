// The entries that a long press on the game's icon shows, where a platform has them. Whoever connects to it offers the
// latest list and tells which one the player has chosen, also when that started the game.
#pragma once
#include "platform/Event.h"
#include <QString>

struct AppShortcut {
    QString type, title, image; // the type comes back; the image is one of the application's own
};

namespace AppShortcuts {
inline Event<const std::vector<AppShortcut> &> Offered;
inline Event<const QString &> Chosen;
} // namespace AppShortcuts
