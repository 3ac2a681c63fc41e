// The troops that the player has selected in the hospital or the prison camp, never more than the capacity.
#pragma once
#include "research/Troop.h"
#include "research/TroopsData.h"

class TroopPortion {
  public:
    struct Entry {
        Troop troop;
        std::uint32_t total = 0, selected = 0;
    };

    // Selects as many as fit, in the order of the catalogue, or none if isEmpty is true.
    void Load(const TroopsData &troops, std::uint32_t capacity, bool isEmpty = false);
    // Sets the number for one kind. If that exceeds the capacity, the others are reduced, as evenly as possible.
    void Change(std::size_t index, std::uint32_t count);

    const std::vector<Entry> &Entries() const { return entries_; }
    std::uint32_t Selected() const;
    std::uint32_t Maximum() const; // the most that can be selected
    std::uint32_t Maximum(const Entry &entry) const { return std::min(entry.total, capacity_); } // of one kind
    json::object ToJson() const;

  private:
    std::uint32_t Total() const;

    std::vector<Entry> entries_;
    std::uint32_t capacity_ = 0;
};
