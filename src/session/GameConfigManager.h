// The configuration document as a file in a cloud storage service, which some servers name instead of sending it. The
// last download is kept on the device and used for as long as the service reports the same entity tag. The service is a
// setting of the build (GameSwitcherSettings::ConfigStorage); its key is never logged.
#pragma once
#include "platform/Routine.h"
#include "platform/UnreadJson.h"
#include <stdexcept>

namespace GameConfigManager {

// The line broke on the way: another attempt may bring it.
struct LineLost : std::runtime_error {
    using runtime_error::runtime_error;
};

// The document of that name. Throws when there is none to be had.
Routine<UnreadJson> CheckGameConfigVersion(QString fileName);

} // namespace GameConfigManager
