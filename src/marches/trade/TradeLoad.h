// What the player sends to an ally: so much of each resource, and together no more than the marketplace can handle. The
// tax is taken out of it on the way.
#pragma once
#include <array>
#include <cstdint>

class TradeLoad {
  public:
    static constexpr int kinds = 5; // resources, from 1 on

    TradeLoad() = default;
    TradeLoad(std::int64_t capacity, double taxPercent) : capacity_(capacity), tax_(taxPercent) {}

    int Amount(int resource) const { return amounts_[static_cast<std::size_t>(resource - 1)]; }
    std::int64_t Total() const;
    std::int64_t Tax() const; // a started unit counts as a whole one
    std::int64_t Arriving() const { return Total() - Tax(); }
    std::int64_t Capacity() const { return capacity_; } // of what arrives
    // With the tax, the most that can be sent; 0 when the tax takes all.
    static std::int64_t Sendable(std::int64_t capacity, double taxPercent);

    std::int64_t Sendable() const { return Sendable(capacity_, tax_); }

    // What is too much for the marketplace goes evenly from the other resources.
    void Set(int resource, int amount);

  private:
    std::array<int, kinds> amounts_{};
    std::int64_t capacity_ = 0;
    double tax_ = 0;
};
