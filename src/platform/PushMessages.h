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
inline Event<bool> PermissionNeeded;              // ask for it; again only if the player opens the settings (true)
} // namespace PushMessages
