#include "marches/selection/TroopSelection.h"
#include <algorithm>
#include <cmath>

using GameManager::FindTroop;
using Row = TroopSelection::Row;

namespace {

bool IsSiege(const Row &row) { return row.troop.Type == TroopTypes::SIEGE; }

double StrengthOf(const Troop &troop, double count) {
    const double tier = troop.Tier;
    return (double{1} * troop.Attack + troop.Defense) * (tier * tier * count * troop.Health) * 0.5;
}

} // namespace

void TroopSelection::SetTroops(const TroopsData &owned, bool isForGathering) {
    rows_.clear();
    isForGathering_ = isForGathering;
    for (const auto &[tier, type, count] : owned.troops)
        if (const Troop *troop = FindTroop(tier, type); troop && count > 0) rows_.push_back({*troop, count});
    std::ranges::stable_sort(rows_, [isForGathering](const Row &a, const Row &b) {
        const auto rank = [isForGathering](const Row &row) {
            const int tier = static_cast<int>(row.troop.Tier);
            return isForGathering ? std::tuple(!IsSiege(row), tier, row.troop.Type)
                                  : std::tuple(false, -tier, row.troop.Type);
        };
        return rank(a) < rank(b);
    });
}

void TroopSelection::UpdateTroops(const TroopsData &owned) {
    const std::vector<Row> before = std::move(rows_);
    SetTroops(owned, isForGathering_);
    for (const Row &chosen : before)
        for (Row &row : rows_)
            if (row.troop.Tier == chosen.troop.Tier && row.troop.Type == chosen.troop.Type)
                row.count = static_cast<int>(std::min<std::int64_t>({chosen.count, row.owned, Room()}));
}

int TroopSelection::Maximum(const Row &row) const {
    return static_cast<int>(std::min<std::int64_t>(row.owned, capacity_));
}

std::int64_t TroopSelection::Size() const {
    std::int64_t sum = 0;
    for (const Row &row : rows_) sum += row.count;
    return sum;
}

void TroopSelection::Clear() {
    for (Row &row : rows_) row.count = 0;
}

void TroopSelection::Fill() {
    Clear();
    for (Row &row : rows_) row.count = static_cast<int>(std::min<std::int64_t>(row.owned, Room()));
}

// Siege engines first, because they carry most; then from the lowest tier up, in each tier the cavalry first.
void TroopSelection::FillToCarry(std::int64_t load, double loadBonus) {
    Clear();
    std::vector<Row *> order;
    for (Row &row : rows_) order.push_back(&row);
    std::ranges::stable_sort(order, {}, [](const Row *row) {
        return std::tuple(!IsSiege(*row), row->troop.Tier, -static_cast<int>(row->troop.Type));
    });
    for (Row *row : order) {
        const double each = row->troop.Load * (100 + loadBonus) / 100;
        if (load <= 0) return;
        if (each <= 0) continue;
        const auto needed = static_cast<std::int64_t>(std::ceil(static_cast<double>(load) / each));
        row->count = static_cast<int>(std::min({std::int64_t{row->owned}, needed, Room()}));
        load -= static_cast<std::int64_t>(each * row->count);
    }
}

void TroopSelection::Take(const TroopsData &preset, bool isLimited) {
    Clear();
    std::int64_t room = capacity_;
    for (Row &row : rows_) {
        const std::int64_t wanted = preset.Count(row.troop.Tier, row.troop.Type);
        const std::int64_t count = isLimited ? std::min(wanted, room) : wanted;
        room -= count;
        row.count = static_cast<int>(std::clamp<std::int64_t>(count, 0, Maximum(row)));
    }
}

void TroopSelection::SetCount(std::size_t changed, int count) {
    if (changed >= rows_.size()) return;
    rows_[changed].count = std::clamp(count, 0, Maximum(rows_[changed]));
    std::int64_t excess = -Room();
    if (excess <= 0) return;

    std::vector<Row *> others;
    for (std::size_t i = 0; i < rows_.size(); ++i)
        if (i != changed && rows_[i].count > 0) others.push_back(&rows_[i]);
    const auto take = [&excess](Row &row, std::int64_t most) {
        const std::int64_t taken = std::min({most, std::int64_t{row.count}, excess});
        row.count -= static_cast<int>(taken);
        excess -= taken;
    };
    const std::int64_t share = others.empty() ? 0 : excess / std::ssize(others);
    for (Row *row : others) take(*row, share);
    for (Row *row : others) take(*row, excess);
    take(rows_[changed], excess);
}

std::int64_t TroopSelection::Power() const {
    std::int64_t sum = 0;
    for (const Row &row : rows_) sum += std::int64_t{row.count} * row.troop.Power;
    return sum;
}

std::int64_t TroopSelection::Load() const {
    std::int64_t sum = 0;
    for (const Row &row : rows_) sum += std::int64_t{row.count} * row.troop.Load;
    return sum;
}

double TroopSelection::SlowestSpeed() const {
    double slowest = 0;
    for (const Row &row : rows_)
        if (row.count > 0 && (slowest == 0 || row.troop.RealSpeed < slowest)) slowest = row.troop.RealSpeed;
    return slowest;
}

double TroopSelection::Strength() const {
    double sum = 0;
    for (const Row &row : rows_) sum += ::StrengthOf(row.troop, row.count);
    return sum;
}

double TroopSelection::StrengthOf(const TroopsData &troops) {
    double sum = 0;
    for (const auto &[tier, type, count] : troops.troops)
        if (const Troop *troop = FindTroop(tier, type)) sum += ::StrengthOf(*troop, count);
    return sum;
}

json::object TroopSelection::ToJson() const {
    std::map<std::uint32_t, std::map<std::uint32_t, int>> counts;
    for (const Row &row : rows_)
        if (row.count > 0) counts[row.troop.Tier][row.troop.Type] = row.count;
    json::object troops;
    for (const auto &[tier, ofTier] : counts) {
        json::object types;
        for (const auto &[type, count] : ofTier) types[std::to_string(type)] = count;
        troops[std::to_string(tier)] = std::move(types);
    }
    return troops;
}
