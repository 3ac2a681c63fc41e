// The player's complete state at the login, sent by the servers as one object. Later changes are pushes and replies.
#pragma once
#include "platform/Json.h"

namespace GameManager {

// Reads the object key by key in a fixed order, because later steps use the results of earlier ones. An error is
// recorded and only ends its own step.
void LoadDataFromPlayer(const JsonPtr &player);
// Reads what the servers send afterwards in the same way: bookmarks, black market, prisoners and the like.
void LoadPostInitData(const JsonPtr &data);

} // namespace GameManager
