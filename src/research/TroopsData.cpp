#include "research/TroopsData.h"
#include "platform/Numbers.h"
#include <charconv>
#include <map>

namespace {

template<class T> bool Parse(std::string_view text, T &number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

bool ParseCount(const json::value &value, int &count) {
    if (value.is_string()) return Parse(value.get_string(), count);
    if (!value.is_int64() || !std::in_range<int>(value.get_int64())) return false;
    count = static_cast<int>(value.get_int64());
    return true;
}

// The servers' counts can be anything, so the sum is clamped instead of overflowing.
void Add(int &total, int count) {
    if (__builtin_add_overflow(total, count, &total))
        total = count > 0 ? std::numeric_limits<int>::max() : std::numeric_limits<int>::min();
}

void AddTo(std::vector<TroopsData::ToupleHelper> &totals, std::uint32_t id, int count) {
    auto total = std::find_if(totals.begin(), totals.end(), [id](const auto &entry) { return entry.id == id; });
    if (total == totals.end()) total = totals.insert(total, {id, 0});
    Add(total->count, count);
}

} // namespace

void TroopsData::UpdateFromJson(Node json) {
    Reset();
    for (const auto &[tierName, types] : json.Members()) {
        std::uint32_t tier = 0, type = 0;
        int count = 0;
        if (!Parse(tierName, tier)) continue;
        for (const auto &[typeName, value] : Node(types).Members())
            if (Parse(typeName, type) && ParseCount(value, count)) AddTroop(tier, type, count);
    }
}

void TroopsData::AddTroop(std::uint32_t tier, std::uint32_t type, int count) {
    auto troop = std::find_if(troops.begin(), troops.end(),
                              [&](const TroopData &entry) { return entry.tier == tier && entry.type == type; });
    if (troop == troops.end()) troop = troops.insert(troop, {tier, type, 0});
    Add(troop->count, count);
    AddTo(troopsPerType, type, count);
    AddTo(troopsPerTier, tier, count);
    Add(totalTroopsCount, count);
}

int TroopsData::Count(std::uint32_t tier, std::uint32_t type) const {
    for (const TroopData &entry : troops)
        if (entry.tier == tier && entry.type == type) return entry.count;
    return 0;
}

std::vector<TroopsData::ToupleHelper> TroopsData::GetTroopTiers(std::uint32_t type) const {
    std::vector<ToupleHelper> tiers;
    for (const TroopData &entry : troops)
        if (entry.type == type) tiers.push_back({entry.tier, entry.count});
    return tiers;
}

std::vector<TroopsData::ToupleHelper> TroopsData::GetNewListWithCount(std::vector<ToupleHelper> parts, int totalCount) {
    double sum = 0;
    for (const ToupleHelper &part : parts) sum += part.count;
    int left = totalCount, after = static_cast<int>(parts.size());
    for (ToupleHelper &part : parts) {
        const int share = Truncate<int>(static_cast<float>(part.count / sum) * static_cast<float>(totalCount));
        part.count = std::min(share ? share : 1, totalCount - --after); // leaves at least one for each that follows
        left -= part.count;
    }
    for (std::size_t i = 0; left > 0 && !parts.empty(); --left) ++parts[i++ % parts.size()].count;
    return parts;
}

json::object TroopsData::ToJson() const {
    std::map<std::uint32_t, json::object> tiers;
    for (const TroopData &entry : troops)
        if (entry.count > 0) tiers[entry.tier][std::to_string(entry.type)] = std::to_string(entry.count);
    json::object result;
    for (auto &[tier, types] : tiers) result[std::to_string(tier)] = std::move(types);
    return result;
}
