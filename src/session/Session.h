// The start and reset of a session, which involve all subsystems.
#pragma once

namespace Game {

// Clears the data of a session. Game::m_User and most definitions stay.
void ResetGameData();

} // namespace Game

namespace GameManager {

void ResetData(); // also resets the views that show the data
// Clears what is kept between sessions so that the city stays visible while reconnecting. Called if another player logs
// in, who must not see any of it, even if the servers leave something out.
void ResetPlayer();

} // namespace GameManager
