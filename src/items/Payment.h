// How the player pays for anything: with gold or one of the resources.
#pragma once
#include "items/BaseItem.h"
#include <functional>

namespace GameManager {

using Currency = BlackMarketDetail::CurrencyType;

std::int64_t AmountOf(Currency currency); // that the player has
QString IconOf(Currency currency);

// Goes on when the player has so much; otherwise the way to more is offered.
void Pay(Currency currency, std::int64_t cost, std::function<void()> buy);
// Asks first when it is much: more than 4999, or almost all that there is. Where every sum is usual, only the latter
// is.
enum class Sums { Small, Any };
void PayGold(std::int64_t cost, std::function<void()> buy, Sums usual = Sums::Small);

} // namespace GameManager
