// The device's own way to hand a text to friends, in whatever app the player likes. Whoever connects to it subscribes;
// a desktop has none.
#pragma once
#include "platform/Event.h"
#include <QString>

namespace Sharing {
inline Event<const QString &> Requested;
} // namespace Sharing
