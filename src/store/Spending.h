// Checks before gold is spent.
#pragma once
#include "ui/notices/Premise.h"

namespace GameManager {

// If the player has less, offers to open the store.
bool CheckIfEnoughGoldAvailable(std::int64_t amount);

// Counts gold as spent while the returned object exists, so that it can't be spent twice before the servers reply.
[[nodiscard]] Subscription CountAsSpent(std::int64_t gold);

// Asks for confirmation. `PayGold` (items/Payment.h) does both where needed.
void AskToSpendGold(std::function<void()> spend, const Premise &premise = {});

} // namespace GameManager
