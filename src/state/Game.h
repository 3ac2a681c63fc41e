// What the client knows of the signed-in player and the world, as the servers told it. Windows read it and refresh when
// a change event of GameManager says so.
//
// Each subsystem adds its own fields in a header of its own (namespace Game { … }) and clears them in one function that
// ResetGameData names.
#pragma once
#include "platform/Time.h"
#include <memory>

class User;

namespace Game {

extern TimeSpan m_TimeOffset;        // add it to the device's UTC clock for the servers' time
extern std::unique_ptr<User> m_User; // none before the first login; afterwards the same record for the whole process
extern bool GameLoaded;              // the session has loaded and its screens may show themselves
extern int ChooseSideABTestType;
extern std::uint32_t m_GoldAmount;

DateTime ServerNow();

// Empties what a session has filled. The player's record and the definitions stay.
void ResetGameData();

} // namespace Game
