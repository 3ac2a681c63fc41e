// The beginning and the end of a session, which know all subsystems.
#pragma once

namespace Game {

// Empties what a session has filled. The player's record and the definitions stay.
void ResetGameData();

} // namespace Game

namespace GameManager {

void ResetData(); // the same, and what shows it
// What outlives a session because the city stands while the connection is made anew. Another player finds nothing of
// it, whatever the servers leave out.
void ResetPlayer();

} // namespace GameManager
