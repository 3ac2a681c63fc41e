// The shortcuts that a long press on the game's icon shows, on platforms that have them. A platform back end shows the
// latest list and raises Chosen with the type of the selected one, also if that started the game.
#pragma once
#include "platform/Event.h"
#include <QString>

namespace AppShortcuts {
// Offers them as JSON, for back ends in any language. The image is an application resource (assets/phone has its file,
// named in lower case, as Android demands), and the icon one of the system's own; -1 means none:
//
//     {"shortcuts":[{"type":"2","icon":-1,"image":"GoToMap","title":"Kingdom","subtitle":""}]}
inline Event<const QString &> Offered;
inline Event<const QString &> Chosen; // with the type
} // namespace AppShortcuts
