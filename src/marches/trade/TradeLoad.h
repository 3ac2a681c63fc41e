// The resources that the player sends to an ally, limited in total by the capacity of the marketplace. The tax is
// deducted on the way.
#pragma once
#include <array>
#include <cstdint>

class TradeLoad {
  public:
    static constexpr int kinds = 5; // resource types 1 to 5

    TradeLoad() = default;
    TradeLoad(std::int64_t capacity, double taxPercent) : capacity_(capacity), tax_(taxPercent) {}

    int Amount(int resource) const { return amounts_[static_cast<std::size_t>(resource - 1)]; }
    std::int64_t Total() const;
    std::int64_t Tax() const; // rounded up
    std::int64_t Arriving() const { return Total() - Tax(); }
    std::int64_t Capacity() const { return capacity_; } // limits what arrives
    // The most that can be sent, including the tax; 0 if the tax takes everything.
    static std::int64_t Sendable(std::int64_t capacity, double taxPercent);

    std::int64_t Sendable() const { return Sendable(capacity_, tax_); }

    // Takes what exceeds the capacity evenly from the other resources.
    void Set(int resource, int amount);

  private:
    std::array<int, kinds> amounts_{};
    std::int64_t capacity_ = 0;
    double tax_ = 0;
};
