// What the device's game service shows and remembers of the player who is signed in there (SignIn::GooglePlay). Whoever
// connects to it subscribes; a desktop has none.
#pragma once
#include "platform/Event.h"
#include <boost/json/object.hpp>
#include <cstdint>

namespace GameService {
inline bool isOnComputer = false; // where the service runs a phone's build

// These are the game's own names; the service knows each by an identifier.
inline Event<const char *> AchievementUnlocked;        // "IncreaseYourPower"
inline Event<const char *, std::int64_t> ScoreReached; // "TotalTroopsKilled"

inline Event<> AchievementsRequested, LeaderboardsRequested; // its own screens

// How the player plays, by the service's reckoning: "averageSessionLength", "churnProbability" … as far as it tells.
inline Event<const std::function<void(boost::json::object)> &> StatisticsRequested;
} // namespace GameService
