// Which of the troops in the hospital or the prison camp are to go, and how many of each: never more than fit.
#pragma once
#include "research/Troop.h"
#include "research/TroopsData.h"

class TroopPortion {
  public:
    struct Entry {
        Troop troop;
        std::uint32_t total = 0, selected = 0;
    };

    // In the order of the catalogue, which decides who comes first: as many as fit, or none.
    void Load(const TroopsData &troops, std::uint32_t capacity, bool isEmpty = false);
    // The player wants another number of one. What is too much is taken from the others, evenly as far as it goes.
    void Change(std::size_t index, std::uint32_t count);

    const std::vector<Entry> &Entries() const { return entries_; }
    std::uint32_t Selected() const;
    std::uint32_t Most() const; // that could be selected
    json::object ToJson() const;

  private:
    std::uint32_t Total() const;

    std::vector<Entry> entries_;
    std::uint32_t capacity_ = 0;
};
