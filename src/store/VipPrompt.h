// What takes VIP: a level that brings it, and VIP switched on.
#pragma once
#include <functional>

struct VipLevel;

namespace GameManager {

bool HasVipPrivilege(bool VipLevel::*privilege);                               // at the player's level
void DoForVip(bool VipLevel::*privilege, const std::function<void()> &action); // or tells what is missing

// Asks whether the player wants to switch VIP on, and leads to the items that do it.
void OpenActivateVip(std::function<void()> onDecline);
inline void LaunchActivateVIPWindow() { OpenActivateVip({}); }

} // namespace GameManager
