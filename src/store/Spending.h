// What comes before gold is spent.
#pragma once
#include <cstdint>
#include <functional>

namespace GameManager {

// When the player has less, the way to the store is offered.
bool CheckIfEnoughGoldAvailable(std::int64_t amount);

// `PayGold` of items/Payment does both where it has to.
void AskToSpendGold(std::function<void()> spend);

} // namespace GameManager
