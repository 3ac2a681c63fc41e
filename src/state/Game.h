// The client's state: what the servers have sent about the signed-in player and the world. Windows read it, and refresh
// on the change events of GameManager.
//
// Each subsystem has its own record (Game::City, Game::Marches, Game::Quests …), which a new session replaces as a
// whole; see ResetGameData in session/Session.cpp for the full list.
#pragma once
#include <memory>

class User;

namespace Game {

extern std::unique_ptr<::User> m_User; // null before the first login, then the same object for the whole process
extern bool GameLoaded;                // see RequestManager::HasSession

} // namespace Game
