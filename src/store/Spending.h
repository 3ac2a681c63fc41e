// What comes before gold is spent.
#pragma once
#include <cstdint>
#include <functional>

namespace GameManager {

// When the player has less, the way to the store is offered.
bool CheckIfEnoughGoldAvailable(std::int64_t amount);

// Spends it at once, or asks first when it is much: more than 4999, or almost all that there is.
void SpendGold(std::int64_t cost, std::function<void()> spend);
void AskToSpendGold(std::function<void()> spend);

} // namespace GameManager
