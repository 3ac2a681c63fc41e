// The troops that the player selects for an army: a number of each kind, limited by the capacity of the march. It knows
// nothing of the window that shows it.
#pragma once
#include "research/Troop.h"
#include "research/TroopsData.h"

class TroopSelection {
  public:
    struct Row {
        Troop troop;
        int owned = 0; // in the city
        int count = 0; // selected for the army
        int idle() const { return owned - count; }
    };

    // Clears the selection. Sorts by tier, the highest first; for gathering, siege engines, then the lowest tier first.
    void SetTroops(const TroopsData &owned, bool isForGathering);
    // After troops have left or returned, or the capacity has changed; keeps the selection if possible.
    void UpdateTroops(const TroopsData &owned);
    void SetCapacity(std::uint32_t capacity) { capacity_ = capacity; }

    const std::vector<Row> &Rows() const { return rows_; }
    int Maximum(const Row &row) const; // the maximum of its slider
    std::int64_t Capacity() const { return capacity_; }
    std::int64_t Size() const;
    bool IsEmpty() const { return Size() == 0; }

    void Clear();
    void Fill(); // as many as the capacity allows, from the first row on
    // Selects as many as are needed to carry the load. loadBonus is in percent.
    void FillToCarry(std::int64_t load, double loadBonus);
    void Take(const TroopsData &preset, bool isLimited = true);
    // Sets the number of one kind. Takes what exceeds the capacity evenly from the others.
    void SetCount(std::size_t row, int count);

    std::int64_t Power() const;
    std::int64_t Load() const;   // without bonus
    double SlowestSpeed() const; // 0 without troops
    double Strength() const;
    static double StrengthOf(const TroopsData &troops);
    json::object ToJson() const; // {"1":{"2":500},"3":{"1":200}}

  private:
    std::int64_t Room() const { return capacity_ - Size(); }

    std::vector<Row> rows_;
    std::int64_t capacity_ = 0;
    bool isForGathering_ = false;
};
