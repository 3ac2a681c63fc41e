// Asks whether the player wants to switch VIP on, and leads to the items that do it.
#pragma once
#include <functional>

namespace GameManager {

void OpenActivateVip(std::function<void()> onDecline);
inline void LaunchActivateVIPWindow() { OpenActivateVip({}); }

} // namespace GameManager
