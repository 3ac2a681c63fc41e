// What the client knows of the signed-in player and the world, as the servers told it. Windows read it and refresh when
// a change event of GameManager says so.
//
// Each subsystem has a record of its own (Game::City, Game::Marches, Game::Quests …), which a new session replaces as a
// whole: ResetGameData in session/Session.cpp names them all.
#pragma once
#include <cstdint>
#include <memory>

class User;

namespace Game {

extern std::unique_ptr<::User> m_User; // none before the first login; afterwards the same record for the whole process
extern bool GameLoaded;                // see RequestManager::HasSession
extern std::uint32_t m_GoldAmount;

} // namespace Game
