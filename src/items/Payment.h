// Payments with gold or one of the resources.
#pragma once
#include "items/BaseItem.h"
#include "ui/notices/Premise.h"

namespace GameManager {

using Currency = BlackMarketDetail::CurrencyType;

std::int64_t AmountOf(Currency currency); // that the player has
QString IconOf(Currency currency);

// Calls `buy` if the player has enough; otherwise offers a way to get more.
void Pay(Currency currency, std::int64_t cost, std::function<void()> buy, const Premise &premise = {});
// Asks first if the cost is high: more than 4999, or 90% of the player's gold. With Sums::Any, only the latter is high.
enum class Sums { Small, Any };
void PayGold(std::int64_t cost, std::function<void()> buy, const Premise &premise = {}, Sums usual = Sums::Small);

// For prices that change by themselves, with the player's bonuses or the time that is left. Calls `buy` with the price
// at that moment. A question ends once the price has risen.
using ChangingPrice = std::function<std::int64_t()>;
void PayGold(const ChangingPrice &price, std::function<void(std::int64_t cost)> buy, const Premise &premise = {});
Premise CostsNoMore(ChangingPrice price); // than now

} // namespace GameManager
