// Starting a boost ends those that conflict with it, and some conditions prevent it. The player is told before.
#pragma once
#include "bonuses/Booster.h"
#include "items/ItemsHandler.h"
#include "ui/notices/Premise.h"

namespace GameManager {

std::vector<QString> ConflictsOf(const QString &boost); // the boosts that it ends
// Until the boost would end more than now, or can't start any more. For questions; other items don't depend on boosts.
Premise UntilBoostsChange(const Item &item);
// Calls the action at once, after the player has agreed to lose another boost, or not at all.
void HandleBoostIfPossible(const Item &boost, std::function<void()> action);
// Counts a boost as running while the returned object exists, so that the player is asked about it even before the
// servers reply. Does nothing for other items.
[[nodiscard]] Subscription CountAsRunning(const Item &item);
std::vector<Booster> RunningBoosts();
void StartBoost(const Item &boost); // after the servers have accepted it

} // namespace GameManager
