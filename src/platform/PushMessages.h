// Push notifications, which the servers send while the game is closed. A phone build connects its messaging service
// here, on the main thread; a desktop has none.
#pragma once
#include "platform/Event.h"
#include <QString>
#include <boost/json/object.hpp>

namespace PushMessages {
inline Event<const QString &> TokenReceived;      // the address of this device for the servers
inline Event<const boost::json::object &> Opened; // the data of a notification that the player has tapped
inline Event<> TokenRequested;                    // raise TokenReceived again, for another account
inline Event<bool> PermissionNeeded;              // ask the player for it; true if they look at its settings
} // namespace PushMessages
