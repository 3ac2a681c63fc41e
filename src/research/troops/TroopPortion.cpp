#include "research/troops/TroopPortion.h"
#include <numeric>

void TroopPortion::Load(const TroopsData &troops, std::uint32_t capacity, bool isEmpty) {
    entries_.clear();
    capacity_ = capacity;
    std::uint32_t left = isEmpty ? 0 : capacity;
    for (const Troop &troop : GameManager::troops) {
        const std::uint32_t total = static_cast<std::uint32_t>(std::max(0, troops.Count(troop.Tier, troop.Type)));
        if (total == 0) continue;
        const std::uint32_t selected = std::min(total, left);
        entries_.push_back({troop, total, selected});
        left -= selected;
    }
}

void TroopPortion::Change(std::size_t index, std::uint32_t count) {
    Entry &changed = entries_.at(index);
    changed.selected = std::min(count, changed.total);
    std::uint32_t sum = Selected(), others = 0;
    if (sum <= capacity_) return;
    std::uint32_t excess = sum - capacity_;
    for (const Entry &entry : entries_) others += &entry != &changed && entry.selected > 0;
    for (const std::uint32_t share : {excess / std::max(others, 1u), excess})
        for (Entry &entry : entries_) {
            if (&entry == &changed) continue;
            const std::uint32_t taken = std::min({entry.selected, share, excess});
            entry.selected -= taken;
            excess -= taken;
        }
    changed.selected -= std::min(changed.selected, excess);
}

std::uint32_t TroopPortion::Selected() const {
    return std::accumulate(entries_.begin(), entries_.end(), 0u,
                           [](std::uint32_t sum, const Entry &entry) { return sum + entry.selected; });
}

std::uint32_t TroopPortion::Total() const {
    return std::accumulate(entries_.begin(), entries_.end(), 0u,
                           [](std::uint32_t sum, const Entry &entry) { return sum + entry.total; });
}

std::uint32_t TroopPortion::Maximum() const { return std::min(Total(), capacity_); }

json::object TroopPortion::ToJson() const {
    TroopsData troops;
    for (const Entry &entry : entries_)
        troops.AddTroop(entry.troop.Tier, entry.troop.Type, static_cast<int>(entry.selected));
    return troops.ToJson();
}
