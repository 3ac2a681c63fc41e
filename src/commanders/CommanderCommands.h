// What the player tells the commanders to do.
#pragma once
#include <cstdint>
#include <functional>

enum class CommanderRole : std::uint8_t { None, Mayor, Defender };

namespace GameManager {

void SetCommanderRole(CommanderRole role, std::uint32_t commanderId, std::function<void()> onDone); // done: accepted

} // namespace GameManager
