// What the client knows of the signed-in player and the world, as the servers told it. Windows read it and refresh when
// a change event of GameManager says so.
//
// Each subsystem adds its own fields in a header of its own (namespace Game { … }) and clears them in one function that
// ResetGameData (session/Session.cpp) names.
#pragma once
#include "core/ServerClock.h"
#include <memory>

class User;

namespace Game {

extern std::unique_ptr<User> m_User; // none before the first login; afterwards the same record for the whole process
extern bool GameLoaded;              // the session has loaded and its screens may show themselves
extern int ChooseSideABTestType;
extern std::uint32_t m_GoldAmount;

} // namespace Game
