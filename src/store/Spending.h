// Checks before gold is spent.
#pragma once
#include "net/Response.h"
#include "platform/Routine.h"
#include "ui/notices/Premise.h"

namespace GameManager {

// If the player has less, offers to open the store.
bool CheckIfEnoughGoldAvailable(std::int64_t amount);

// For commands that cost gold: counts it as spent until the servers reply, so that it can't be spent twice.
Routine<Response> ForGold(std::int64_t price, Routine<Response> command);

// Asks for confirmation. `PayGold` (items/Payment.h) does both where needed.
void AskToSpendGold(std::function<void()> spend, const Premise &premise = {});

} // namespace GameManager
