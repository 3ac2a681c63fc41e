// What needs VIP: actions that a level includes while VIP is active, and the levels themselves.
#pragma once
#include <cstdint>
#include <functional>

struct VipLevel;

namespace GameManager {

bool HasVipPrivilege(bool VipLevel::*privilege);                               // true if the player's level includes it
void DoForVip(bool VipLevel::*privilege, const std::function<void()> &action); // runs it, or explains what is missing
std::int64_t MissingVipPoints(std::uint32_t level);                            // to a level above the player's

// Asks whether to activate VIP, and leads to the items that do so.
void OpenActivateVip(std::function<void()> onDecline);
inline void LaunchActivateVIPWindow() { OpenActivateVip({}); }

} // namespace GameManager
