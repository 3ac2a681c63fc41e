// The device's share dialog, which sends a text to friends through an app of the player's choice. A platform back end
// subscribes; a desktop has none.
#pragma once
#include "platform/Event.h"
#include <QString>

namespace Sharing {
inline Event<const QString &> Requested;
} // namespace Sharing
