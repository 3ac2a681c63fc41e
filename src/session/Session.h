// The start and reset of a session, which involve all subsystems.
#pragma once

namespace Game {

// Clears the data of a session. Game::m_User and most definitions stay.
void ResetGameData();

} // namespace Game

namespace GameManager {

void ResetData(); // also resets the views that show the data

} // namespace GameManager
