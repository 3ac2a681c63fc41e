#include "marches/trade/TradeLoad.h"
#include "platform/Numbers.h"
#include <numeric>
#include <vector>

std::int64_t TradeLoad::Total() const { return std::accumulate(amounts_.begin(), amounts_.end(), std::int64_t{0}); }

std::int64_t TradeLoad::Tax() const {
    // A product such as 0.07 · 100 may be slightly above the whole number.
    return Truncate<std::int64_t>(std::ceil(static_cast<double>(Total()) * tax_ / 100 - 1e-6));
}

std::int64_t TradeLoad::Sendable(std::int64_t capacity, double taxPercent) {
    return taxPercent >= 100 ? 0
                             : Truncate<std::int64_t>(static_cast<double>(capacity) * 100 / (100 - taxPercent) + 1e-6);
}

void TradeLoad::Set(int resource, int amount) {
    const auto moved = static_cast<std::size_t>(resource - 1);
    amounts_[moved] = std::max(amount, 0);
    std::int64_t excess = Arriving() > capacity_ ? Total() - Sendable(capacity_, tax_) : 0;
    std::vector<int *> others;
    for (std::size_t i = 0; i < amounts_.size(); ++i)
        if (i != moved && amounts_[i] > 0) others.push_back(&amounts_[i]);
    // Evenly: the last ones give one more each for the remainder, and the others make up for what one lacks.
    while (excess > 0 && !others.empty()) {
        const auto count = std::ssize(others);
        const std::int64_t share = excess / count;
        std::int64_t missing = 0;
        for (int *other : others) {
            missing += std::max<std::int64_t>(share - *other, 0);
            *other = static_cast<int>(std::max<std::int64_t>(*other - share, 0));
        }
        excess = excess % count + missing;
        std::erase_if(others, [](const int *other) { return *other < 1; });
        if (std::ssize(others) > excess)
            others.erase(others.begin(), others.end() - static_cast<std::ptrdiff_t>(excess));
    }
}
