// Small enumerations that many records of players share.
#pragma once
#include <cstdint>

enum class PlayerSide : std::int32_t { None = 0, North = 1, South = 2 };
enum class AvatarType : std::int32_t { None = 0, Type1, Type2, Type3, Type4, Type5, Type6, Type7, Type8, Type9 };

namespace Extensions {

// For things that look different for North and South: players without a side see the northern version.
constexpr PlayerSide WithFallback(PlayerSide side) { return side == PlayerSide::South ? side : PlayerSide::North; }

} // namespace Extensions
