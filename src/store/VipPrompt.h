// Actions that need VIP: a level that includes them, and active VIP.
#pragma once
#include <functional>

struct VipLevel;

namespace GameManager {

bool HasVipPrivilege(bool VipLevel::*privilege);                               // true if the player's level includes it
void DoForVip(bool VipLevel::*privilege, const std::function<void()> &action); // runs it, or explains what is missing

// Asks whether to activate VIP, and leads to the items that do so.
void OpenActivateVip(std::function<void()> onDecline);
inline void LaunchActivateVIPWindow() { OpenActivateVip({}); }

} // namespace GameManager
