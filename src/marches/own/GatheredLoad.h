// The amount that the player's gatherers carry by now.
#pragma once
#include <cstdint>

struct PlayerGathering;

std::int64_t GatheredLoad(const PlayerGathering &gathering);
