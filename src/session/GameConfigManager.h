// The configuration document as a file in a cloud storage service, which some servers name instead of sending it. The
// last download is kept on the device and used for as long as the service reports the same entity tag.
//
// The service is a matter of the deployment. These settings come from the environment:
//     CLIENT_STORAGE_ADDRESS   where the files are, up to the game's short name and with a slash at the end
//     CLIENT_STORAGE_REGION    "us-east-1" when not set
//     CLIENT_STORAGE_KEY_ID, CLIENT_STORAGE_KEY   the client's access key; never logged
#pragma once
#include "platform/Json.h"
#include "platform/Routine.h"

namespace GameConfigManager {

// The document of that name. Throws when there is none to be had.
Routine<JsonPtr> CheckGameConfigVersion(QString fileName);

} // namespace GameConfigManager
