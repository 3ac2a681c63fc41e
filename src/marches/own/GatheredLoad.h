// What the player's gatherers carry by now, wherever it is shown.
#pragma once
#include <cstdint>

struct PlayerGathering;

std::int64_t GatheredLoad(const PlayerGathering &gathering);
