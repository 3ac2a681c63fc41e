// A boost ends those that it cannot run beside, and some things keep it from starting: the player is told before.
#pragma once
#include "items/ItemsHandler.h"

namespace GameManager {

std::vector<QString> ConflictsOf(const QString &boost); // which it ends
// Goes on at once, after the player has agreed to lose another boost, or not at all.
void HandleBoostIfPossible(const Item &boost, std::function<void()> action);
void StartBoost(const Item &boost); // the servers have accepted it

} // namespace GameManager
