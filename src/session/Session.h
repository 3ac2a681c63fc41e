// The beginning and the end of a session, which know all subsystems.
#pragma once

namespace Game {

// Empties what a session has filled. The player's record and the definitions stay.
void ResetGameData();

} // namespace Game

namespace GameManager {

void ResetData(); // the same, and what shows it

} // namespace GameManager
