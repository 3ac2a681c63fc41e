// Starting a boost ends those that conflict with it, and some conditions prevent it. The player is told before.
#pragma once
#include "items/ItemsHandler.h"
#include "ui/notices/Premise.h"

namespace GameManager {

std::vector<QString> ConflictsOf(const QString &boost); // the boosts that it ends
// Until the boost would end more than now, or can't start any more. For questions; other items don't depend on boosts.
Premise UntilBoostsChange(const Item &item);
// Calls the action at once, after the player has agreed to lose another boost, or not at all.
void HandleBoostIfPossible(const Item &boost, std::function<void()> action);
void StartBoost(const Item &boost); // after the servers have accepted it

} // namespace GameManager
