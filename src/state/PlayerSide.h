// Small enumerations that many records of players share.
#pragma once
#include <cstdint>

enum class PlayerSide : std::int32_t { None = 0, North = 1, South = 2 };
enum class AvatarType : std::int32_t { None = 0, Type1, Type2, Type3, Type4, Type5, Type6, Type7, Type8, Type9 };
