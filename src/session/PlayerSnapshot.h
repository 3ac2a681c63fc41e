// The player's whole state at the login, as one object of the servers. Later changes arrive as pushes and replies.
#pragma once
#include "platform/Json.h"

namespace GameManager {

// Reads the object key by key in a fixed order: later steps use what earlier ones stored. The first error ends the
// reading there and is reported; what was read stays.
void LoadDataFromPlayer(const JsonPtr &player);
// What the servers send after it, read in the same way: bookmarks, black market, prisoners and the like.
void LoadPostInitData(const JsonPtr &data);

} // namespace GameManager
