// Fills the game state with what the servers sent: the player's snapshot and the game's definitions.
#pragma once
#include "platform/Json.h"

namespace GameManager {

void LoadDataFromPlayer(const JsonPtr &player);
void LoadDataFromConfig(const JsonPtr &document);

} // namespace GameManager
