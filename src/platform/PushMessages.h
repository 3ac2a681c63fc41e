// The messages that the servers send to a phone while the game is closed. A phone's build connects its messaging
// service here, on the main thread; a desktop has none.
#pragma once
#include "platform/Event.h"
#include <QString>
#include <boost/json/object.hpp>

namespace PushMessages {
inline Event<const QString &> TokenReceived;      // by which the servers reach this device
inline Event<const boost::json::object &> Opened; // the player has tapped one: its data
inline Event<> TokenRequested;                    // once more, for another account
} // namespace PushMessages
