// What a login tells the servers of the messages that they send while the game is closed: where to, and which of them
// has brought the player back.
#pragma once
#include <QString>

namespace PushServiceManager {
QString Token();              // empty on a device without a messaging service
const QString &PushMessage(); // the data of the one that was tapped; empty when there is none, or it has been told
void ResetPushMessageData();
} // namespace PushServiceManager
