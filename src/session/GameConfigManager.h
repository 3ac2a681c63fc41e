// Loads the configuration document from a cloud storage service, for servers that send a file name instead of the
// document. The last download is cached and used as long as the service reports the same ETag, and also if the service
// fails or sends nothing for long. The download then goes on for the next start. The service is a build setting
// (GameSwitcherSettings::ConfigStorage); its key is never logged.
#pragma once
#include "platform/Routine.h"
#include "platform/UnreadJson.h"
#include <stdexcept>

namespace GameConfigManager {

// The connection failed; another attempt may succeed.
struct ConnectionLost : std::runtime_error {
    using runtime_error::runtime_error;
};

// Returns the document with that name, or else the last one on the device. Throws if there is neither.
Routine<UnreadJson> CheckGameConfigVersion(QString fileName);

} // namespace GameConfigManager
