#include "items/ItemsArranger.h"
#include <numeric>
#include <set>

namespace {

// Tries the items from the largest that fits down to the smallest, up to a limited number of combinations.
class Search {
  public:
    Search(const std::vector<Item> &items, bool isBuy, std::int64_t wanted, std::int64_t gold)
        : items_(items)
        , isBuy_(isBuy)
        , wanted_(wanted)
        , gold_(gold)
        , used_(items.size()) {}

    std::vector<std::int64_t> Run() {
        Solve(wanted_);
        return best_;
    }

  private:
    // First the missing amount; then the price; then the number of items, plus two for each percent of excess.
    using Weight = std::tuple<std::int64_t, std::int64_t, std::int64_t>;

    std::int64_t Quantity(std::size_t item) const { return items_[item].Quantity(); }
    std::int64_t Price(std::size_t item) const { return isBuy_ ? items_[item].GoldCost : 0; }
    std::int64_t Available(std::size_t item) const {
        if (!isBuy_) return items_[item].Amount - used_[item];
        return Price(item) > 0 ? gold_ / Price(item) : 0;
    }

    std::size_t Next(std::size_t item) const { // skips those that are used up
        while (++item < items_.size() && !isBuy_ && Available(item) < 1) {
        }
        return item;
    }

    // The smallest item that is enough alone, or else the largest; a smaller one if there isn't enough gold.
    std::size_t Start(std::int64_t rest) const {
        std::size_t item = Next(static_cast<std::size_t>(-1));
        for (std::size_t next; item < items_.size(); item = next) {
            next = Next(item);
            const bool isAffordable = !isBuy_ || Available(item) >= 1;
            if (next == items_.size()) return isAffordable ? item : next;
            if (isAffordable && Quantity(next) < rest) return item;
        }
        return item;
    }

    void Use(std::size_t item, std::int64_t count) {
        used_[item] += count;
        gold_ -= count * Price(item);
    }

    Weight Weigh() const {
        std::int64_t total = 0, price = 0;
        for (std::size_t i = 0; i < used_.size(); ++i) {
            total += used_[i] * Quantity(i);
            price += used_[i] * Price(i);
        }
        const std::int64_t pieces = std::accumulate(used_.begin(), used_.end(), std::int64_t{});
        return {std::max<std::int64_t>(wanted_ - total, 0), price,
                std::max<std::int64_t>(total - wanted_, 0) * 200 / wanted_ + pieces};
    }

    // Records the current combination. Returns false once enough have been tried.
    bool Keep() {
        if (std::ranges::any_of(used_, [](std::int64_t count) { return count > 0; }) && seen_.insert(used_).second) {
            const Weight weight = Weigh();
            if (best_.empty() || weight < least_) {
                best_ = used_;
                least_ = weight;
            }
        }
        constexpr int tries = 1000;
        constexpr std::size_t ways = 800;
        return ++tries_ <= tries && seen_.size() <= ways;
    }

    bool Solve(std::int64_t rest) {
        std::size_t item = rest > 0 ? Start(rest) : items_.size();
        if (item == items_.size()) return Keep();
        if (Quantity(item) >= rest) {
            Use(item, 1);
            const bool goesOn = Keep();
            Use(item, -1);
            if (!goesOn || (!isBuy_ && Quantity(item) == rest)) return goesOn;
            item = Next(item);
        }
        bool isComplete = true;
        for (; item < items_.size(); item = Next(item)) {
            const std::int64_t count = Quantity(item) ? std::min(rest / Quantity(item), Available(item)) : 0;
            isComplete = isComplete && count > 0;
            if (count < 1) continue;
            Use(item, count);
            const bool goesOn = Solve(rest - count * Quantity(item));
            Use(item, -count);
            if (!goesOn) return false;
        }
        return isComplete || Keep();
    }

    const std::vector<Item> &items_;
    const bool isBuy_;
    const std::int64_t wanted_;
    std::int64_t gold_;
    std::vector<std::int64_t> used_, best_; // count of each item
    std::set<std::vector<std::int64_t>> seen_;
    Weight least_;
    int tries_ = 0;
};

} // namespace

ItemsArranger::ItemsArranger(std::vector<Item> items, bool isBuy) : items_(std::move(items)), isBuy_(isBuy) {
    std::ranges::stable_sort(items_, std::greater(), &Item::Quantity);
}

ItemsArranger::Arrangement ItemsArranger::GetArrangement(std::int64_t wantedQuantity, std::int64_t gold) const {
    Arrangement result;
    if (wantedQuantity < 1) return result;
    const std::vector<std::int64_t> counts = Search(items_, isBuy_, wantedQuantity, gold).Run();
    for (std::size_t i = 0; i < counts.size(); ++i) {
        if (!counts[i]) continue;
        result.Steps.push_back({items_[i].IntegerId(), counts[i]});
        result.TotalQuantity += counts[i] * items_[i].Quantity();
        if (isBuy_) result.TotalPrice += counts[i] * items_[i].GoldCost;
    }
    std::ranges::sort(result.Steps, {}, &Step::ItemId);
    return result;
}
