// The game service of the device, with its own sign-in. Whoever connects to it subscribes; a desktop has none.
#pragma once
#include "platform/Event.h"
#include <cstdint>

namespace GameService {
inline Event<bool> SignInRequested; // true asks the player, false only renews what was agreed
// Of the player who is signed in. These are the game's own names; the service knows each by an identifier.
inline Event<const char *> AchievementUnlocked;         // "IncreaseYourPower"
inline Event<const char *, std::uint32_t> ScoreReached; // "TotalTroopsKilled"
} // namespace GameService
