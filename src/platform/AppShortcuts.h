// The shortcuts that a long press on the game's icon shows, on platforms that have them. A platform back end shows the
// latest list and raises Chosen with the type of the selected one, also if that started the game.
#pragma once
#include "platform/Event.h"
#include <QString>

struct AppShortcut {
    QString type, title, image; // the type is passed to Chosen; the image is an application resource
};

namespace AppShortcuts {
inline Event<const std::vector<AppShortcut> &> Offered;
inline Event<const QString &> Chosen;
} // namespace AppShortcuts
