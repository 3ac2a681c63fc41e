// Achievements, leaderboards and player statistics of the device's game service (SignIn::GooglePlay). A platform back
// end subscribes; a desktop has none.
#pragma once
#include "platform/Event.h"
#include <boost/json/object.hpp>
#include <cstdint>

namespace GameService {
inline bool isOnComputer = false; // true if the service runs the phone build on a computer

// The game's own names, which the back end maps to the service's identifiers.
inline Event<const char *> AchievementUnlocked;        // "IncreaseYourPower"
inline Event<const char *, std::int64_t> ScoreReached; // "TotalTroopsKilled"

inline Event<> AchievementsRequested, LeaderboardsRequested; // the service's own screens

// Passes the player's statistics to the callback, as far as known: "averageSessionLength", "churnProbability" …
inline Event<const std::function<void(boost::json::object)> &> StatisticsRequested;
} // namespace GameService
