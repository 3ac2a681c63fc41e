// Data on push messages that a login sends to the servers: the device's token, and the message that the player has
// tapped to return.
#pragma once
#include <QString>

namespace PushServiceManager {
QString Token();              // empty on a device without a messaging service
const QString &PushMessage(); // data of the tapped message; empty if there is none, or once the servers have it
void ResetPushMessageData();
} // namespace PushServiceManager
