// The army that the player gathers: so many of each kind of troop, and never more than the march takes. The window
// shows it; nothing here knows of one.
#pragma once
#include "research/Troop.h"
#include "research/TroopsData.h"

class TroopSelection {
  public:
    struct Row {
        Troop troop;
        int owned = 0; // in the city
        int count = 0; // that go along
        int idle() const { return owned - count; }
    };

    // The strongest first; those who gather, slowest and strongest carriers first.
    void SetTroops(const TroopsData &owned, bool isForGathering);
    void UpdateTroops(const TroopsData &owned); // others have left or come home: keeps what is chosen, if it is there
    void SetCapacity(std::uint32_t capacity) { capacity_ = capacity; }

    const std::vector<Row> &Rows() const { return rows_; }
    int Maximum(const Row &row) const; // as far as its slider goes
    std::int64_t Capacity() const { return capacity_; }
    std::int64_t Size() const;
    bool IsEmpty() const { return Size() == 0; }

    void Clear();
    void Fill(); // from the first on, as many as may go
    // As many as are needed to carry it, each so much more by the bonus in percent.
    void FillToCarry(std::int64_t load, double loadBonus);
    void Take(const TroopsData &preset, bool isLimited = true);
    // The player wants so many of one kind. What is too much goes evenly from the others.
    void SetCount(std::size_t row, int count);

    std::int64_t Power() const;
    std::int64_t Load() const;   // without bonus
    double SlowestSpeed() const; // 0 for nobody
    double Strength() const;
    static double StrengthOf(const TroopsData &troops);
    json::object ToJson() const; // {"1":{"2":500},"3":{"1":200}}

  private:
    std::int64_t Room() const { return capacity_ - Size(); }

    std::vector<Row> rows_;
    std::int64_t capacity_ = 0;
    bool isForGathering_ = false;
};
